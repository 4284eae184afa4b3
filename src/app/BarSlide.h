// A bar comes up from the screen's lower edge and goes down again; its object is shown as long as some of it can be seen.
#pragma once

#include "engine/Types.h"

class SceneObject;

class BarSlide {
public:
    static constexpr float kTime = 0.35f;
    // Once a step. `rest` is its place while it is open, `below` how far under it the bar waits. The answer: how much of the
    // way it has come, 0 to 1.
    float Step(SceneObject& bar, bool open, Vec3 rest, float below);

private:
    float come = 0;
};
