#include "stage/ReadyWindow.h"

#include "ads/OrvidAdsButton.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/LocalizationCustom.h"
#include "data/MasterRows.h"
#include "data/SaveData.h"
#include "engine/Grid.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Sprite.h"
#include "net/DiamondShop.h"
#include "net/ResourcesBytesLoader.h"
#include "play/StageLost.h"
#include "play/StageModeManager.h"
#include "play/UnlockManager.h"
#include "puzzle/BlockManager.h"
#include "room/CatSkillSelectWindow.h"
#include "room/CityTutorial.h"
#include "stage/Event1StageData.h"
#include "stage/GoalRow.h"
#include "stage/StageBoosters.h"
#include "stage/StageData.h"
#include "stage/StageGate.h"
#include "stage/StageUnlockItem.h"
#include "stage/WorldManager.h"
#include "util/Extension.h"

COMPONENT(ReadyWindow)

namespace {
constexpr const char* challengeTutorialKey = "ReadyManager.ChallengeTutorial";
constexpr int kAllStars = 3;

PlayerRecord& Player() { return SaveData::instance->data; }

bool MainWorld() { return WorldManager::worldMode() == WorldManager::Mode::Normal; }

// The newest stage lies behind the gate: the way there leads over the map.
bool GateHolds() {
    const bool holds = StageGate::IsLocked(ReadyWindow::GetNewStage());
    if (holds) {
        SceneManager2::To(StageGate::WayToNewestStage());
    }
    return holds;
}

int StarsOf(int stage) {
    const std::vector<int>* stars = WorldManager::GetStageStars();
    return stars && stage >= 1 && stage <= int(stars->size()) ? (*stars)[std::size_t(stage - 1)] : 0;
}

void ShowStars(const std::vector<Link<Sprite>>& sprites, int stars) {
    for (int i = 0; i < int(sprites.size()); i++) {
        sprites[std::size_t(i)]->spriteName(i < stars ? "result_star_1" : "result_star_2");
    }
}
}

int ReadyWindow::GetNewStage() {
    return std::min(std::max(WorldManager::GetStageStarsCount(), 0) + 1, WorldManager::GetStageTotal());
}

void ReadyWindow::OnStart() {
    if (StageData::StageFormatData.empty()) {          // the scene was opened by itself
        StageData::Load();
    }
    StageMarks& marks = WorldManager::Marks();
    const bool now = std::exchange(marks.StartNow, false);
    const int same = std::exchange(marks.SameStage, 0), stage = same > 0 ? same : GetNewStage();
    WorldManager::SetStageNumber(stage);
    if (SaveData::instance && !WorldManager::CurrentStage()) {         // this world has no stages
        SceneManager2::instance->FadeinFinish = [] { SceneManager2::To("Cage"); };
        return;
    }
    // Without a player there is nobody to ask. What is no stage of the map was shown where it was chosen.
    if (!SaveData::instance || !StageModeManager::Counts()) {
        if (now) {
            TakeHeart();
        }
        Begin();
        return;
    }
    const bool older = stage != GetNewStage(), challenge = older && stage == Player().challengeStageId;
    Show(stage, older && !challenge, challenge);
    marks.autoNextStageOpen = false;                   // it is seen open here
    if (!now) {                                        // else the map has told it
        unlockManager->CheckUnlockItem(false);
    }
    boosters->Show();
    if (now) {
        Play();
    }
    if (!begun) {
        messageWindow->Open();
        ShowPaper();
        if (StageLost::HelpIsDue(stage)) {
            catSkills->Introduce();
        }
    }
}

void ReadyWindow::OnDestroy() {
    if (!begun) {                                      // nothing that was chosen for this stage goes into another
        BlockManager::startCreateBlocks.clear();
        SaveData::StageFreePlay = false;
    }
}

// --------------------------------------------------------------------------------------------------------- what is shown

void ReadyWindow::Show(int stage, bool old, bool challenge) {
    oldReady = !old;
    challengeReady = !challenge;
    stageNo = stage;
    star = StarsOf(stage);
    WorldManager::SetStageNumber(stage);
    stageNum->text("Stage:" + NumberText(stage));
    ShowStars(starList, star);
    goals->Show(*WorldManager::GetStageData(stageNo - 1));
    ShowOldStage();
    ShowChallengeStage();
    offers->LayOut();
    ShowRewards();
}

// A player may have stars for stages that this game doesn't know: they were withdrawn, or came with a newer one.
std::vector<int> ReadyWindow::OldStages() const {
    std::vector<int> stages;
    for (int stage = 1; stage <= std::min(WorldManager::GetStageStarsCount(), WorldManager::GetStageTotal()); stage++) {
        if (StarsOf(stage) < kAllStars && stage != stageNo) {
            stages.push_back(stage);
        }
    }
    return stages;
}

void ReadyWindow::ShowOldStage() {
    const std::vector<int> others = OldStages();
    if (!newest()) {
        oldStageNo = GetNewStage();
    } else if (std::ranges::count(others, MoveOldStage)) {
        oldStageNo = MoveOldStage;
    } else {
        MoveOldStage = 0;
        oldStageNo = others.empty() ? 0 : others.front();
    }
    oldStageObject->active(oldStageNo > 0);
    oldStageNum->text("Stage" + NumberText(oldStageNo));
    oldStageDes->text(LocalizationCustom::Get(newest() ? "685" : "739"));
    ShowStars(oldStarList, StarsOf(oldStageNo));
    newestSign->active(!newest());
    for (const auto& button : {oldMoveLeftButton, oldMoveRightButton}) {
        button->active(newest() && others.size() > 1);
    }
}

