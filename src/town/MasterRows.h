// Master rows of the player's levels.
#pragma once

#include "engine/Reflect.h"

#include <array>

// Star level: grows with all stars of the main world.
struct Mst_Level {
    int id = 0, star = 0, item_type = 0, item_num = 0;
    FIELDS(Mst_Level, id, star, item_type, item_num)
};

// Home level: grows with the experience of the town.
struct Mst_User_Level {
    int id = 0, exp = 0;
    std::string cate_2, cate_3, num;  // what orders ask for
    int coin = 0;
    int extended_lv = 0;              // floors that it allows
    std::array<std::string, 2> cates() const { return {cate_2, cate_3}; }
    FIELDS(Mst_User_Level, id, exp, cate_2, cate_3, num, coin, extended_lv)
};

struct Mst_Training {
    int id = 0, exp = 0, stamina = 0, item_type = 0, item_num = 0;
    FIELDS(Mst_Training, id, exp, stamina, item_type, item_num)
};
