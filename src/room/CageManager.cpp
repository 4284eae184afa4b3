#include "room/CageManager.h"

#include "data/SaveData.h"
#include "room/CatManager.h"

#include <algorithm>

std::vector<Tbl_User_Item> CageManager::GetCageCats(int cageNo) {
    std::vector<Tbl_User_Item> cats;
    if (SaveData::instance) {
        std::ranges::copy_if(SaveData::instance->tbl_user_catList, std::back_inserter(cats),
                             [cageNo](const Tbl_User_Item& cat) { return cat.use_flag == cageNo; });
    }
    return cats;
}

bool CatManager::CheckCageCat(int cageNo, int catNo, int identityNo) {
    return SaveData::instance &&
           std::ranges::any_of(SaveData::instance->tbl_user_catList, [&](const Tbl_User_Item& cat) {
               return cat.use_flag == cageNo && cat.item_id == catNo && cat.state03 == identityNo;
           });
}
