/*
 * Moves the sprite's alpha towards full or nothing in unscaled time; with `time` at 0.15, a whole
 * fade takes 0.15 seconds either way.
 */
#include "app/Dim.h"

#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(Dim)

void Dim::OnWake() { full = GetComponent<Sprite>()->alpha(); }
void Dim::OnEnable() { Show(0); }
void Dim::OnStep() {
    const float change = Time::unscaledDelta() / time;
    Show(std::clamp(share + (shield->active() ? change : -change), 0.0f, 1.0f));
}

void Dim::Show(float part) {
    share = part;
    GetComponent<Sprite>()->alpha(full * share);
    GetComponent<Sprite>()->enabled(share > 0);
}
