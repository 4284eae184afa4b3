// What players of the plaza tell one another: each call of this player goes to all others, and theirs come to the plaza here.
// Whatever comes from them is checked before it counts. Without a match nothing is sent.
#pragma once

#include "engine/Types.h"

#include <string>

class NetworkPlayer {
public:
    static unsigned GetNetworkId();              // 0 without a match
    static void SetReady(bool isReady);
    static void CreateCat(int catId, int size, int effectId, Vec3 place, const std::string& country, const std::string& name);
    [[maybe_unused]] static void DeleteCat();
    static void MoveCat(Vec3 place);
    static void SendMessage(int type, int id, int value);
    static void SetPoint(int point);

    static void Receive(unsigned player, const std::string& call);
};
