/*
 * Moves the share come at constant speed, so reversing halfway continues from there; at 0.25 with
 * below 100 the bar stands 75 under rest.
 */
#include "app/BarSlide.h"

#include "engine/SceneObject.h"
#include "engine/Time.h"

#include <algorithm>

float BarSlide::Step(SceneObject& bar, bool open, Vec3 rest, float below) {
    come = std::clamp(come + (open ? 1 : -1) * Time::delta() / kTime, 0.0f, 1.0f);
    bar.active(come > 0);
    bar.localPosition(rest - Vec3(0, below * (1 - come), 0));
    return come;
}
