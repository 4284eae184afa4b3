#include "play/FurnitureBonus.h"

#include "data/SaveData.h"

#include <algorithm>

// The event's shop sells no furniture yet, so nothing is found.
bool FurnitureBonus::CheckEventShopFurnitureBonus(ORMAccess::CategoryType, int, float&) { return false; }

void FurnitureBonus::CheckFurnitureBonus(ORMAccess::CategoryType category, float& bonus) {
    constexpr float kPerId = 0.005f;
    float best = 0;
    for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(category)) {
        float one = float(std::max(row.item_id, 0)) * kPerId;
        CheckEventShopFurnitureBonus(category, row.item_id, one);
        best = std::max(best, one);
    }
    bonus += best;
}
