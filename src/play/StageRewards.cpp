#include "play/StageRewards.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "net/AtlasList.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "play/StageLost.h"
#include "play/StageResult.h"
#include "play/UnlockManager.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/StageUnlockItem.h"
#include "stage/WorldManager.h"
#include "util/Debug.h"

using namespace Velmora::Scenic::WWW::Json;

COMPONENT(StageRewards)

namespace {
constexpr int kTotalRow = 3;
constexpr Vec2 kCoinCell{184, 47};

void Pop(SceneObject& object, float delay = 0) {
    object.active(true);
    object.localScale({1, 1, 1});
    Tween::ScaleFrom(object, 0, {.duration = 0.5f, .curve = Curve::OutBack, .delay = delay});
}
}

void StageRewards::Begin() {
    for (const auto& row : getCoinObjectList) {
        Show(row, false);
    }
    // The cat that waits at this stage, unless it lives here already.
    InitMstCat(mst_cat, play->stageNo);
    if (mst_cat && SaveData::instance->CheckHaveCat(mst_cat->image_id)) {
        mst_cat.reset();
    }
    InitSpecialCat();
}

// ----------------------------------------------------------------------------------------------------------------- coins

int StageRewards::GetCityCoin(int row, int stageNo, int newStars) {
    const Mst_User_Level* level = SaveData::instance->GetLevel().currentLevel;
    switch (row) {
    case 0: return stageNo * 50 / 21 + 209;
    case 1: return 10 + 3 * (level ? level->id : 1);
    case 2: return std::max(newStars, 0) * 30;
    default: return 0;
    }
}

void StageRewards::PayCoins() {
    const int newStars = play->result->starTotal - play->result->prevStarTotal;
    const bool consoles = !play->cleared && !Play::MadeByPlayer();
    coinRows.assign(std::min(getCoinLabelList.size(), getCoinObjectList.size()), 0);
    int sum = 0;
    for (std::size_t i = 0; i < coinRows.size(); i++) {
        if (getCoinLabelList[i] && getCoinObjectList[i] && i + 1 < getCoinLabelList.size()) {
            const auto coins = [&](int row) { return GetCityCoin(row, play->stageNo, newStars); };
            coinRows[i] = !consoles ? coins(int(i)) : i == 0 ? (coins(0) + coins(1)) / 10 : 0;
            sum += coinRows[i];
        }
    }
    Raise(SaveData::instance->data.coinNum, sum - std::exchange(paid, sum));
    totalCoinCity = !consoles && Play::Counts() ? sum : 0;
    if (coinRows.size() > kTotalRow) {
        coinRows[kTotalRow] = totalCoinCity;
    }
}

void StageRewards::ShowCoins() {
    const int shown = int(std::ranges::count_if(coinRows, [](int coins) { return coins > 0; }));
    const int rows = (shown + 1) / 2;                  // two beside one another
    Show(coinCard, shown > 0);
    if (coinCard) {
        coinCard->height(int(kCoinCell.y) * rows + 10);
    }
    int place = 0;
    for (std::size_t i = 0; i < coinRows.size(); i++) {
        if (coinRows[i] < 1) {
            continue;
        }
        const int inRow = std::min(shown - place / 2 * 2, 2);
        getCoinObjectList[i]->localPosition({kCoinCell.x * (float(place % 2) - float(inRow - 1) / 2),
                                             kCoinCell.y * (float(rows - 1) / 2 - float(place / 2)), 0});
        place++;
        Label& amount = *getCoinLabelList[i];
        if (i + 1 < getCoinLabelList.size()) {
            amount.text("+" + AmountText(coinRows[i]));
        } else if (amount.text().empty()) {
            amount.text(AmountText(coinRows[i]));
        }
        Debug::Log(NumberText(int(i) + 1) + " : コイン取得 = " + NumberText(coinRows[i]));
        Pop(*getCoinObjectList[i], float(i) * 0.1f);
    }
    Show(adCmCat, adCmButton && adCmButton->activeInHierarchy());
}

