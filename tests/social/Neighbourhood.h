// A home whose player has the level for everything between players, and another player on the same server.
#pragma once

#include "Trials.h"
#include "app/MessageWindow.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "net/UserStatus.h"
#include "room/Home.h"
#include "server/Ask.h"

struct Neighbourhood : Home {
    explicit Neighbourhood(int level = 10) : other(server, "Tora") {
        SignIn();
        Trials::HomeLevel(level);
        Settle();
    }
    static void Settle() { Steps(60); }                        // answers come, windows stand
    static void Press(const std::string& path) {
        Tap(path);
        Settle();
    }
    static void CloseAll() {
        while (MessageWindow::GoBack()) {
            Settle();
        }
    }
    served::Caller other;
};
