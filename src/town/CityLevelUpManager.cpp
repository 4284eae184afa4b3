/*
 * Adds experience and, when the level rises, books the gains and shows the level-up window. AddExp
 * books them at once; the window waits for its delay and then for its turn in WindowQueue, which
 * leads to LevelUp. The two are tied by levelBeforeRise in the player's data: 0 means that nothing
 * is to be shown, another value is the level from which the window counts its news. CheckReview
 * then saves and may open the review window.
 */
#include "town/CityLevelUpManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "net/AtlasList.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/WindowQueue.h"
#include "social/PostManager.h"

COMPONENT(CityLevelUpManager)

void CityLevelUpManager::AddExp(int exp, float delay) {
    SaveData& player = *SaveData::instance;
    const Mst_User_Level* before = player.GetLevel().currentLevel;
    player.data.trainingExp += exp;
    if (!player.userLevelList.empty()) {
        // Experience stops at the exp of the last level: if that is 5000, 4950 + 100 gives 5000.
        player.data.trainingExp = std::min(player.data.trainingExp, player.userLevelList.back().exp);
    }
    const Mst_User_Level* after = player.GetLevel().currentLevel;
    if (!before || !after || before->id == after->id) {
        return;
    }
    currentLevel = after->id;
    // Keeps the oldest level not yet shown. Rising from 4 to 5 and on to 6 before the window opens
    // leaves 4 here, so one window tells the gains of both.
    if (player.data.levelBeforeRise == 0) {
        player.data.levelBeforeRise = before->id;
    }
    UINotice::SetNotice(UINoticeType::Shop, std::ranges::any_of(player.buildingList, [&](const Mst_Building& building) {
        return building.release_lv == currentLevel;
    }));
    Raise(player.data.diamondPoint, diamondVolume);
    // Fills the points up to chanceMax, but leaves a higher number as it is.
    player.data.chancePoint = std::max(player.data.chancePoint, SaveData::chanceMax);
    openDelay = std::max(delay, 0.0f);
    // OnStep acts only on a delay above 0, so without one the turn is asked for here.
    if (openDelay == 0) {
        WaitForTurn();
    }
}
void CityLevelUpManager::WaitForTurn() {
    WindowQueue::Open(WindowQueue::Turn::Level, *this, [this] { LevelUp(); });
}

// One that was reached in the last moment at home.
void CityLevelUpManager::OnStart() {
    // During a visit the mark stays untouched, for a later start at home.
    if (SaveData::instance->data.levelBeforeRise > 0 && !PostManager::Visiting()) {
        WaitForTurn();
    }
}

void CityLevelUpManager::OnStep() {
    if (openDelay > 0) {
        // Ending at exactly 0 lets the test below succeed once for each delay.
        openDelay = std::max(openDelay - Time::delta(), 0.0f);
        if (openDelay == 0) {
            WaitForTurn();
        }
    }
}

void CityLevelUpManager::ShowGains(const Mst_User_Level& before, const Mst_User_Level& after) {
    const auto& training = SaveData::instance->trainingList;
    // Rows stand by level from 1, and levels past the end use the last row: with 50 rows, level 60
    // reads index 49. The level must be at least 1, or the index would wrap around.
    const auto staminaOf = [&](int level) { return training.empty() ? 0 : training[std::min(std::size_t(level), training.size()) - 1].stamina; };
    const int opens = DiamondShop::DressUpUnlockLevel();
    extensionLimit->active(after.extended_lv > before.extended_lv);
    stamina->active(staminaOf(after.id) > staminaOf(before.id));
    // Shown on the rise that crosses the level: if it opens at 10, going from 9 to 11 shows it,
    // from 10 to 11 doesn't.
    dressing->active(before.id < opens && opens <= after.id);
    Center(*gains, 10);
    std::vector<PictureRef> fresh;
    for (const Mst_Building& building : SaveData::instance->buildingList) {
        // From level 4 to 6, the buildings of 5 and 6 are new. One without a picture is dropped,
        // so it takes up no place among the goods.
        const PictureRef picture = building.isSold() && building.release_lv > before.id && building.release_lv <= after.id ? AtlasList::BuildingPicture(&building) : nullptr;
        if (picture) {
            fresh.push_back(picture);
        }
    }
    news->active(!fresh.empty());
    constexpr float lower = -38;                 // the rest moves to the middle
    gains->localPosition({0, fresh.empty() ? lower : 0, 0});
    for (std::size_t i = 0; i < goods.size(); i++) {
        // Pictures beyond the number of places aren't shown, and places left over are hidden.
        goods[i]->object().active(i < fresh.size());
        if (i < fresh.size()) {
            goods[i]->picture(fresh[i]);
        }
    }
}

