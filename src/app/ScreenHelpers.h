// What ties the interface to places in the world, and the other way round.
#pragma once

#include "engine/Component.h"

class Camera;

// Stands where something in the world is seen on the screen, in the screen's units.
class [[maybe_unused]] WorldToScreenObject : public Component {
public:
    Link<SceneObject> target;                    // none: it stays where it is
    Vec3 offset{0, 0, 0};

    void OnLateStep() override;
    FIELDS(WorldToScreenObject, target, offset)
};

// A label that must stay one line, whatever is written on it.
class [[maybe_unused]] LabelEraseNewLine : public Component {
public:
    void OnStep() override;
    FIELDS(LabelEraseNewLine)
};

// Keeps a mark of the interface over something in the world: a pointing hand, what a passenger says.
class [[maybe_unused]] WorldToScreenQuilObject : public Component {
public:
    Link<SceneObject> target;                    // none: it stays where it is
    Vec3 offset{0, 0, 0};

    void OnLateStep() override;
    FIELDS(WorldToScreenQuilObject, target, offset)
};

// A camera that fills the part of the screen between two marks of the interface.
class [[maybe_unused]] UIViewportCustom : public Component {
public:
    Link<SceneObject> topLeft, bottomRight;
    float fullSize = kScreenHeight / 2;          // of the camera, if it filled the whole screen

    void OnLateStep() override;
    FIELDS(UIViewportCustom, topLeft, bottomRight, fullSize)
};
