#include "stage/ReadyWindow.h"

#include "app/SceneManager2.h"
#include "play/StageModeManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

COMPONENT(ReadyWindow)

int ReadyWindow::GetNewStage() {
    return std::min(std::max(WorldManager::GetStageStarsCount(), 0) + 1, WorldManager::GetStageTotal());
}

void ReadyWindow::OnStart() {
    if (StageData::StageFormatData.empty()) {          // the scene was opened by itself
        StageData::Load();
    }
    int stageNo = std::exchange(SameStage, 0);
    WorldManager::SetStageNumber(stageNo > 0 ? stageNo : GetNewStage());
    Play();
}

void ReadyWindow::Play() {
    stageObject->active(true);
    stageModeManager->Create();
}

void ReadyWindow::BackCage() { SceneManager2::To("Cage"); }
