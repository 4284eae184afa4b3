/*
 * Moves `place` between 0 and 1 in each late step and hands the eased value to Show, which the
 * subclasses turn into a position, a scale or an alpha. Being enabled is what makes it run: Play
 * and Restart switch it on, and a single run switches it off at its end.
 */
#include "engine/TweenComponents.h"

#include "engine/Time.h"
#include "engine/Tinted.h"

#include <algorithm>
#include <cmath>

// Before all other late steps: these see where everything stands in this frame.
COMPONENT(Tweener, stepOrder = -1000)
COMPONENT(TweenPosition, stepOrder = -1000)
COMPONENT(TweenScale, stepOrder = -1000)
COMPONENT(TweenAlpha, stepOrder = -1000)

void Tweener::OnEnable() {
    waited = 0;
    if (!asked && place == (direction > 0 ? 1 : 0)) {        // it has finished: once more from the beginning
        place = 1 - place;
    }
    asked = false;
}

void Tweener::Play(float newDirection) {
    direction = newDirection;
    asked = !activeAndEnabled();                             // from where it stands, also at its end
    enabled(true);
}
void Tweener::PlayForward() { Play(1); }
void Tweener::PlayReverse() { Play(-1); }
void Tweener::ResetToBeginning() {
    place = direction > 0 ? 0 : 1;
    waited = 0;
    Show(Eased(curve, place));
}
void Tweener::Restart() {
    direction = 1;
    ResetToBeginning();
    enabled(true);
}

void Tweener::OnLateStep() {
    if (waited < delay - Time::kSameMoment) {
        waited += Time::delta();
        return;
    }
    place = duration > 0 ? place + direction * Time::delta() / duration : direction > 0 ? 1 : 0;
    // The tolerance as a share of the way: 0.00002 for half a second.
    float close = duration > 0 ? float(Time::kSameMoment) / duration : 0;
    bool ended = direction > 0 ? place >= 1 - close : place <= close;
    if (ended && loop == Loop::Again && duration > 0) {
        // Keeps what went past the end, so rounds don't grow longer: 1.02 goes on at 0.02.
        place -= direction;
    } else if (ended && loop == Loop::ToAndFro) {
        // Mirrors what went past the end: 1.03 becomes 0.97 on the way back.
        place = std::clamp(direction > 0 ? 2 - place : -place, 0.0f, 1.0f);
        direction = -direction;
    }
    place = std::clamp(place, 0.0f, 1.0f);
    if (ended && loop == Loop::Once) {
        place = direction > 0 ? 1 : 0;
    }
    Show(Eased(curve, place));
    if (ended && loop == Loop::Once) {
        // Switched off before the call, so that a Play from within onFinish isn't undone.
        enabled(false);
        onFinish.Run();
    }
}

void TweenPosition::Show(float share) { object().localPosition(from + (to - from) * share); }
void TweenScale::Show(float share) { object().localScale(from + (to - from) * share); }
void TweenAlpha::Show(float share) {
    if (auto target = GetComponent<Tinted>()) {
        target->color(target->color().WithAlpha(from + (to - from) * share));
    }
}
