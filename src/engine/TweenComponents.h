// Movements that a scene sets up; switching one on starts it:
//
//     "TweenScale": { "from": 0.5, "to": 1, "duration": 0.3, "curve": "OutBack", "onFinish": "/Menu.Opened" }
//
// One that has finished switches itself off. Movements by code are in Tween.h.
#pragma once

#include "engine/Component.h"
#include "engine/Curve.h"

class Tweener : public Component {
public:
    MEMBER_ENUM(Loop, Once, Again, ToAndFro)

    void PlayForward();             // from where it stands
    void PlayReverse();
    void ResetToBeginning();        // of the direction that it plays in; shows it at once
    void Restart();                 // from the beginning, forward

    float duration = 1, delay = 0;  // 0 seconds: it ends at the next step
    Curve curve = Curve::Linear;
    Loop loop = Loop::Once;
    CallList onFinish;
    float progress() const { return place; }       // 0 at `from`, 1 at `to`
    void progress(float value) { place = value; }  // shown from the next step on

    FIELDS(Tweener, duration, delay, curve, loop, onFinish, progress)
    CALLS(Tweener, PlayForward, PlayReverse, ResetToBeginning, Restart)

    void OnEnable() override;
    void OnLateStep() override;

protected:
    virtual void Show(float share) = 0;

private:
    void Play(float newDirection);
    float place = 0, direction = 1, waited = 0;
    bool asked = false;             // Play came while it was off
};

class TweenPosition : public Tweener {      // the local place
public:
    Vec3 from{0, 0, 0}, to{0, 0, 0};
    FIELDS(TweenPosition, from, to)

private:
    void Show(float share) override;
};

class TweenScale : public Tweener {
public:
    Vec3 from{1, 1, 1}, to{1, 1, 1};
    FIELDS(TweenScale, from, to)

private:
    void Show(float share) override;
};

class TweenAlpha : public Tweener {         // also of a panel with everything on it
public:
    float from = 1, to = 1;
    FIELDS(TweenAlpha, from, to)

private:
    void Show(float share) override;
};
