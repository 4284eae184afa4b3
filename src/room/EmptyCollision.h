// The empty floor: two taps on it call a cat there.
#pragma once

#include "engine/Component.h"

class CageManager;

class EmptyCollision : public Component {
public:
    void TouchEventDown();

    Link<CageManager> cageManager;

    FIELDS(EmptyCollision, cageManager)
    CALLS(EmptyCollision, TouchEventDown)

    void OnStep() override;

private:
    static constexpr float DoubleTouchForgiveTime = 0.5f;
    bool touchFlag = false;              // a first tap waits for its second
    float noneTouchTime = 0;             // since then
};
