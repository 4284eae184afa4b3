// A present that the plaza gives: coins, diamonds, or something that the server hands out itself.
#pragma once

#include "data/Amount.h"
#include "data/RewardCategory.h"

#include <functional>
#include <string>

struct ParadiseReward {
    int type = 0;                                // 0 coins, 1 diamonds, 2 what the server gives
    int volume = 0;

    bool exists() const { return type >= 0 && type <= 2 && volume > 0 && IsAmount(volume); }
    // `id` and `category` tell the server what it was for. Both ends are for who asked: they reach objects through links.
    void Give(RewardCategory category, int id, std::function<void()> given, std::function<void()> failed) const;
};
