/*
 * Fits objects to the visible window at every step, by scale or by place.
 */
#include "engine/Backdrop.h"

#include "engine/Screen.h"

#include <algorithm>

COMPONENT(Backdrop)
COMPONENT(AtEdge)

void Backdrop::OnStep() {
    const Rect window = Screen::visible();
    // A window of 480 x 1120 over 480 x 800 gives 1.4 for both axes.
    const float needed = std::max({1.0f, window.width / covers.x, window.height / covers.y});
    object().localScale({needed, needed, 1});
}

void AtEdge::OnStep() {
    const Rect window = Screen::visible();
    const Vec2 way = side * Vec2(-window.x, -window.y);
    if (way != moved) {
        // Only the difference is added, so repeated steps do not drift.
        object().localPosition(object().localPosition() + Vec3(way - moved, 0));
        moved = way;
    }
}