void CityLevelUpManager::LevelUp() {
    SaveData& player = *SaveData::instance;
    const Mst_User_Level* after = player.GetLevel().currentLevel;
    // The mark is read and cleared in one step, before the checks, so it is gone even when they
    // end the function.
    const auto before = std::ranges::find(player.userLevelList, std::exchange(player.data.levelBeforeRise, 0), &Mst_User_Level::id);
    if (!after || before == player.userLevelList.end() || before->id >= after->id) {
        return;                                  // another player's home has come to this device
    }
    currentLevel = after->id;
    ShowGains(*before, *after);
    text->text(NumberText(currentLevel));
    // Two of one kind would look like twins.
    std::vector<CatRow> own;
    for (const CatRow& cat : player.tbl_user_catList) {
        if (std::ranges::find(own, cat.id, &CatRow::id) == own.end()) {
            own.push_back(cat);
        }
    }
    for (std::size_t i = 0; i < cats.size(); i++) {
        cats[i]->object().active(i < own.size());
        if (i >= own.size()) {
            continue;
        }
        CatManager::SetImageQuil(*cats[i], own[i].id);
        constexpr float away = 400;
        // Each cat comes in from its own side: one at x = -120 starts at -400, one at 0 or more
        // starts at 400.
        const float side = cats[i]->object().localPosition().x < 0 ? -away : away;
        Tween::MoveFrom(cats[i]->object(), Axes::X(side), {.duration = 0.7f, .curve = Curve::OutBack, .delay = 0.3f});
    }
    house->active(true);
    Tween::ScaleFrom(house, 0.6f, {.duration = 0.6f, .curve = Curve::OutBack});
    Tween::ScaleFrom(text->object(), 0.1f, {.duration = 0.7f, .curve = Curve::OutBack, .delay = 0.25f});
    messageWindow->Open();
    SoundManager::PlaySE("CityLevelUp");
}

bool CityLevelUpManager::GetWindowActive() const { return messageWindow && messageWindow->GetWindowActiveInHierarchy(); }

void CityLevelUpManager::CheckReview() {
    // Stands before the early return below, so that the cleared levelBeforeRise is stored with or
    // without a review, and the next start doesn't show the same rise again.
    SaveData::instance->Save();                  // it is told
    house->active(false);
    if (!DiamondShop::ReviewLevel()) {
        return;
    }
    const int interval = DiamondShop::ReviewLevelNo() ? DiamondShop::ReviewLevelNoNext() : DiamondShop::ReviewLevelNext();
    const int since = currentLevel - DiamondShop::ReviewLevelNum();
    // With a ReviewLevelNum of 10 and an interval of 5, the window opens at levels 10, 15 and 20,
    // and not below 10. An interval of 0 leaves level 10 alone; testing for it first also avoids a
    // division by zero.
    if (since == 0 || (since > 0 && interval != 0 && since % interval == 0)) {
        CageWindowManager::OpenReviewWindow(
            DiamondShop::ReviewLevelURL(),
            LocalizationCustom::Japanese() ? DiamondShop::ReviewLevelTitleJP() : DiamondShop::ReviewLevelTitleEN(), false);
    }
}
