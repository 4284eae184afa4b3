/*
 * Eases a fill bar towards the current score, taken as a share of the third mark, and lights each
 * star once the fill shown has reached its mark. Begin lays out the marks and hides the bar where
 * there are none; Frame relies on that, since it works only while the bar is active.
 */
#include "play/StarGauge.h"

#include "engine/Sprite.h"
#include "play/Score.h"

COMPONENT(StarGauge)

namespace {
constexpr float RatioFrame = 15;                       // until it has reached a new score
}

void StarGauge::Begin() {
    if (!starGauge || !starGaugeSprite || !star1 || !star2 || !star3) {
        return;
    }
    bool shown = !Play::CheckEvent() && play->scoreStar3 > 0;      // players' own stages have no marks
    starGauge->active(shown);
    if (!shown) {
        return;
    }
    starGaugeSprite->fillAmount(0);
    star1Ratio = float(play->scoreStar1) / float(play->scoreStar3);
    star2Ratio = float(play->scoreStar2) / float(play->scoreStar3);
    for (auto [star, ratio] : {std::pair(star1, star1Ratio), {star2, star2Ratio}, {star3, star3Ratio}}) {
        Vec3 place = star->localPosition();
        // Places count from the middle of the bar: with a width of 400, a mark at 0.25 stands at
        // -100 and the third, at 1, stands at 200.
        star->localPosition({(ratio - 0.5f) * float(starGaugeSprite->width()), place.y, place.z});
        star->localEulerAngles({0, 0, 0});
    }
}

void StarGauge::Frame() {
    if (!starGauge || !starGauge->active() || !starGaugeSprite || !starParticle1 || !starParticle2 || !starParticle3) {
        return;
    }
    float target = std::clamp(float(play->score->currentValue) / float(play->scoreStar3), 0.0f, 1.0f);
    if (play->score->currentValue != prevScore) {
        // Set once for each change of score: from 0 to 0.3 the step is 0.02 a frame.
        ratioSpeed = (target - dispRatio) / RatioFrame;
        prevScore = play->score->currentValue;
    }
    if (dispRatio == target) {
        return;
    }
    // The min ends the climb exactly on the target, so the equality test above can stop the work.
    dispRatio = std::min(target, dispRatio + ratioSpeed);
    SetStarTween(starParticle1, dispRatio, star1Ratio, *star1Sprite, star1Tween);
    SetStarTween(starParticle2, dispRatio, star2Ratio, *star2Sprite, star2Tween);
    SetStarTween(starParticle3, dispRatio, star3Ratio, *star3Sprite, star3Tween);
    starGaugeSprite->fillAmount(dispRatio);
}

void StarGauge::SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit) {
    if (target && shown >= ratio && !lit) {
        target->active(true);
        mark.spriteName("star_2");
        lit = true;
    }
}
