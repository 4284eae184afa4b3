// Master rows about stages.
#pragma once

#include "data/Mst_Srv.h"

// What the first clear of a stage gives.
struct Mst_Stage_Item {
    int id = 0, stage = 0;
    int recipe = 0;                   // 1: the recipe recipe_id; else a place for one more cat
    int recipe_id = 0;
    Mst_Stage_Item() = default;
    explicit Mst_Stage_Item(const Mst_Srv& row) { row.Fill(*this); }
    FIELDS(Mst_Stage_Item, id, stage, recipe, recipe_id)
};

struct Mst_Stage_Coin {
    int id = 0, star1 = 0, star2 = 0, star3 = 0;
    FIELDS(Mst_Stage_Coin, id, star1, star2, star3)
};
