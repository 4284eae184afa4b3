/*
 * Flies its object along a curve and hides it on arrival, which also makes isUse false, so it can
 * be started again.
 */
#include "social/ParadisePadEffect.h"

#include "engine/Numbers.h"
#include "engine/Time.h"

COMPONENT(ParadisePadEffect)

void ParadisePadEffect::Initialize(float seconds, Vec3 from, Vec3 through, Vec3 to) {
    timer = seconds;
    start = from;
    middle = through;
    finish = to;
    count = 0;
    object().localPosition(start);
    object().active(true);
}

void ParadisePadEffect::OnStep() {
    count += Time::delta();
    if (count >= timer) {
        object().localPosition(finish);
        object().active(false);
        return;
    }
    const float t = count / timer;
    const Vec3 bend = Lerp(middle, Lerp(middle, finish, t), t);
    // A cubic Bezier curve with both inner points at middle: halfway it is 1/8 start, 3/4 middle,
    // 1/8 finish.
    object().localPosition(Lerp(Lerp(Lerp(start, middle, t), middle, t), bend, t));
}
