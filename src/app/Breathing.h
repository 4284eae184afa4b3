// Motions without end: something breathes, sways or glows. Features switch the components on and off.
#pragma once

#include "engine/Component.h"

#include <array>

class Sprite;

// Place, size and angle swing round where they were at first. An axis without a speed is left to others.
class BreathMove : public Component {
public:
    float startTime = 0;                         // seconds until it begins
    Vec3 posMoveRadius{0, 0, 0}, posMoveSpeed{0, 0, 0};
    Vec3 sclMoveRadius{0, 0, 0}, sclMoveSpeed{0, 0, 0};
    Vec3 rotMoveRadius{0, 0, 0}, rotMoveSpeed{0, 0, 0};
    float curve = 0;                             // where in its swing it is: -pi to pi

    void OnStart() override;
    void OnStep() override;

    FIELDS(BreathMove, startTime, posMoveRadius, posMoveSpeed, sclMoveRadius, sclMoveSpeed, rotMoveRadius, rotMoveSpeed,
           curve)

private:
    Vec3 Swing(Vec3 now, Vec3 rest, Vec3 radius, Vec3 speed) const;
    Vec3 posDef{0, 0, 0}, sclDef{1, 1, 1}, rotDef{0, 0, 0};
};

// The sprite's colour goes to another one and back.
class BreathMoveColor : public Component {
public:
    Color aimColor;
    Link<Sprite> uiSpriteTarget;
    float speed = 1;                             // times a second
    float animationCurve = 0;                    // the phase: two with the same one pulse together

    void OnStart() override;
    void OnStep() override;

    FIELDS(BreathMoveColor, aimColor, uiSpriteTarget, speed, animationCurve)

private:
    Color defaultColor;
};
