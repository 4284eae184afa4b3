#include "play/StageExits.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "net/DiamondShop.h"
#include "play/StageLost.h"
#include "stage/ReadyWindow.h"
#include "stage/StageData.h"
#include "stage/StageMapManager.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

COMPONENT(StageExits)

void StageExits::Leave(const std::string& scene) {
    if (!std::exchange(retryFlag, true)) {
        SceneManager2::To(scene);
    }
}

void StageExits::Retry() {
    if (retryFlag) {
        return;
    }
    if (Play::TryFlag || Play::CreateFlag) {
        Leave("Cage");
    } else if (Play::CheckEvent() || StageData::oldMapEventFlag || play->lost->gameOver) {
        if (StageData::oldMapEventFlag) {
            std::exchange(Play::firstClearFlag, false) ? StageMapManager::SetNextStageMotion()
                                                 : void(StageSelectManager::ReadyWindowStartOpen = true);
        }
        Leave("Cage");
    } else {
        if (std::exchange(Play::firstClearFlag, false)) {
            StageMapManager::SetNextStageMotion();
        } else {
            StageSelectManager::ReadyWindowStartOpen = true;
            ReadyWindow::SameStage = play->stageNo;
        }
        Leave("Stage");
    }
}

void StageExits::RetryMenu() {
    if (retryFlag) {
        return;
    }
    ReadyWindow::SameStage = play->stageNo;
    Leave("Stage");
}

void StageExits::RetryCity() {
    if (retryFlag) {
        return;
    }
    if (play->lost->gameOver) {
        RetrySameStage();
        return;
    }
    if (std::exchange(Play::firstClearFlag, false) && WorldManager::worldMode == WorldManager::Mode::Normal) {
        StageMapManager::SetNextStageMotion();
    }
    const bool ofTheMap = !Play::TryFlag && !Play::CreateFlag && !Play::CheckEvent();  // only there a next one follows
    Leave(ofTheMap && !DiamondShop::StageClearAfterCage() ? "Stage" : "Cage");
}

void StageExits::RetrySameStage() {
    if (retryFlag) {
        return;
    }
    if (SaveData::instance->data.stageFreeTimer > 0) {
        SaveData::StageFreePlay = true;
    }
    WorldManager::SetStageNumber(play->stageNo);
    StageMapManager::autoNextStageOpen = false;
    Play::firstClearFlag = false;
    ReadyWindow::SameStage = play->stageNo;
    Leave("Stage");
}

void StageExits::ReturnHome() { Leave("Cage"); }

void StageExits::StageBack() {
    if (retryFlag) {
        return;
    }
    if (std::exchange(Play::firstClearFlag, false)) {
        StageMapManager::SetNextStageMotion();
    }
    StageSelectManager::ReadyWindowStartOpen = false;
    Leave("Cage");
}
