// Darkens the screen behind a window as long as the window's shield is shown; it comes and goes softly.
#pragma once

#include "engine/Component.h"

class Dim : public Component {
public:
    Link<SceneObject> shield;
    float time = 0.15f;

    FIELDS(Dim, shield, time)

    void OnWake() override;
    void OnEnable() override;
    void OnStep() override;

private:
    void Show(float part);
    float full = 0, share = 0;
};
