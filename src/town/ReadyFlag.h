// A flag over something that is ready. A tap collects it, and so does a finger that slides from one flag to the next: the room
// stands still meanwhile.
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"

class ReadyFlag : public Component {
public:
    static bool Swipes() { return bool(finger); }    // one that came down on a flag is still there

    void OnPress(bool down);
    void OnDragOut() { Collect(); }
    void TouchEventMove() { Collect(); }
    FIELDS(ReadyFlag)
    CALLS(ReadyFlag, OnPress, OnDragOut, TouchEventMove)

private:
    void Collect();
    inline static Finger finger;
};