// ------------------------------------------------------------------------------------------------------- more for a video

void StageRewards::OfferVideo() {
    const int percent = DiamondShop::VideoCoinParcent();
    adDisp = int(SaveData::instance->data.stageStars.size()) >= DiamondShop::VideoCoinStage() && DiamondShop::VideoCoin() &&
             Random::Range(0, 100) < DiamondShop::VideoCoinDisp();
    adCmCoinNum = totalCoinCity * percent / 100;
    const bool shown = adDisp && totalCoinCity * percent > 99;
    Show(adCmButton, shown);
    if (shown) {
        Write(adCmTitleLabel, LocalizationCustom::Get("733") + NumberText(percent) + LocalizationCustom::Get("738"));
        Write(adCmCoinLabel, "x" + AmountText(adCmCoinNum));
    }
}

void StageRewards::AdCmGetCoin() {
    if (!adDisp || std::exchange(adCmGet, true)) {
        return;
    }
    SaveData::Data& data = SaveData::instance->data;
    const int percent = DiamondShop::VideoDiamondParcent();
    adCmDiamondGet = Random::Range(0, 100) < percent;
    if (percent > 0 && data.adCmDiamondFirst == 0) {
        data.adCmDiamondFirst = 1;
        adCmDiamondGet = true;                   // the first one always
    }
    Raise(adCmDiamondGet ? data.diamondPoint : data.coinNum, adCmDiamondGet ? 1 : adCmCoinNum);
    Show(adCmDiamond, adCmDiamondGet);
    SaveData::instance->Save();
    Show(adCmButton, false);
    if (adCmWindow) {
        adCmWindow->CloseWhenOpened();
    }
    JsonManager::Create(URL::InsertUserAction(), {{"device_id", Global::deviceId},
                                                  {"action_state01", play->stageNo},
                                                  {"action_state02", play->result->starTotal},
                                                  {"action_state03", totalCoinCity},
                                                  {"user_state01", adCmCoinNum},
                                                  {"user_state02", data.coinNum},
                                                  {"user_state03", data.diamondPoint},
                                                  {"action_category", adCmDiamondGet ? "2001" : "2000"},
                                                  {"app_ver", Post::AppVer()}})->Start();
}

void StageRewards::AdCmWindowClose() {
    if (!std::exchange(adCmGet, false)) {
        return;
    }
    adDisp = false;
    if (!adCmDiamondGet) {
        Show(adCmParcent, true);
        Write(adCmParcentText, "+" + NumberText(DiamondShop::VideoCoinParcent()) + "%");
    }
    if (getCoinLabelList.size() > kTotalRow && getCoinObjectList.size() > kTotalRow) {
        if (!adCmDiamondGet) {
            getCoinLabelList[kTotalRow]->color({1, 1, 1, 1});
            getCoinLabelList[kTotalRow]->text("[321E0E]" + AmountText(totalCoinCity) + " + [FF0000]" + AmountText(adCmCoinNum));
        }
        Pop(*getCoinObjectList[kTotalRow]);
    }
}

// ------------------------------------------------------------------------------------------------------- the stage's cat

void StageRewards::InitMstCat(std::optional<Mst_Cat>& cat, int stageNumber) {
    if (!MainManager::instance || !MainManager::instance->catFlag || !Play::Counts()) {
        return;
    }
    ORMAccessMst& rows = *SaveData::instance->oRMAccessMst;
    auto& treasure = Play::stageTreasureItem;
    if (Play::kind() == PlayKind::EventMap && treasure && treasure->stageNo == stageNumber &&
        treasure->category == BuyDiamondWindow::Category::Cat) {
        cat = rows.GetMstCat(treasure->itemId);
        treasure.reset();                        // the treasure is the cat
    } else {
        cat = rows.GetMstCatStageCondition(stageNumber + (Play::kind() == PlayKind::StarWorld ? WorldManager::DifficultCats : 0));
    }
}

