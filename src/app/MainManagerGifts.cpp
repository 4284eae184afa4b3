// Copies of cats and furniture in the player's inventory. A copy that is sold leaves its row behind, for the next one.
#include "app/MainManager.h"
#include "data/SaveData.h"

#include <algorithm>

namespace {
std::vector<Tbl_User_Item> Copies(ORMAccess::CategoryType category, int itemNo) {
    return itemNo > 0 ? SaveData::instance->oRMAccess->GetDataItemList(category, itemNo) : std::vector<Tbl_User_Item>();
}
}

void MainManager::GetCatGift(ORMAccess::CategoryType category, int itemNo, int scale) {
    if (itemNo <= 0) {
        return;
    }
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    int identityNo = 0;
    if (GetIdentityNoWithUseFlagSell(category, itemNo, identityNo)) {
        rows.UpdateUserItem({.category_id = int(category), .item_id = itemNo,
                             .use_flag = int(ORMAccess::UseFlagType::Get), .state03 = identityNo, .state04 = scale});
        return;
    }
    if (category == ORMAccess::CategoryType::Cat) {
        rows.Insert(CatRow{.id = itemNo, .identityNo = identityNo, .growth = scale});
    } else {
        rows.Insert(PlacedRow{.category = category, .id = itemNo, .identityNo = identityNo, .use = UserItemUse::Get});
    }
    SaveData::SendGetCatData(itemNo, identityNo, scale, category);
}

int MainManager::GetIdentityNo(ORMAccess::CategoryType category, int itemNo) {
    int next = 0;
    for (const Tbl_User_Item& copy : Copies(category, itemNo)) {
        next = std::max(next, copy.state03 + 1);
    }
    return next;
}

bool MainManager::GetIdentityNoWithUseFlagSell(ORMAccess::CategoryType category, int itemNo, int& identityNo) {
    const auto copies = Copies(category, itemNo);
    const auto sold = std::ranges::find(copies, int(ORMAccess::UseFlagType::Sell), &Tbl_User_Item::use_flag);
    identityNo = sold == copies.end() ? GetIdentityNo(category, itemNo) : sold->state03;
    return sold != copies.end();
}

int MainManager::GetBuildingTypeIdentityCount(ORMAccess::CategoryType category, int type) {
    if (type <= 0) {
        return 0;
    }
    const auto buildings = SaveData::instance->GetMstBuildingFromType(ORMAccessMst::BuildingCategory(int(category) - 2), type);
    return int(std::ranges::count_if(SaveData::instance->oRMAccess->GetDataItemList(category), [&](const Tbl_User_Item& row) {
        return std::ranges::find(buildings, row.item_id, &Mst_Building::id) != buildings.end();
    }));
}
