// The grant of what was bought from the catalogue.
#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"
#include "social/PostManager.h"
#include "town/CreateFurniture.h"

#include <algorithm>

using enum RewardCategory;
using UseFlag = ORMAccess::UseFlagType;

namespace {
// Ids of Interior goods, which AddFloor hands to AddCopy one by one.
constexpr int kFloorInteriors[] = {234, 235};          // lie on every new floor
}

// Sends a purchase to whatever stores its kind: plain counts first, then coin packs, older room
// items and the rest by category. addNum is an amount for counts but an id for cats, furniture,
// floors and recipes. The result varies as well: a total, an id or an amount, and -1 where there
// is nothing to report or the category is unknown.
int BuyDiamondButton::AddItem(BuyDiamondWindow::Category category, int addNum, bool getOnly, bool reloadScene,
                              int foodNum) {
    SaveData& save = *SaveData::instance;
    // Tests whether there is a result, not whether it is above zero: a total of 0 still ends the
    // call here.
    if (auto total = Grants::AddCount(Grants::Way::Purchase, category, addNum)) {
        return *total;
    }
    if (auto coins = Grants::AddCoinPack(category)) {
        return *coins;
    }
    // Has to come before the switch, where an older category without a case would fall through to
    // -1 and store nothing.
    if (Grants::IsOldRoomItem(category)) {
        return AddFurniture(category, addNum, getOnly);
    }
    switch (category) {
    case Building:
    case Maker:
    case Decoration:
    case Goods: return AddFurniture(category, addNum, getOnly);
    case Interior:
    case CatEffect: return AddCopy(category, addNum, int(UseFlag::Get));
    // addNum is the cat's id, 16 for the row Cat1. This is the one category here that looks at
    // reloadScene.
    case Cat:
        if (reloadScene) {
            SceneManager2::To(World::activeScene());
        }
        return AddCopy(category, addNum, int(UseFlag::Get));
    case ExtensionFloor: return AddFloor(addNum);
    case StageUnlock: UnlockPlay(); return -1;
    case CouplingShortening:
        BuySuccessCoupling(int(itemType));
        save.data.couplingFree = 1;
        return -1;
    // Here addNum says which food and foodNum how much. The result is the amount just given, not
    // the new stock.
    case Food: save.AddItemCity(SaveData::ItemCategory::food, addNum, foodNum, true); return foodNum;
    case FeatherToy: save.AddItemCity(SaveData::ItemCategory::featherToy, addNum, foodNum, true); return foodNum;
    case CatCapacityMission: Grants::Raise(save.data.catCapacityMission, foodNum); return foodNum;
    // Unlike food, this reports the stock, so it must be read after the recipe has been added.
    case Recipe:
        save.AddItemCityNew(SaveData::ItemCategory::recipe, addNum);
        return save.GetItemCityNum(SaveData::ItemCategory::recipe, addNum);
    // addNum is a length of time: 3600 in the catalogue until Reprice replaces it.
    case StageFree: Grants::StartFreePlay(addNum); return addNum;
    case StrokeFree: Grants::Prolong(save.data.strokeFreeTimer, addNum); return addNum;
    default: return -1;
    }
}

// A copy that was sold earlier comes back under its old number.
int BuyDiamondButton::AddCopy(BuyDiamondWindow::Category category, int itemId, int useFlag, int createTime, int place) {
    // Ids start at 1, so 0 or less stores nothing.
    if (itemId <= 0) {
        return -1;
    }
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const auto row = Grants::RowCategory(category);
    int identityNo = 0;
    // Whatever this call leaves in identityNo goes into the row in both branches. True means that
    // a sold row exists, which is then updated instead of a second one being inserted.
    if (MainManager::GetIdentityNoWithUseFlagSell(row, itemId, identityNo)) {
        rows.UpdateUserItem(ToUserItem(TimedRow{.category = row, .id = itemId, .identityNo = identityNo,
                                                .use = UserItemUse(useFlag), .place = place}));
        return itemId;
    }
    // Both times start equal, as the whole wait is still ahead; with 0 there is none. The branch
    // above passes no time on, so a copy that comes back ignores createTime.
    rows.Insert(TimedRow{.category = row, .id = itemId, .identityNo = identityNo, .use = UserItemUse(useFlag), .place = place,
                         .maxTime = createTime, .restTime = createTime});
    return itemId;
}

