/*
 * Counts down the time left on a stage and shows it as a bar, a number and a colour. OnStep does
 * all the work in order: it takes time off, limits it, then updates the warning and the display
 * from the result. AddTime only changes the values, which the next step limits and shows.
 */
#include "play/TimeGauge.h"

#include "app/SoundManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "play/StageModeManager.h"

#include <cmath>

COMPONENT(TimeGauge)

namespace {
constexpr float TimeGaugeSpeed = 1 / 30.0f;            // of the bar, in a frame
constexpr float kHurry = 5, kLast = 10;                // seconds before the end: one hears it; one sees it
constexpr float kBeat = 0.1f;

struct Look {
    const char* plate;
    Color edge;                                        // of its letters
};
constexpr Look kSky{"plate_sky", {0.18f, 0.44f, 0.61f}}, kSun{"plate_sun", {0.64f, 0.42f, 0.07f}}, kRed{"plate_coral", {0.69f, 0.27f, 0.23f}};

void Wear(TimeGauge& clock, const Look& look) {
    clock.GetComponent<Sprite>()->spriteName(look.plate);
    for (const auto& label : clock.object().GetComponentsBelow<Label>(true)) {
        // The label for added time keeps its own edge colour.
        if (label != clock.addTimeLabel) {
            label->edgeColor = look.edge;
        }
    }
}
const Look& Calm() { return StageModeManager::Rules().rival ? kSun : kSky; }
}

void TimeGauge::Init() {
    restTime = maxTime;
    Wear(*this, Calm());
}

void TimeGauge::OnStep() {
    const float before = restTime;
    if (!stop && stageModeManager && !stageModeManager->TimeGaugeStop()) {
        restTime -= speed * Time::delta();
    }
    // Added time beyond maxTime is cut here. The inner max keeps the upper bound from falling
    // below the lower, which std::clamp requires.
    restTime = std::clamp(restTime, 0.0f, std::max(maxTime, 0.0f));
    // Sounds on the step that crosses the line, and again if added time lifts it above 5 and it
    // runs down once more.
    if (before > kHurry && restTime <= kHurry) {
        SoundManager::PlaySE("TimeCountDown", true);
    }
    ShowHurry();
    addTimeLabelAlpha = std::max(addTimeLabelAlpha - labelFadeSpeed * Time::delta(), 0.0f);
    addTime = addTimeLabelAlpha > 0 ? addTime : 0;
    if (addTimeLabel) {
        addTimeLabel->alpha(addTimeLabelAlpha);
        addTimeLabel->text(addTime > 0 ? "+" + std::to_string(int(addTime)) : "");
    }
    if (timeGaugeSprite) {
        float shown = timeGaugeSprite->fillAmount(), target = maxTime > 0 ? restTime / maxTime : 0;
        // The bar moves by at most 1/30 a step, so a large gain or loss slides in.
        timeGaugeSprite->fillAmount(std::clamp(target, shown - TimeGaugeSpeed, shown + TimeGaugeSpeed));
    }
    if (restTimeLabel) {
        // Rounded up, so 0.2 still reads 1 and 0 appears only when time is up.
        restTimeLabel->text(std::to_string(int(std::ceil(restTime))));
    }
}

void TimeGauge::ShowHurry() {
    const bool last = restTime > 0 && restTime <= kLast && maxTime > kLast;
    // The exchange repaints only when the state changes.
    if (std::exchange(hurries, last) != last) {
        Wear(*this, last ? kRed : Calm());
    }
    // At 4.9 the beat is 0.729 and the scale about 1.07; it shrinks to 1 at 4.0, then jumps up
    // again.
    const float beat = std::pow(restTime - std::floor(restTime), 3.0f);        // once a second
    object().localScale(Vec3(last ? 1 + kBeat * beat : 1));
}

void TimeGauge::AddTime(float time, bool continueFlag) {
    if (time >= 1 && (addTimeFlag || continueFlag)) {
        addTime = time;
        restTime += time;
        addTimeLabelAlpha = 1;
    }
}
