// Fits a camera's picture into the screen without distorting it: bars stand left and right, or above and below.
// The engine does that already for its 3:5 screen; this is for cameras with proportions of their own.
#pragma once

#include "engine/Camera.h"

namespace Vm {
class [[maybe_unused]] AdjustAspect : public Component {
public:
    Link<Camera> target;                         // else the one on its own object
    float width = 9, height = 16;
    bool always = false;                         // every frame, not only when it is shown

    static void Adjust(Camera& camera, float width = 9, float height = 16);
    // The part of a screen, in fractions of it.
    static Rect Viewport(Vec2 screen, float width, float height);

    void OnEnable() override;
    void OnStep() override;

    FIELDS(AdjustAspect, target, width, height, always)
};
}

namespace Velm {
using AdjustAspect = Vm::AdjustAspect;
}
