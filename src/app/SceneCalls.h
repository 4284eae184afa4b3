// Methods for the lists of calls in scene files, where a button, an animation or a tween has nobody else to call.
#pragma once

#include "engine/Component.h"

class Tweener;

class [[maybe_unused]] QuilEvent : public Component {
public:
    void ActiveSwitch() { object().active(!object().active()); }
    void ActiveTrue() { object().active(true); }
    void ActiveFalse() { object().active(false); }
    void TweenPlayForward();
    void TweenPlayReverse();

    Link<Tweener> tweener;
    FIELDS(QuilEvent, tweener)
    CALLS(QuilEvent, ActiveSwitch, ActiveTrue, ActiveFalse, TweenPlayForward, TweenPlayReverse)
};

// An event of an animation runs a whole list.
class [[maybe_unused]] AnimationEvent : public Component {
public:
    void Event() { sendObjects.Run(); }

    CallList sendObjects;
    FIELDS(AnimationEvent, sendObjects)
    CALLS(AnimationEvent, Event)
};
