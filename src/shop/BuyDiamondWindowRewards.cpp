// Every reward of the game, and the log of diamonds and coins.
#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Log.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"
#include "stage/WorldManager.h"

#include <algorithm>

using enum RewardCategory;

namespace {
void ReloadScene(bool wanted) {
    if (wanted) {
        SceneManager2::To(World::activeScene());
    }
}

// The first stages of a world are cleared with at least so many stars.
void UnlockStages(WorldManager::Mode world, int stars, int stages) {
    // Appending works because i runs from 0, so a stage missing from the list is always the next
    // one. A better result stays: {3, 1} with 2 stars for 3 stages becomes {3, 2, 2}. Stages are
    // stored under numbers from 1, hence i + 1.
    std::vector<int>& list = *WorldManager::GetStageStars(world);
    for (int i = 0; i < stages; i++) {
        if (i < int(list.size())) {
            list[std::size_t(i)] = std::max(list[std::size_t(i)], stars);
        } else {
            list.push_back(stars);
        }
        SaveData::instance->StageSave(int(world), i + 1, list[std::size_t(i)]);
    }
}

// Pieces are numbered from 1, the list from 0. A number outside the list, 0 included, changes
// nothing and leaves a warning.
void AddCollectionPiece(int piece) {
    std::vector<int>& pieces = SaveData::instance->collectionNumList;
    if (piece >= 1 && piece <= int(pieces.size())) {
        Grants::Raise(pieces[std::size_t(piece - 1)], 1);
    } else {
        Log::Warning("there is no collection piece " + NumberText(piece));
    }
}
}

// Tries a plain count first, then a coin pack, then the categories with handling of their own. The
// result means something different for each: the total for a count, what AddCoinPack reports for a
// pack, the id for a FeatherToy, the number held for a Recipe, and 0 where a branch sets nothing.
int BuyDiamondWindow::GetItem(Category category, int itemId, int itemNum, int scale, bool reloadScene) {
    SaveData& save = *SaveData::instance;
    itemNum = IsAmount(itemNum) ? itemNum : 0;       // lists of prizes come from outside, and no prize takes anything away
    int result = 0;
    if (auto total = Grants::AddCount(Grants::Way::Reward, category, itemNum)) {
        if (category == StageStar) {
            return *total;
        }
        result = *total;
    } else if (auto coins = Grants::AddCoinPack(category)) {
        // Both range tests rely on the order of RewardCategory: a value inserted between Cat and
        // Swing would be given out here. Food has to be excluded because it is counted by amount
        // in the switch below.
        return *coins;
    } else if ((category >= Cat && category <= Swing && category != Food) || category == CatEffect) {
        const bool furniture = category >= Building && category <= Goods;
        // Furniture is looked up among the buildings and a Cat among the cats; the other
        // categories are not looked up. An unknown id is only logged, and the gift is still made.
        if (furniture ? !save.GetMstBuilding(itemId) : category == Cat && !save.GetMstCat(itemId)) {
            Log::Warning("this version knows no " + ToText(category) + " " + NumberText(itemId) + ", which is given");
        }
        MainManager::GetCatGift(Grants::RowCategory(category), itemId, scale);         // one, whatever its amount: who sells three calls this thrice
        if (category == Cat) {
            save.LoadUserCat();
        }
        ReloadScene(reloadScene && category != CatEffect);
    } else {
        switch (category) {
        case StageUnlock:
            // Here itemId carries the stars and itemNum the number of stages, counted from the
            // first.
            UnlockStages(WorldManager::Mode::Normal, itemId, itemNum);
            save.SetLevelFromStar(true);
            ReloadScene(reloadScene);
            break;
        case DifficultStageUnlock:
            UnlockStages(WorldManager::Mode::Difficult, itemId, itemNum);
            ReloadScene(reloadScene);
            break;
        case Food:
            save.AddItemCity(SaveData::ItemCategory::food, itemId, itemNum, true);
            ReloadScene(reloadScene);
            break;
        case FeatherToy: save.AddItemCity(SaveData::ItemCategory::featherToy, itemId, itemNum, true); return itemId;
        case Recipe:
            save.AddItemCityNew(SaveData::ItemCategory::recipe, itemId);
            return save.GetItemCityNum(SaveData::ItemCategory::recipe, itemId);
        case CatCapacityMission: Grants::Raise(save.data.catCapacityMission, itemNum); break;
        case Collection: AddCollectionPiece(itemId); break;
        case DressUpGacha:
            save.GetDressItem(DressType(itemId), itemNum);
            save.data.gachaFree = 1;
            // Read after GetDressItem, so that the result takes in what was just given.
            result = save.GetDress(DressType(itemId), itemNum);
            break;
        case StageFree: Grants::StartFreePlay(itemNum); break;
        case StrokeFree: Grants::Prolong(save.data.strokeFreeTimer, itemNum); break;
        default: break;
        }
    }
    // Reached by each route that didn't return above, even for a category without a case, so
    // changes made directly to save.data are stored here.
    save.Save();
    return result;
}

void BuyDiamondWindow::SendUserItemsData(const Use& use) {
    using namespace Velmora::Scenic::WWW::Json;
    // What was received goes into the user_state fields and what was paid into the coin fields,
    // whatever the currency. For a coin pack, coin_before and coin_after therefore hold diamonds,
    // and user_state02 and user_state03 hold coins.
    JsonManager::Create(URL::InsertUserItems(),
                        {{"device_id", Global::deviceId}, {"item_category", use.category}, {"item_id", use.id},
                         {"coin_type", use.type}, {"coin_usage", use.money}, {"coin_before", use.moneyBefore},
                         {"coin_after", use.moneyAfter}, {"user_state01", use.count}, {"user_state02", use.before},
                         {"user_state03", use.after}, {"app_ver", Post::AppVer()}})->Start();
}
