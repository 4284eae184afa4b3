// The bonus that a stage's score gets for furniture that the player owns. Nothing switches it on today.
#pragma once

#include "data/ORMAccess.h"

struct FurnitureBonus {
    // Adds the best piece of that category to `bonus`, a share of the score.
    [[maybe_unused]] static void CheckFurnitureBonus(ORMAccess::CategoryType category, float& bonus);
    // Pieces from the event's shop have a bonus of their own. False: it isn't one.
    static bool CheckEventShopFurnitureBonus(ORMAccess::CategoryType category, int itemId, float& bonus);
};
