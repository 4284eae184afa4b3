// The home scene.
#pragma once

#include "data/Tbl_User_Item.h"

#include <vector>

class CageManager {
public:
    static std::vector<Tbl_User_Item> GetCageCats(int cageNo);       // the cats in that room
};
