#include "play/GameManager.h"

#include "app/InformationDialog.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StageModeManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "puzzle/Effect.h"
#include "stage/WorldManager.h"

COMPONENT(GameManager)

namespace {
constexpr int SkipFrame = 5;
}

void GameManager::OnStart() {
    InitWindow();
    InitBlockReleaseBonus();
    if (MainManager::instance) {
        MainManager::instance->OpenInformationDialog(int(InformationDialog::IncentiveParamsType::StageStartRate));
    }
}
void GameManager::Init() {
    InitBlockManager();
    InitWindow();
}
void GameManager::InitBlockManager() { blockManager->Init(); }

void GameManager::InitWindow() {
    if (resultWindow) {
        resultWindow->InitOpenAnimation();
    }
    if (resultLogo) {
        resultLogo->object().active(true);
        resultLogo->alpha(0);
    }
    const std::string title = StageModeManager::Rules().title, number = std::to_string(WorldManager::GetStageNumber());
    const bool event = StageModeManager::CheckEvent();
    Write(stageNoLabel, event ? title : title + number);
    if (!event) {
        Write(stageNoLabel2, title + " " + number);
    }
}

void GameManager::InitBlockReleaseBonus() {
    blockManager->blockReleaseFuncs.Remove(object(), "BlockReleaseBonus");
    blockManager->blockReleaseFuncs.Add(&object(), "BlockReleaseBonus");
    if (score) {
        score->currentValue = 0;
    }
    if (timeGauge) {
        timeGauge->stop = true;
    }
}
void GameManager::BlockReleaseBonus() {
    if (!score) {
        return;
    }
    score->currentValue += blockManager->releaseScore * blockManager->comboCount;
    if (effect && !StageModeManager::Rules().rival) {
        effect->TweenEffect(blockManager->comboCount);
    }
    blockManager->BreakDoor(nullptr, score->currentValue, LockDoor::LockType::Score);
}

void GameManager::Stop() {
    if (!StageModeManager::Rules().rival) {
        blockManager->stopFlag = true;
        if (timeGauge) {
            timeStopTemp = std::exchange(timeGauge->stop, true);
        }
    }
}
void GameManager::StopFinish() {
    blockManager->stopFlag = false;
    if (timeGauge) {
        timeGauge->stop = timeStopTemp;
    }
}

bool GameManager::ResultShown() const { return resultWindow && resultWindow->object().activeInHierarchy(); }

void GameManager::UpdateMenuWindow() {
    if (!menuWindow) {
        return;
    }
    if (menuWindow->isAnimated()) {
        skipFrame = SkipFrame;
    } else if (skipFrame > 0) {
        skipFrame--;
    } else if (Input::WentDown(Key::Back)) {
        skipFrame = SkipFrame;
        if (!ResultShown() && !resultFlag && !blockManager->stalemateFlag) {
            menuWindow->Open();
        }
    }
}