void ReadyWindow::Browse(bool up) {
    const std::vector<int> others = OldStages();
    if (others.empty()) {
        return;
    }
    auto next = up ? std::ranges::upper_bound(others, oldStageNo) : std::ranges::lower_bound(others, oldStageNo);
    if (up) {
        MoveOldStage = next == others.end() ? others.front() : *next;
    } else {
        MoveOldStage = next == others.begin() ? others.back() : *std::prev(next);
    }
    ShowOldStage();
}

void ReadyWindow::ShowChallengeStage() {
    const int challenge = challengeShown = Player().challengeStageId;
    const bool known = MainWorld() && WorldManager::GetStageData(challenge - 1);
    challengeStageObject->active(known);
    if (!known) {
        return;
    }
    challengeStageNo = newest() ? challenge : GetNewStage();
    challengeStageNum->text("Stage" + NumberText(challengeStageNo));
    challengeStageDes->text(LocalizationCustom::Get(newest() ? "ready challenge" : "739"));
    ShowStars(challengeStarList, StarsOf(challengeStageNo));
    challengeSetButton->active(newest());
    challengeReturnButton->active(!newest());
}
void ReadyWindow::ShowPaper() {
    if (CityTutorial::CheckStageTutorial("11", paperTutorial, paperResources)) {
        return;
    }
    if (challengeStageObject->active() && Preferences::GetInt(challengeTutorialKey) == 0) {
        Preferences::SetInt(challengeTutorialKey, 1);
        Preferences::Save();
        paperResources->Set("Sprite/Help/" + LocalizationCustom::Get("Sprite69") + "19");
        paperTutorial->active(true);
    }
}
void ReadyWindow::EndPaper() {
    paperTutorial->active(false);
    if (CityTutorial::Tutorial) {
        CityTutorial::End();
    }
}

void ReadyWindow::ShowRewards() {
    const int newestStage = WorldManager::GetStageStarsCount() + 1;
    std::size_t row = 0;
    for (const auto& reward : SaveData::instance->mstStageItemList) {
        if (MainWorld() && reward.stage >= newestStage && row < stageUnlockItemList.size()) {
            stageUnlockItemList[row++]->Init(&reward, newestStage);
        }
    }
    while (row < stageUnlockItemList.size()) {
        stageUnlockItemList[row++]->Init(nullptr, newestStage);
    }
    rewards->LayOut();
}

void ReadyWindow::SetOldStage() {
    if (newest() && oldStageNo > 0) {
        Show(oldStageNo, true, false);
    } else if (!GateHolds()) {
        Show(GetNewStage(), false, false);
    }
}
void ReadyWindow::SetChallengeStage() {
    if (newest() && challengeStageNo > 0) {
        Show(challengeStageNo, false, true);
    } else if (!GateHolds()) {
        Show(GetNewStage(), false, false);
    }
}

void ReadyWindow::OnStep() {
    if (challengeTimerLabel && SaveData::instance && !begun) {
        if (newest() && challengeShown != Player().challengeStageId) {
            ShowChallengeStage();                      // its time is over, and there is another one
        }
        challengeTimerLabel->text(SaveData::TimeConvertToString(int(Player().challengeStageTimer)));
    }
}

// ------------------------------------------------------------------------------------------------------------- the way on

void ReadyWindow::Play() {
    if (begun) {
        return;
    }
    if (!CostsNothing() && Player().chancePoint <= 0) {
        if (orvidAdsButton && orvidAdsButton->open() && OrvidAdsButton::rest() <= 0) {
            orvidAdsButton->OpenInfo();
        } else if (noLifeWindow) {
            noLifeWindow->Open();
        }
        return;
    }
    if (!boosters->Pay()) {
        return;
    }
    TakeHeart();
    messageWindow->CloseWhenOpened();
    Begin();
}

bool ReadyWindow::CostsNothing() {
    return SaveData::StageFreePlay || Player().stageFreeTimer > 0 || StageModeManager::Free();
}
void ReadyWindow::TakeHeart() {
    SaveData::StageFreePlay = CostsNothing();
    Player().chancePoint -= !SaveData::StageFreePlay;
}

void ReadyWindow::ClickMovieClose() {
    if (Player().chancePoint <= 0) {
        noLifeWindow->Open();
    }
}

void ReadyWindow::Begin() {
    begun = true;
    if (StageModeManager::kind() == PlayKind::EventMap) {              // the player may have come past the map
        Event1StageData::NoteTreasure(WorldManager::GetStageNumber());
    }
    Extension::SetActive({stageObject, playHeader}, true);
    Extension::SetActive({diamondObject}, false);
    stageModeManager->oldStagePlay = !oldReady;
    stageModeManager->challengeStagePlay = !challengeReady;
    stageModeManager->Create();
    if (SaveData::instance) {
        SaveData::instance->Save();                    // the heart, and the boosters that the board has used up
    }
}

void ReadyWindow::BackCage() { SceneManager2::To("Cage"); }