// One of those that the player hasn't got is drawn. Whether she is here today, chance says: she comes along after the clear,
// or stands beside the offer to go on.
void StageRewards::InitSpecialCat() {
    if (mst_cat || !MainManager::instance || !MainManager::instance->catFlag || !Play::Counts()) {
        return;
    }
    SaveData& player = *SaveData::instance;
    std::vector<Mst_Cat> candidates;
    for (const auto kind : {ORMAccessMst::SpecialStageNo::StageStart, ORMAccessMst::SpecialStageNo::StageContinue}) {
        for (const Mst_Cat& cat : player.oRMAccessMst->GetMstCatStageConditionAll(int(kind))) {
            if (!player.CheckHaveCat(cat.id)) {
                candidates.push_back(cat);
            }
        }
    }
    if (candidates.empty()) {
        return;
    }
    const Mst_Cat& cat = candidates[std::size_t(Random::Range(0, int(candidates.size())))];
    const bool known = cat.id >= 1 && cat.id <= CatManager::CatMax();
    const bool here = Random::Range(0, 100) < cat.condition_patterns1_value;
    if (!known || !here || play->stageNo < cat.condition_patterns1) {
        return;
    }
    if (cat.stage_no == int(ORMAccessMst::SpecialStageNo::StageContinue)) {
        play->lost->continueSpecialCatFlag = true;
        play->lost->mst_catContinue = cat;
    } else {
        specialCatFlag = true;
        mst_cat = cat;
    }
    CatManager::SetImageQuil(*specialCatIcon, cat.id);
    specialCatTitle->text(LocalizationCustom::Get("409"));
    specialCatDes->text(LocalizationCustom::Get("410"));
}

bool StageRewards::CheckCondition(int pattern, int value, const std::vector<int>& compared) {
    return (pattern == 1 || pattern == 2) && compared[std::size_t(pattern - 1)] >= value;
}

bool StageRewards::CheckConditionAll(const Mst_Cat& cat, const std::vector<int>& compared) {
    return CheckCondition(cat.condition_patterns1, cat.condition_patterns1_value, compared) &&
           (cat.condition_patterns2 < 0 ||
            (CheckCondition(cat.condition_patterns2, cat.condition_patterns2_value, compared) &&
             (cat.condition_patterns3 < 0 ||
              CheckCondition(cat.condition_patterns3, cat.condition_patterns3_value, compared))));
}

void StageRewards::GrantCat() {
    SaveData& player = *SaveData::instance;
    if (!newCat && mst_cat && !player.CheckHaveCat(mst_cat->image_id) &&
        (Play::kind() == PlayKind::EventMap || specialCatFlag || CheckConditionAll(*mst_cat, {play->result->starTotal, play->restTouchClear}))) {
        MainManager::GetCatGift(ORMAccess::CategoryType::Cat, mst_cat->id, 0);
        player.LoadUserCat();
        newCat = true;
    }
}

void StageRewards::GetCat() {
    if (std::exchange(newCat, false) && unlockManager) {
        SoundManager::PlaySE("GetNewCat");
        unlockManager->UnlockCat(mst_cat->id);
    }
}

// --------------------------------------------------------------------------------------------- treasure, recipe, place

void StageRewards::GrantTreasure() {
    auto& waiting = Play::stageTreasureItem;
    if (waiting && (waiting->stageNo == 0 || waiting->stageNo == play->stageNo)) {
        getItem = true;
        treasure = std::exchange(waiting, std::nullopt);
        BuyDiamondWindow::GetItem(treasure->category, treasure->itemId, treasure->itemNum);
    }
}

