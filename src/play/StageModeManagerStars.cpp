// The stars that a stage keeps, and their way to the level meter.
#include "play/StageModeManager.h"

#include "engine/Sprite.h"
#include "play/LevelMeter.h"
#include "play/StarManager.h"
#include "stage/WorldManager.h"
#include "town/LevelUpManager.h"

int StageModeManager::GetPrevStarTotal(int stageNumber, int clearedCount) {
    const auto* stars = WorldManager::GetStageStars();
    return stars && stageNumber > 0 && stageNumber <= clearedCount ? (*stars)[std::size_t(stageNumber - 1)] : 0;
}

bool StageModeManager::CheckFirstClear(int clearedCount) {
    return WorldManager::GetStageNumber() == clearedCount + 1;
}

void StageModeManager::SaveStarData(int stageNumber, int stars) {
    firstClearFlag = false;
    const auto* list = WorldManager::GetStageStars();
    if (!list) {
        return;
    }
    const int cleared = int(list->size());
    if (CheckFirstClear(cleared)) {
        firstClearFlag = cleared + 1 < WorldManager::GetStageTotal();
        ClearPlusChancePoint();
    }
    if (stageNumber < 1 || stageNumber > cleared + 1) {
        return;                                  // it lies beyond the newest one
    }
    std::vector<int> changed = *list;
    changed.resize(std::max(changed.size(), std::size_t(stageNumber)));
    changed[std::size_t(stageNumber - 1)] = stars;
    WorldManager::SaveStarData(changed, stageNumber, stars);
}

void StageModeManager::SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit) {
    if (target && shown >= ratio && !lit) {
        target->active(true);
        mark.spriteName("star_2");
        lit = true;
    }
}

// The last star has landed.
void StageModeManager::StartLevelUpAnime() {
    const bool levelUp = levelUpManager && levelUpManager->levelUp;
    if (!starManager->newStarFlag || !levelMeter || TryFlag || CreateFlag) {
        CloseLevelUpAnime();                     // these don't count towards the level
        return;
    }
    levelMeter->callMethod = levelUp ? Call{levelUpManager->object(), "Open"} : Call{object(), "CloseLevelUpAnime"};
    starManager->StartNewStarTween();
}

// The last new one has reached the meter.
void StageModeManager::EndLevelUpAnime() { levelMeter->AddHaveStar(starTotal - prevStarTotal); }

void StageModeManager::CloseLevelUpAnime() {
    endFlag = true;
    if (levelUpManager) {
        levelUpManager->Finish();
        if (levelUpManager->levelUp && levelMeter) {
            levelMeter->Init();                  // on the way to the next one
        }
    }
    ShowAd();
}
