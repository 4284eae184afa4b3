// Darkens the screen behind a window, softly. Where one follows another, the screen stays dark.
#pragma once

#include "engine/Component.h"

class Dim : public Component {
public:
    float time = 0.15f;

    FIELDS(Dim, time)

    void OnWake() override;
    void OnEnable() override;
    void OnStep() override;
    void OnDisable() override;

private:
    void Show();
    float full = 0, share = 0;
};
