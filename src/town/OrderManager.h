// What the cats of the home room ask for. Features tell it what the player has done.
#pragma once

#include "engine/Reflect.h"

class OrderManager {
public:
    MEMBER_ENUM(OrderType, None, Care, Funiture, Puzzle, Plant, Cooking)
    // There are no orders yet that it could advance.
    static void OrderAddProgress(OrderType, int itemId, int add, bool completeAtOnce = false, int catId = -1,
                                 int groupId = -1, int identityNo = 0) {}
};
