// The whole game from its icon on, with a server of its own.
#pragma once

#include "Game.h"

#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "net/URL.h"
#include "server/Server.h"

struct App : testing::Test {
    Server server;
    App() { Velmora::Scenic::WWW::Json::URL::hosts(server.address()); }

    static SaveData& Player() { return *SaveData::instance; }
    static void Start() {
        World::Clear();
        MainManager::firstScene = "Title";
        LoadScene("Start");
    }
    static void StartToTitle() {
        Start();
        WaitForScene("Title");
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear title");
    }
};
