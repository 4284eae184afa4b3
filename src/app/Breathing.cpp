/*
 * Both components note the resting values in OnStart and compute each step from these, not from
 * the last result, so no drift builds up. BreathMove adds sines of one shared phase;
 * BreathMoveColor blends two colours by a cosine.
 */
#include "app/Breathing.h"

#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

#include <cmath>
#include <numbers>

COMPONENT(BreathMove)
COMPONENT(BreathMoveColor)

namespace {
constexpr float kPi = std::numbers::pi_v<float>;
}

void BreathMove::OnStart() {
    posDef = object().localPosition();
    sclDef = object().localScale();
    rotDef = object().writtenEulerAngles();
}

void BreathMove::OnStep() {
    if (startTime > 0) {
        startTime -= Time::delta();
        return;
    }
    // One round takes about 6.28 seconds. At a whole-number speed the sine is 0 at both ends, so
    // the jump back to -pi does not show.
    curve = curve < kPi ? curve + Time::delta() : -kPi;
    object().localPosition(Swing(object().localPosition(), posDef, posMoveRadius, posMoveSpeed));
    object().localScale(Swing(object().localScale(), sclDef, sclMoveRadius, sclMoveSpeed));
    object().localEulerAngles(Swing(object().writtenEulerAngles(), rotDef, rotMoveRadius, rotMoveSpeed));
}

Vec3 BreathMove::Swing(Vec3 now, Vec3 rest, Vec3 radius, Vec3 speed) const {
    for (int axis = 0; axis < 3; axis++) {
        if (speed[axis] != 0) {
            now[axis] = rest[axis] + radius[axis] * std::sin(curve * speed[axis]);
        }
    }
    return now;
}

void BreathMoveColor::OnStart() {
    if (uiSpriteTarget) {
        defaultColor = uiSpriteTarget->color();
    }
}

void BreathMoveColor::OnStep() {
    // Wraps after 50 whole swings, which leaves the cosine unchanged and keeps the phase small.
    animationCurve = std::fmod(animationCurve + speed * 2 * kPi * Time::delta(), 100 * kPi);
    if (uiSpriteTarget) {
        uiSpriteTarget->color(Lerp(aimColor, defaultColor, 0.5f + 0.5f * std::cos(animationCurve)));
    }
}
