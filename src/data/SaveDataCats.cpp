// The player's cats, and the things that everybody gets once.
#include "data/SaveData.h"
#include "room/CatManager.h"

#include <algorithm>

namespace {
bool Grown(const Tbl_User_Item& cat) { return cat.state04 == 0 || cat.state04 >= 100; }
}

void SaveData::LoadUserCat() {
    tbl_user_catList = oRMAccess->GetDataItemList(Category::Cat);
    CatManager::StrokeNum = CatManager::EatNum = CatManager::LoveMaxNum = 0;
    for (const Tbl_User_Item& cat : tbl_user_catList) {
        CatManager::StrokeNum += std::max(0, cat.state01);
        CatManager::EatNum += std::max(0, cat.state02);
        CatManager::LoveMaxNum += CatManager::CheckCityLoveMax(cat.state06) && GetMstCat(cat.item_id);
    }
}

bool SaveData::CheckHaveCat(int catNo) {
    return std::ranges::any_of(oRMAccess->GetDataItemList(Category::Cat, catNo), Grown);
}
int SaveData::GetCatCapacity() const { return data.catCapacityCurrent + data.catCapacityBuy + data.catCapacityMission; }
int SaveData::GetBabyCatNum() const {
    return int(std::ranges::count_if(tbl_user_catList, [](const Tbl_User_Item& cat) {
        return cat.use_flag != int(ORMAccess::UseFlagType::Sell) && cat.state04 != 0 && cat.state04 < 100;
    }));
}

bool SaveData::GetDefaultItem(Category category, int itemNo, Vec2 pos, bool r, bool get) {
    if (oRMAccess->GetDataItemOne(category, itemNo, 0)) {
        return false;
    }
    bool placed = !oRMAccess->GetDataItemList(category, ORMAccess::UseFlagType::Cage1, itemNo).empty();
    oRMAccess->InsertDataItem(category, itemNo, int(pos.x), int(pos.y), 0, 0, 0, 0, 0, r, 0, 0,
                              placed || get ? ORMAccess::UseFlagType::Get : ORMAccess::UseFlagType::Cage1);
    return true;
}
