// The empty floor: two taps on it call a cat there. It also closes the sign over the thing that was touched last.
#pragma once

#include "engine/Component.h"

class CageManager;

class EmptyCollision : public Component {
public:
    void TouchEventDown();
    void TouchEventUp();

    Link<CageManager> cageManager;

    FIELDS(EmptyCollision, cageManager)
    CALLS(EmptyCollision, TouchEventDown, TouchEventUp)

    void OnStep() override;

private:
    static constexpr float DoubleTouchForgiveTime = 0.5f;
    bool isTouch = false;                // the finger began here
    bool touchFlag = false;              // a first tap waits for its second
    float noneTouchTime = 0;             // since then
};
