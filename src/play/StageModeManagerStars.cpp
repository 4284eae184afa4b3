// The stars: their gauge, which fills with the score; what of them a stage keeps; their way to the level meter.
#include "play/StageModeManager.h"

#include "engine/Sprite.h"
#include "play/LevelMeter.h"
#include "play/Score.h"
#include "play/StarManager.h"
#include "stage/WorldManager.h"
#include "town/LevelUpManager.h"

namespace {
constexpr float RatioFrame = 15;                       // until it has reached a new score
}

// ----------------------------------------------------------------------------------------------------------- the gauge

void StageModeManager::InitStarGauge() {
    if (!starGauge || !starGaugeSprite || !star1 || !star2 || !star3) {
        return;
    }
    bool shown = !CheckEvent() && scoreStar3 > 0;      // players' own stages have no marks
    starGauge->active(shown);
    if (!shown) {
        return;
    }
    starGaugeSprite->fillAmount(0);
    star1Ratio = float(scoreStar1) / float(scoreStar3);
    star2Ratio = float(scoreStar2) / float(scoreStar3);
    for (auto [star, ratio] : {std::pair(star1, star1Ratio), {star2, star2Ratio}, {star3, star3Ratio}}) {
        Vec3 place = star->localPosition();
        star->localPosition({(ratio - 0.5f) * float(starGaugeSprite->width()), place.y, place.z});
        star->localEulerAngles({0, 0, 0});
    }
}

void StageModeManager::UpdateStarGauge() {
    if (!starGauge || !starGauge->active() || !starGaugeSprite || !starParticle1 || !starParticle2 || !starParticle3) {
        return;
    }
    float target = std::clamp(float(score->currentValue) / float(scoreStar3), 0.0f, 1.0f);
    if (score->currentValue != prevScore) {
        ratioSpeed = (target - dispRatio) / RatioFrame;
        prevScore = score->currentValue;
    }
    if (dispRatio == target) {
        return;
    }
    dispRatio = std::min(target, dispRatio + ratioSpeed);
    SetStarTween(starParticle1, dispRatio, star1Ratio, *star1Sprite, star1Tween);
    SetStarTween(starParticle2, dispRatio, star2Ratio, *star2Sprite, star2Tween);
    SetStarTween(starParticle3, dispRatio, star3Ratio, *star3Sprite, star3Tween);
    starGaugeSprite->fillAmount(dispRatio);
}

void StageModeManager::SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit) {
    if (target && shown >= ratio && !lit) {
        target->active(true);
        mark.spriteName("star_2");
        lit = true;
    }
}

// --------------------------------------------------------------------------------------------- the stars that are kept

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

// ---------------------------------------------------------------------------------------------- their way to the meter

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
