// One row of the player's inventory: a cat, a piece of furniture, an order, a sale … What `use_flag` and the states mean
// depends on the category (see ORMAccess::CategoryType); state03 tells the copies of one item apart.
#pragma once

#include "engine/Reflect.h"

#include <string>

struct Tbl_User_Item {
    int category_id = 0, item_id = 0, use_flag = 0;
    int state01 = 0, state02 = 0, state03 = 0, state04 = 0, state05 = 0;
    int state06 = 0, state07 = 0, state08 = 0, state09 = 0, state10 = 0;
    std::string name;

    FIELDS(Tbl_User_Item, category_id, item_id, use_flag, state01, state02, state03, state04, state05, state06, state07,
           state08, state09, state10, name)
};
