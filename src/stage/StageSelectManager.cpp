#include "stage/StageSelectManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/DiamondShop.h"
#include "play/StageModeManager.h"
#include "play/UnlockManager.h"
#include "puzzle/BlockManager.h"
#include "room/Header.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/Heart.h"
#include "stage/ReadyWindow.h"
#include "stage/StageBoosters.h"
#include "stage/StageData.h"
#include "stage/StageGate.h"
#include "stage/StageIcon.h"
#include "stage/StageMapManager.h"
#include "stage/WorldManager.h"

COMPONENT(StageSelectManager, wakeOrder = -1)

namespace {
constexpr int kStarWorldLevel = 11;
}

void StageSelectManager::OnWake() {
    if (StageData::StageFormatData.empty()) {              // the scene was opened by itself
        StageData::Load();
    }
    ReadyActive = false;
    StageMapManager::stageSelectManager = this;
}
void StageSelectManager::OnStart() {
    using Mode = StageModeManager;
    Mode::CreateFlag = Mode::TryFlag = Mode::BattleFlag = Mode::GuildFlag = false;
    if (!StageData::oldMapEventFlag) {
        StageData::EndlessEventFlag(false);
    }
    const bool difficult = WorldManager::worldMode == WorldManager::Mode::Difficult;
    if (difficult && DiamondShop::DifficultStageFree) {
        heart->Free();
    }
    worldDoor->spriteName(difficult ? "world_normal" : "world_difficult");
    worldLock->active(!difficult && !header->CheckLevel(kStarWorldLevel, false));
    Show(animeFilter, StageMapManager::autoNextStageOpen);
    Write(stageStarNum, NumberText(WorldManager::getStageStarsNum()));
}
void StageSelectManager::OnDestroy() {
    if (!leaving) {                                        // what was chosen for this stage goes into no other
        BlockManager::startCreateBlocks.clear();
    }
}

void StageSelectManager::OnStep() {
    ReadyActive = std::ranges::any_of(readyWindowList, [](const Link<MessageWindow>& window) {
        return window->GetWindowActiveInHierarchy() || window->isAnimated();
    });
    if (ReadyWindowStartOpen && !ReadyActive) {            // the stage that was just played
        ReadyWindowStartOpen = false;
        auto* map = World::FindComponent<StageMapManager>();
        if (StageIcon* icon = map ? map->Icon(WorldManager::GetStageNumber()) : nullptr; icon && icon->unlockFlag) {
            OpenReadyWindow(icon);
        }
    }
}

// ------------------------------------------------------------------------------------------------------ the ready window

void StageSelectManager::OpenReadyWindow(Link<StageIcon> icon) {
    stageIcon = icon;
    icon->SetStageData();
    const int stage = icon->stageIndex;
    if (StageGate::IsLocked(stage)) {
        gate->Open();
        return;
    }
    stageNumLabel->text("STAGE:" + NumberText(stage));
    for (std::size_t i = 0; i < readyStars.size(); i++) {
        readyStars[i]->spriteName(int(i) < icon->starTotal ? "result_star_1" : "result_star_2");
    }
    const bool main = WorldManager::worldMode == WorldManager::Mode::Normal;
    boosters->Show(main ? WorldManager::GetStageStarsCount() : -1);
    ShowCat(*icon);
    readyWindow->Open();
}

void StageSelectManager::ShowCat(const StageIcon& icon) {
    descriptionWindow->active(icon.catNo > 0 && icon.stageIndex > 1);
    if (icon.catNo > 0) {
        BuyDiamondWindow::SetSpriteName(*catSprite, BuyDiamondWindow::Category::Cat, icon.catNo, !icon.openFlag);
        descriptionLabel->text(icon.openFlag ? LocalizationCustom::Get("636") : icon.GetDescriptionText());
    }
    treasureWindow->active(false);
}

void StageSelectManager::SetNextStageReadyWindow() {
    Show(animeFilter, false);
    StartRoutine(OpenNextStage());
}
Routine StageSelectManager::OpenNextStage() {
    if (unlockManager && unlockManager->CheckUnlockItem()) {       // a present comes with some stages
        co_await unlockManager->unlockWindow->Closed();
    }
    auto* map = World::FindComponent<StageMapManager>();
    if (StageIcon* next = map->Icon(WorldManager::GetStageNumber()); next && next->unlockFlag) {
        OpenReadyWindow(next);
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
    if (WorldManager::worldMode == Mode::Difficult) {
        WorldManager::SetWorld(Mode::Normal);
    } else if (header->CheckLevel(kStarWorldLevel, true)) {
        WorldManager::SetWorld(Mode::Difficult);
    }
}

// --------------------------------------------------------------------------------------------------------------- the play

void StageSelectManager::Play() {
    const PlayerRecord& player = SaveData::instance->data;
    const bool free = player.stageFreeTimer > 0 ||
                      (WorldManager::worldMode == WorldManager::Mode::Difficult && DiamondShop::DifficultStageFree);
    if (leaving || readyWindow->isAnimated()) {
        return;
    }
    if (player.chancePoint <= 0 && !free) {
        noLifeWindow->Open();
    } else if (boosters->Pay()) {
        leaving = true;
        Show(animeFilter, true);
        heart->PlayAnimation(object(), "PlayStage", playButton, free);
    }
}
void StageSelectManager::PlayStage() {
    ReadyWindow::SameStage = WorldManager::GetStageNumber();
    ReadyWindow::StartNow = true;
    SceneManager2::To("Stage");
}
