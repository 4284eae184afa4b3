// The gauge of the stars, which fills with the score while the stage is played.
#include "play/StageModeManager.h"

#include "engine/Sprite.h"
#include "play/Score.h"

namespace {
constexpr float RatioFrame = 15;                       // until it has reached a new score
}

void StageModeManager::InitStarGauge() {
    if (!starGauge || !starGaugeSprite || !star1 || !star2 || !star3) {
        return;
    }
    // The test for a positive third mark also guards the divisions by it here and in
    // UpdateStarGauge, which runs only while the gauge is active.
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
        // Places each star along a bar centred on 0. With a width of 400 and a ratio of 0.25 the
        // star stands at x = -100.
        star->localPosition({(ratio - 0.5f) * float(starGaugeSprite->width()), place.y, place.z});
        star->localEulerAngles({0, 0, 0});
    }
}

void StageModeManager::UpdateStarGauge() {
    if (!starGauge || !starGauge->active() || !starGaugeSprite || !starParticle1 || !starParticle2 || !starParticle3) {
        return;
    }
    float target = std::clamp(float(score->currentValue) / float(scoreStar3), 0.0f, 1.0f);
    // The step is worked out only when the score changes, from the ratio now shown. Going from 0.2
    // to 0.5 gives 0.02 per call, so 15 calls close the gap.
    if (score->currentValue != prevScore) {
        ratioSpeed = (target - dispRatio) / RatioFrame;
        prevScore = score->currentValue;
    }
    if (dispRatio == target) {
        return;
    }
    // The minimum stops the bar exactly at the target, which the equality test above relies on.
    dispRatio = std::min(target, dispRatio + ratioSpeed);
    SetStarTween(starParticle1, dispRatio, star1Ratio, *star1Sprite, star1Tween);
    SetStarTween(starParticle2, dispRatio, star2Ratio, *star2Sprite, star2Tween);
    SetStarTween(starParticle3, dispRatio, star3Ratio, *star3Sprite, star3Tween);
    starGaugeSprite->fillAmount(dispRatio);
}
