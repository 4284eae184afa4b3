// A home for tests: the room of a player with some cats, whose pictures come from a server of this machine.
#pragma once

#include "Game.h"
#include "room/CatManager.h"
#include "server/Server.h"

struct Home {
    explicit Home(int cats = 1);
    Server server;

    // Every cat that is shown.
    static std::vector<Link<CatManager>> Cats();
    static CatManager& Cat(int catNo);
    static bool Shows(const CatManager& cat, const std::string& picture);      // "chara_3_1", or a step that follows it
};
