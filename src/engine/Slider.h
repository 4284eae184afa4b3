// A value between 0 and 1 that a finger can set; without a Collider it is a progress bar.
//
//     "Slider": { "bar": "Fill", "thumb": "Knob", "onChange": "/Settings.SetBGMVolume" }
#pragma once

#include "engine/Component.h"

class Sprite;

class Slider : public Component {
public:
    float value() const { return share; }
    void value(float newValue);             // tells onChange when it is another one, also when code sets it
    void SetQuietly(float newValue);        // tells nobody

    int steps = 0;                          // from 2 on the value is one of k / (steps - 1)
    Link<Sprite> bar;                       // is filled as far
    Link<SceneObject> thumb;                // slides along the width of this object's widget or collider
    CallList onChange;
    static Slider* current();               // the one whose change is being told

    FIELDS(Slider, steps, bar, thumb, onChange, value)
    CALLS(Slider, OnPress, OnDrag)

    void OnPress(bool down);
    void OnDrag(Vec2) { OnPress(true); }
    void OnStart() override { ShowValue(); }

private:
    void ShowValue();
    float share = 0;
};
