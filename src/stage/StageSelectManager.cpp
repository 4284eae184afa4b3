#include "stage/StageSelectManager.h"

#include "app/FingerPrefs.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/DiamondShop.h"
#include "play/StageModeManager.h"
#include "play/UnlockManager.h"
#include "puzzle/BlockManager.h"
#include "room/Header.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/Event1StageData.h"
#include "stage/GoalRow.h"
#include "stage/Heart.h"
#include "stage/ReadyWindow.h"
#include "stage/StageBoosters.h"
#include "stage/StageData.h"
#include "stage/StageGate.h"
#include "stage/StageIcon.h"
#include "stage/StageMapManager.h"
#include "stage/UserStage.h"
#include "stage/WorldManager.h"

COMPONENT(StageSelectManager, wakeOrder = -1)

namespace {
constexpr int kStarWorldLevel = Need::StarLevel(11);
}

// Into the stage: its heart is on the way.
static const bool kIsUnderWay = UnderWay::SignIn([] { return StageMapManager::stageSelectManager && StageMapManager::stageSelectManager->isLeaving(); });

void StageSelectManager::OnWake() {
    if (StageData::StageFormatData.empty()) {              // the scene was opened by itself
        StageData::Load();
    }
    StageModeManager::BackToMap();
    map = StageModeManager::kind();
    StageMapManager::stageSelectManager = this;
}
void StageSelectManager::OnStart() {
    const bool difficult = WorldManager::worldMode() == WorldManager::Mode::Difficult,
               event = WorldManager::worldMode() == WorldManager::Mode::Event1;
    SoundManager::PlayBGM(event ? "BgmEvent" : "BgmMap");
    if (StageModeManager::Free()) {
        heart->Free();
    }
    worldDoor->spriteName(difficult ? "world_normal" : "world_difficult");
    worldLock->active(!difficult && !header->CheckLevel(kStarWorldLevel, false));
    const bool door = WorldManager::worldMode() == WorldManager::Mode::Normal && worldDoor->object().activeInHierarchy(),
               finger = door && FingerPrefs::GetFingerPrefsKey(FingerPrefs::FingerType::Difficlt);
    difficultFinger->active(finger);
    difficultBaloon->active(door && !finger && DiamondShop::DifficultStageFree && !worldLock->active());
    rankingStarSprite->color(difficult ? Color(1, 0.6f, 0.95f) : event ? Color(0.6f, 1, 0.65f) : Color(1, 1, 1));
    Show(animeFilter, WorldManager::Marks().autoNextStageOpen);
    Write(stageStarNum, NumberText(WorldManager::getStageStarsNum()));
}
void StageSelectManager::OnDestroy() {
    if (!leaving) {                                        // what was chosen for this stage goes into no other
        BlockManager::startCreateBlocks.clear();
        if (StageModeManager::CreateFlag()) {
            StageModeManager::SetKind(map);
        }
    }
}

void StageSelectManager::OnStep() {
    ReadyActive = std::ranges::any_of(readyWindowList, [](const Link<MessageWindow>& window) {
        return window->GetWindowActiveInHierarchy() || window->isAnimated();
    });
    if (!ReadyActive && std::exchange(WorldManager::Marks().ReadyWindowStartOpen, false)) {      // the stage that was just played
        auto map = World::FindComponent<StageMapManager>();
        if (StageIcon* icon = map ? map->Icon(WorldManager::GetStageNumber()) : nullptr; icon && icon->unlockFlag) {
            OpenReadyWindow(icon);
        }
    }
}

// ------------------------------------------------------------------------------------------------------ the ready window

void StageSelectManager::OpenReadyWindow(Link<StageIcon> icon, bool opens) {
    StageModeManager::SetKind(map);
    stageIcon = icon;
    icon->SetStageData();
    const int stage = icon->stageIndex;
    if (StageGate::IsLocked(stage)) {
        gate->Open();
        return;
    }
    const bool present = unlockManager && unlockManager->CheckUnlockItem(opens);
    stageNumLabel->text("STAGE:" + NumberText(stage));
    ShowStage(icon->starTotal);
    ShowCat(*icon);
    ShowTreasure(*icon);
    if (present) {
        StartRoutine(OpenNextStage());
    } else {
        readyWindow->Open();
    }
}
// A present comes with some stages.
Routine StageSelectManager::OpenNextStage() {
    co_await unlockManager->unlockWindow->Closed();
    readyWindow->Open();
}

