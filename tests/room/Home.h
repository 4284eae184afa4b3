// A home for tests: the room of a player with some cats, whose pictures come from a server of this machine.
#pragma once

#include "Game.h"
#include "room/CatManager.h"
#include "server/Server.h"

class FurnitureManager;
struct Mst_Building;

struct Home {
    explicit Home(int cats = 1);
    Server server;
    static void SignIn();                                      // the server knows the player, who has an id from then on

    // Every cat that is shown.
    static std::vector<Link<CatManager>> Cats();
    static CatManager& Cat(int catNo);
    static bool Shows(const CatManager& cat, const std::string& picture);      // "chara_3_1", or a step that follows it

    // Two cats that could be paired, or have been and dream of a kitten for so many seconds.
    static void LetLove(int cat, int other);
    static void LetDream(int cat, int other, int seconds);

    // A new thing, or one out of the box, put up for nothing as near to that place as it fits. None: all is full there.
    static Link<FurnitureManager> PutUp(const Mst_Building& building, Vec3 place = {0, 0, 0}, std::optional<int> boxed = {});
};
