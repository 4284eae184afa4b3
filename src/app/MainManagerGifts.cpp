// Copies of cats and furniture in the player's inventory. A copy that is sold leaves its row behind, for the next one.
#include "app/MainManager.h"
#include "data/SaveData.h"

#include <algorithm>

namespace {
std::vector<PlacedRow> Copies(ORMAccess::CategoryType category, int itemNo) {
    std::vector<PlacedRow> copies;
    if (itemNo > 0) {
        std::ranges::transform(SaveData::instance->oRMAccess->GetDataItemList(category, itemNo),
                               std::back_inserter(copies), FromUserItem<PlacedRow>);
    }
    return copies;
}
}

void MainManager::GetCatGift(ORMAccess::CategoryType category, int itemNo, int scale) {
    if (itemNo <= 0) {
        return;
    }
    int identityNo = 0;
    const bool comesBack = GetIdentityNoWithUseFlagSell(category, itemNo, identityNo);
    const Tbl_User_Item copy =
        category == ORMAccess::CategoryType::Cat
            ? ToUserItem(CatRow{.id = itemNo, .identityNo = identityNo, .growth = scale})
            : ToUserItem(PlacedRow{.category = category, .id = itemNo, .identityNo = identityNo, .use = UserItemUse::Get});
    if (comesBack) {
        SaveData::instance->oRMAccess->UpdateUserItem(copy);
        return;
    }
    SaveData::instance->oRMAccess->InsertNewOrder({copy});
    SaveData::SendGetCatData(itemNo, identityNo, scale, category);
}

int MainManager::GetIdentityNo(ORMAccess::CategoryType category, int itemNo) {
    int next = 0;
    for (const PlacedRow& copy : Copies(category, itemNo)) {
        next = std::max(next, copy.identityNo + 1);
    }
    constexpr int raised = 1;                    // of a cat's copies this is the one that is raised in the baby room, now or later
    return category == ORMAccess::CategoryType::Cat && next == raised ? raised + 1 : next;
}

bool MainManager::GetIdentityNoWithUseFlagSell(ORMAccess::CategoryType category, int itemNo, int& identityNo) {
    const auto copies = Copies(category, itemNo);
    const auto sold = std::ranges::find(copies, UserItemUse::Sell, &PlacedRow::use);
    identityNo = sold == copies.end() ? GetIdentityNo(category, itemNo) : sold->identityNo;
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
