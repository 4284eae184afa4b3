// A tap on the room's ground, or on what lies there. A finger that moves on drags the camera, and taps nothing.
#pragma once

#include "engine/Component.h"

class FloorTap : public Component {
public:
    CallList onTap;
    bool choice = false;             // a place to choose: the others answer nothing while something is placed or chosen
    bool playSound = false;

    void OnClick();
    void OnDrag(Vec2) {}             // who answers drags isn't clicked by them

    FIELDS(FloorTap, onTap, choice, playSound)
    CALLS(FloorTap, OnClick, OnDrag)
};
