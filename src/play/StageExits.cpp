#include "play/StageExits.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "net/DiamondShop.h"
#include "play/StageLost.h"
#include "stage/StageGate.h"
#include "stage/WorldManager.h"

COMPONENT(StageExits)

void StageExits::Begin() {
    startAgain->active(Play::StartsAgain());
    for (const auto& other : besides) {                // they share its place
        if (!startAgain->active()) {
            other->localPosition((other->localPosition() + startAgain->localPosition()) / 2.0f);
        }
    }
}

void StageExits::Leave(const std::string& scene) {
    if (!std::exchange(retryFlag, true)) {
        SceneManager2::To(scene);
    }
}

void StageExits::Retry() {
    if (retryFlag) {
        return;
    }
    const bool stays = Play::Counts() && !Play::Rules().event && !play->lost->gameOver;
    if (StageMarks& marks = WorldManager::Marks(); Play::Counts() && !marks.autoNextStageOpen) {
        marks.ReadyWindowStartOpen = true;
        marks.SameStage = stays ? play->stageNo : 0;
    }
    Leave(stays ? "Stage" : "Cage");
}

void StageExits::RetryMenu() {
    if (retryFlag) {
        return;
    }
    WorldManager::Marks().SameStage = play->stageNo;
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
    const std::string next = Play::Counts() && DiamondShop::StageClearAfterCage() ? "Cage" : Play::Rules().next;
    Leave(next == "Stage" ? StageGate::WayToNewestStage() : next);
}

void StageExits::RetrySameStage() {
    if (retryFlag) {
        return;
    }
    if (SaveData::instance->data.stageFreeTimer > 0) {
        SaveData::StageFreePlay = true;
    }
    WorldManager::SetStageNumber(play->stageNo);
    StageMarks& marks = WorldManager::Marks();
    marks.autoNextStageOpen = false;
    marks.SameStage = play->stageNo;
    Leave("Stage");
}

void StageExits::ReturnHome() { Leave("Cage"); }

void StageExits::StageBack() {
    if (retryFlag) {
        return;
    }
    WorldManager::Marks().ReadyWindowStartOpen = false;
    Leave("Cage");
}
