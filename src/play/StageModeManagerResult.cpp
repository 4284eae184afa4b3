#include "play/StageModeManager.h"

#include "engine/Sprite.h"
#include "play/LevelMeter.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StarManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

void StageModeManager::OpenClear() {
    starTotal = !stage || score->currentValue >= stage->star2 ? 3 : score->currentValue >= stage->star1 ? 2 : 1;
    if (!CheckEvent() && !TryFlag && !CreateFlag && !StageData::NotUpdateFlag) {
        SaveStarData(stageNo, std::max(starTotal, GetPrevStarTotal(stageNo, WorldManager::GetStageStarsCount())));
    }
    CloseLevelUpAnime();
}

int StageModeManager::SetRecord() { return score->currentValue; }
std::vector<std::pair<std::string, std::string>> StageModeManager::SetColorData() const { return {}; }

void StageModeManager::InitRecord() {}
void StageModeManager::SetRecordChangeSpeed() {}
void StageModeManager::UpdateRecord() {}
void StageModeManager::BonusScoreAnimation() {}
void StageModeManager::BonusScoreAnimeFinish() {}
int StageModeManager::GetFurnitureBonusPoint() const { return 0; }

void StageModeManager::ShowAd() { AllEnd(); }
void StageModeManager::AllEnd() {
    if (!std::exchange(allEnded, true)) {
        gameOver ? RetrySameStage() : RetryCity();
    }
}
void StageModeManager::SetResultEndButton(bool dispFlag) {}

void StageModeManager::LastStageCheck() {}
void StageModeManager::CheckEventNewRecord() {}
void StageModeManager::CheckWinWindow() {}
void StageModeManager::UpdateWinWindow() {}
int StageModeManager::EventCurrentScore() { return 0; }
void StageModeManager::EventCurrentScore(int score) {}

void StageModeManager::InitAd() {}
void StageModeManager::InitSocial() {}

// --------------------------------------------------------------------------------------------------------------- stars

int StageModeManager::GetPrevStarTotal(int stageNumber, int clearedCount) {
    auto* stars = WorldManager::GetStageStars();
    return stars && stageNumber > 0 && stageNumber <= clearedCount ? (*stars)[std::size_t(stageNumber - 1)] : 0;
}
void StageModeManager::SaveStarData(int stageNumber, int stars) {
    auto* list = WorldManager::GetStageStars();
    if (!list || stageNumber < 1 || stageNumber > int(list->size()) + 1) {
        return;
    }
    firstClearFlag = CheckFirstClear(int(list->size())) && stageNumber < WorldManager::GetStageTotal();
    std::vector<int> changed = *list;
    changed.resize(std::max(changed.size(), std::size_t(stageNumber)));
    changed[std::size_t(stageNumber - 1)] = stars;
    WorldManager::SaveStarData(changed, stageNumber, stars);
}
bool StageModeManager::CheckFirstClear(int clearedCount) {
    return WorldManager::GetStageNumber() == clearedCount + 1;
}

void StageModeManager::StartLevelUpAnime() { CloseLevelUpAnime(); }
void StageModeManager::EndLevelUpAnime() {}
void StageModeManager::CloseLevelUpAnime() {
    endFlag = true;
    ShowAd();
}

void StageModeManager::SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit) {
    if (target && shown >= ratio && !std::exchange(lit, true)) {
        target->active(true);
        mark.spriteName("star_2");
    }
}
