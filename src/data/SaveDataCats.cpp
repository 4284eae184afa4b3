// The player's cats, and the things that everybody gets once.
#include "data/SaveData.h"

#include <algorithm>

// Reads the cats anew and rebuilds the shared totals from zero, so a second load does not count
// twice. A negative count adds 0, and a cat at full love counts only if GetMstCat knows its id, so
// the master cats must be there first.
void SaveData::LoadUserCat() {
    tbl_user_catList = oRMAccess->List<CatRow>();
    using Sums = SharedState;
    Sums::StrokeNum = Sums::EatNum = Sums::LoveMaxNum = 0;
    for (const CatRow& cat : tbl_user_catList) {
        Sums::StrokeNum += std::max(0, cat.strokes);
        Sums::EatNum += std::max(0, cat.meals);
        Sums::LoveMaxNum += cat.love >= CatRow::fullLove && GetMstCat(cat.id);
    }
}
bool SaveData::IsCatIn(int room, int catNo, int identityNo) const {
    return std::ranges::any_of(tbl_user_catList, [=](const CatRow& cat) {
        return cat.room == room && cat.id == catNo && cat.identityNo == identityNo;
    });
}

bool SaveData::CheckHaveCat(int catNo) {
    // Asks the stored rows, not tbl_user_catList, so the answer does not depend on an earlier
    // LoadUserCat. Kittens do not count.
    return std::ranges::any_of(oRMAccess->List<CatRow>(), [=](const CatRow& cat) { return cat.id == catNo && !cat.young(); });
}
int SaveData::GetCatCapacity() const { return data.catCapacityCurrent + data.catCapacityBuy + data.catCapacityMission; }
int SaveData::GetBabyCatNum() const {
    return int(std::ranges::count_if(tbl_user_catList, [](const CatRow& cat) {
        // A sold cat can still have a row, with Sell in place of its room.
        return cat.room != int(ORMAccess::UseFlagType::Sell) && cat.young();
    }));
}

bool SaveData::GetDefaultItem(Category category, int itemNo, Vec2 pos, bool r, bool get) {
    if (oRMAccess->GetDataItemOne(category, itemNo, 0)) {
        return false;
    }
    bool placed = !oRMAccess->GetDataItemList(category, ORMAccess::UseFlagType::Cage1, itemNo).empty();
    // With one already in Cage1, or when get is set, the new item goes to the inventory instead of
    // the room.
    oRMAccess->Insert(PlacedRow{.category = category, .id = itemNo, .use = placed || get ? UserItemUse::Get : UserItemUse::Cage1,
                                .x = int(pos.x), .y = int(pos.y), .mirrored = r});
    return true;
}
