#include "play/UnlockManager.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/Amount.h"
#include "data/LocalizationCustom.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "room/AnimalSelectWindow.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/ReadyWindow.h"
#include "stage/StageBoosters.h"
#include "stage/WorldManager.h"

#include <algorithm>

COMPONENT(UnlockManager)

namespace {
constexpr float kBesideStroke = -106;                      // where the other button stands

// Boosters that can be taken along from a stage on: the first one is a present. It comes whenever the map opens the stage, which it does
// once, or to who has gone past the map and hasn't been `given` it.
const struct {
    int stage;
    int given;                                             // its bit in PlayerRecord::paper, behind those of the pages of help
    int PlayerRecord::*stock;
    BlockType chosen;
    const char *picture, *name, *text;
} kBoosters[] = {{Need::Stage(7), 1 << 20, &PlayerRecord::bombPoint, BlockType::Bomb, "block_16_1", "440", "441"},
                 {Need::Stage(12), 1 << 21, &PlayerRecord::crossPoint, BlockType::CrossRelease, "block_14_1", "442", "443"},
                 {Need::Stage(17), 1 << 22, &PlayerRecord::rainbowPoint, BlockType::SameColorRelease, "block_19_1", "438", "439"}};
}

bool UnlockManager::CheckUnlockItem(bool opens) {
    SaveData& save = *SaveData::instance;
    const int stage = WorldManager::worldMode() == WorldManager::Mode::Normal ? WorldManager::GetStageNumber() : -1;
    const int lines = LocalizationCustom::Japanese() ? 1 : 2;
    if (opens && stage == 2 && MainManager::instance && MainManager::instance->catFlag && !save.data.cageStartFlag) {
        OpenUnlockWindow("cat_face", LocalizationCustom::Get("448"), LocalizationCustom::Get("449"), 1);
        save.Save();
        return true;
    }
    const auto booster = std::ranges::find(kBoosters, stage, [](const auto& row) { return row.stage; });
    if (booster == std::end(kBoosters) || (!opens && (stage != ReadyWindow::GetNewStage() || (save.data.paper & booster->given)))) {
        return false;
    }
    save.data.paper |= booster->given;
    Raise(save.data.*booster->stock, 1);
    StageBoosters::ItemDefaultUseNo = booster->chosen;
    save.Save();
    OpenUnlockWindow(booster->picture, LocalizationCustom::Get(booster->name), LocalizationCustom::Get(booster->text), lines);
    return true;
}

void UnlockManager::UnlockCat(int catNo) {
    newCat = catNo;
    CatManager::SetImageQuil(*unlockItemSprite, catNo);
    OpenUnlockWindow("", LocalizationCustom::Get("450"), LocalizationCustom::Get("451"), 2);
}

void UnlockManager::UnlockAchieve(int category, int itemId, int itemNum) {
    const std::string picture = BuyDiamondWindow::SetSpriteName(*unlockItemSprite, RewardCategory(category), itemId);
    OpenUnlockWindow(picture, LocalizationCustom::Get("452"), LocalizationCustom::Get("453"), 1);
}

// Only a cat, which has its picture already, can be petted.
void UnlockManager::OpenUnlockWindow(const std::string& spriteName, const std::string& name, const std::string& text,
                                     int maxLine) {
    if (const PictureRef picture = FindPicture("normal/" + spriteName)) {
        unlockItemSprite->picture(picture);
    }
    const bool cat = spriteName.empty();
    strokeButton->active(cat);
    const Vec3 ok = okButton->localPosition();
    okButton->localPosition({cat ? kBesideStroke : 0, ok.y, ok.z});
    unlockWindow->titleLabel->text(LocalizationCustom::Get(cat ? "new cat" : "gift"));
    unlockItemName->text(name);
    unlockPowerText->text(text);
    unlockPowerText->maxLines(maxLine);
    unlockWindow->Open();
}

// The list of the cats opens there, with the new one in sight.
void UnlockManager::GoCage() {
    AnimalSelectWindow::ShowAtHome({.id = newCat});
    SceneManager2::To("Cage");
}