// An id without master data returns -1 before anything is stored.
int BuyDiamondButton::AddFurniture(BuyDiamondWindow::Category category, int itemId, bool getOnly) {
    const Mst_Building* building = SaveData::instance->GetMstBuilding(itemId);
    if (!building) {
        return -1;
    }
    // The piece is kept in store if the caller wants that or if CheckLimit says so; otherwise it
    // is put out at once with Cage1.
    const bool boxed = getOnly || CreateFurniture::CheckLimit(SaveData::ChangeCategoryToBuildingCategory(category),
                                                              building->type);
    // Only an older room item that goes into store takes its time to build. With a create_time of
    // 600 it gets 600; put out directly, or of a newer category, it gets 0.
    const int createTime = getOnly && Grants::IsOldRoomItem(category) ? building->create_time : 0;
    return AddCopy(category, itemId, int(boxed ? UseFlag::Get : UseFlag::Cage1), createTime);
}

int BuyDiamondButton::AddFloor(int floorId) {
    const std::vector<int> owned = SaveData::instance->GetExtensionFloorList(false);
    // Buying a floor twice adds neither the floor nor a second set of interiors; the answer is the
    // number already owned.
    if (std::ranges::find(owned, floorId) != owned.end()) {
        return int(owned.size());
    }
    SaveData::instance->AddExtensionFloor(floorId);
    // Each interior carries the floor's id as its place, which ties it to this floor and not to
    // another.
    for (const int interior : kFloorInteriors) {
        AddCopy(Interior, interior, int(UseFlag::Cage1), 0, floorId);
    }
    return SaveData::instance->GetExtensionFloorCount(PostManager::VisitMode);
}

// Measures what was unlocked by comparing the save before and after, so the log holds the real
// number: from 40 to 60 it reports 20, whatever addNum says.
void BuyDiamondButton::UnlockPlay() {
    SaveData& save = *SaveData::instance;
    const Item& item = GetItem(ItemType::StagePlayUnlock);
    const int before = save.data.playLockStage;
    save.AddPlayLockStage(SaveData::PlayUnlockType::Diamond);
    const int after = save.data.playLockStage;
    // The price must have been taken by now, since the earlier balance is worked out backwards:
    // with 100 diamonds left after paying 10, moneyBefore is 110.
    BuyDiamondWindow::SendUserItemsData({.category = int(item.category), .id = int(BuyDiamondWindow::ItemId::Buy), .count = after - before,
                                         .before = before, .after = after, .money = item.itemPrice,
                                         .moneyBefore = save.data.diamondPoint + item.itemPrice, .moneyAfter = save.data.diamondPoint});
}

void BuyDiamondButton::BuySuccessCoupling(int type) {
    SaveData& save = *SaveData::instance;
    const Item item = ItemOf(ItemType(type));
    const auto& cats = save.couplingCatList;
    // Fewer than two cats means no pair, and the log then carries -1 for both.
    const bool pair = cats.size() > 1;
    BuyDiamondWindow::SendUserItemsData({.category = int(item.category), .id = int(BuyDiamondWindow::ItemId::Buy), .count = item.addNum,
                                         .before = pair ? cats[0].catNo : -1, .after = pair ? cats[1].catNo : -1, .money = item.itemPrice,
                                         .moneyBefore = save.data.diamondPoint + item.itemPrice, .moneyAfter = save.data.diamondPoint});
    // Comes after the log because cats refers to the save's own list, which this call may change.
    save.InitCouplingCat(SaveData::CouplingTime(), true);
}
