// A tap on a piece of the room's ground. A finger that moves on drags the camera, and taps nothing.
#pragma once

#include "engine/Component.h"

class FloorTap : public Component {
public:
    CallList onTap;

    void OnClick() { onTap.Run(); }
    void OnDrag(Vec2) {}             // who answers drags isn't clicked by them

    FIELDS(FloorTap, onTap)
    CALLS(FloorTap, OnClick, OnDrag)
};
