#include "play/GameManager.h"

#include "play/Score.h"
#include "play/StageModeManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "puzzle/Effect.h"

COMPONENT(GameManager)

void GameManager::Init() { blockManager->Init(); }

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
    if (effect && !StageModeManager::BattleFlag) {
        effect->TweenEffect(blockManager->comboCount);
    }
    blockManager->BreakDoor(nullptr, score->currentValue, LockDoor::LockType::Score);
}

void GameManager::Stop() {
    if (!StageModeManager::BattleFlag) {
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