void StageSelectManager::OpenReadyWindow(const UserStage& stage) {
    StageModeManager::SetKind(PlayKind::PlayersStage);
    StageModeManager::ProducerName = stage.userName;
    StageModeManager::Psid = NumberText(stage.id);
    StageData::SetCreateStageData(stage.data);
    WriteName(stageNumLabel, "CREATE:" + stage.userName);
    const auto played = SaveData::instance->oRMAccess->LoadStageCreate(stage.id);
    ShowStage(played ? played->Stage_Data : 0);
    descriptionWindow->active(false);
    treasureWindow->active(false);
    readyWindow->Open();
}

void StageSelectManager::ShowStage(int stars) {
    for (std::size_t i = 0; i < readyStars.size(); i++) {
        readyStars[i]->spriteName(int(i) < stars ? "result_star_1" : "result_star_2");
    }
    goals->Show(*WorldManager::CurrentStage());
    const bool main = WorldManager::worldMode() == WorldManager::Mode::Normal;
    boosters->Show(main ? WorldManager::GetStageStarsCount() : -1);
}

void StageSelectManager::ShowCat(const StageIcon& icon) {
    descriptionWindow->active(icon.catNo > 0 && icon.stageIndex > 1);
    if (icon.catNo > 0) {                        // one that was missed is a shadow here, too
        BuyDiamondWindow::SetSpriteName(*catSprite, BuyDiamondWindow::Category::Cat, icon.catNo, !icon.openFlag);
        descriptionLabel->text(icon.openFlag ? LocalizationCustom::Get("636") : icon.GetDescriptionText());
    }
}

void StageSelectManager::ShowTreasure(const StageIcon& icon) {
    Event1StageData::NoteTreasure(icon.stageIndex);
    treasureWindow->active(icon.treasureFlag && icon.catNo == 0);
    if (treasureWindow->active()) {
        BuyDiamondWindow::SetSpriteName(*treasureSprite, icon.treasureCategory, icon.treasureId);
        treasureSprite->FitInto(60);
        treasureNum->text("x" + AmountText(icon.treasureNum));
        treasureCheck->object().active(icon.clearFlag);
    }
}

void StageSelectManager::SetNextStageReadyWindow() {
    Show(animeFilter, false);
    auto map = World::FindComponent<StageMapManager>();
    if (StageIcon* next = map->Icon(WorldManager::GetStageNumber()); next && next->unlockFlag) {
        OpenReadyWindow(next, true);
    }
}

void StageSelectManager::GateOpened() {
    World::FindComponent<StageMapManager>()->ShowProgress();
    if (stageIcon) {
        OpenReadyWindow(stageIcon);
    }
}

void StageSelectManager::SetDifficultWorld() {
    using Mode = WorldManager::Mode;
    if (WorldManager::worldMode() == Mode::Difficult) {
        WorldManager::SetWorld(Mode::Normal);
    } else if (header->CheckLevel(kStarWorldLevel, true)) {
        WorldManager::SetWorld(Mode::Difficult);
    } else {
        return;
    }
    WorldManager::SetStageNumber(-1);                      // it opens at its newest stage
    FingerPrefs::ClearAt(FingerPrefs::FingerType::Difficlt);
}

void StageSelectManager::SetNormalMap() {
    WorldManager::SetPrevWorld();
    WorldManager::SetStageNumber(-1);
}

void StageSelectManager::OpenAgain() {
    WorldManager::Marks().ReadyWindowStartOpen = readyWindow->openFlag() && StageModeManager::kind() == map;
}

// --------------------------------------------------------------------------------------------------------------- the play

void StageSelectManager::Play() {
    if (leaving || readyWindow->isAnimated()) {
        return;
    }
    const bool free = ReadyWindow::CostsNothing();
    if (SaveData::instance->data.chancePoint <= 0 && !free) {
        noLifeWindow->Open();
    } else if (boosters->Pay()) {
        leaving = true;
        SaveData::StageFreePlay = free;                        // the free hour may end on the way
        Show(animeFilter, true);
        heart->PlayAnimation(object(), "PlayStage", playButton, free);
    }
}
void StageSelectManager::PlayStage() {
    StageMarks& marks = WorldManager::Marks();
    marks.SameStage = WorldManager::GetStageNumber();
    marks.StartNow = true;
    SceneManager2::To("Stage");
}