void StageRewards::GetTreasure() {
    if (std::exchange(getItem, false)) {
        SoundManager::PlaySE("GetDiamond");
        OpenItemGetWindow("", LocalizationCustom::Get("400"), LocalizationCustom::Get("301"), treasure->itemNum);
        if (getItemSprite) {
            BuyDiamondWindow::SetSpriteName(*getItemSprite, treasure->category, treasure->itemId);
        }
    }
}

void StageRewards::GrantStageItem() {
    if (newStageItem || !WorldManager::Marks().autoNextStageOpen || Play::kind() != PlayKind::Map) {
        return;
    }
    SaveData& player = *SaveData::instance;
    int places = 1;                              // that the stages up to this one give, and the first
    for (const Mst_Stage_Item& row : player.mstStageItemList) {
        places += row.recipe != 1;
        if (row.stage != play->stageNo) {
            continue;
        }
        using Category = ORMAccessMst::MstItemCategory;
        if (row.recipe == 1 && player.GetItemCityNum(Category::recipe, row.recipe_id) <= 0) {
            player.AddItemCityNew(Category::recipe, row.recipe_id);
            newStageItem = row;
        } else if (row.recipe != 1 && player.data.catCapacityCurrent < places) {
            player.data.catCapacityCurrent++;
            newStageItem = row;
        }
        return;
    }
}

void StageRewards::CheckGetCityItem() {
    if (!newStageItem || !getStageItemWidnow) {
        return;
    }
    const SaveData& player = *SaveData::instance;
    const bool recipe = newStageItem->recipe == 1;
    const Mst_Recipe* learnt = recipe ? player.GetRecipeFromId(newStageItem->recipe_id) : nullptr;
    const Mst_Item* dish = learnt ? player.GetMstItem(learnt->item_id) : nullptr;
    const Mst_Building* kitchen = dish ? player.GetMaker(MakerType::Kitchen, *dish) : nullptr;
    getStageItemSprite->spriteName(StageUnlockItem::GetStageItemSpriteName(recipe));
    if (getStageItemKitchenSprite) {
        getStageItemKitchenSprite->object().active(kitchen);
        if (kitchen) {
            getStageItemKitchenSprite->picture(AtlasList::BuildingPicture(kitchen));
            getStageItemKitchenSprite->FitInto(90);
        }
    }
    Write(getStageItemLabel, StageUnlockItem::GetStageItemDes(recipe));
    Write(getStageItemNameLabel,
          recipe ? player.GetMstItemName(ORMAccessMst::MstItemCategory::food, newStageItem->recipe_id) : "");
    newStageItem.reset();
    play->result->Announce(getStageItemWidnow);
}

void StageRewards::ClearPlusChancePoint() { SaveData::instance->data.chancePoint += !Play::CurrentStageFreePlay; }

// After a game over that the debug panel forced.
void StageRewards::CheckItemGet() {
    OpenItemGetWindow("diamond", LocalizationCustom::Get("406"),
                      LocalizationCustom::Get("407") + LocalizationCustom::Get("49") + LocalizationCustom::Get("408"), 1);
    SoundManager::PlaySE("GetDiamond");
    GetDiamond();
}

void StageRewards::GetDiamond() {
    SaveData& player = *SaveData::instance;
    const int before = player.data.diamondPoint, after = Raise(player.data.diamondPoint, 1);
    player.Save();
    BuyDiamondWindow::SendUserItemsData({.category = int(BuyDiamondWindow::Category::Diamond), .id = 2,
                                         .type = WorldManager::GetStageNumberAsServer(), .count = 1, .before = before, .after = after});
}

void StageRewards::OpenItemGetWindow(const std::string& spriteName, const std::string& name, const std::string& text,
                                         int count) {
    if (getItemSprite && !spriteName.empty()) {
        getItemSprite->spriteName(spriteName);
    }
    Write(getItemName, name);
    Write(getPowerLabel, text);
    Write(getItemNum, "x" + AmountText(count));
    play->result->Announce(itemGetWindow);
}
