// Do something when a key of the phone goes down, once a second at most.
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"

namespace Velm::Android {
class AndroidButton : public Component {
public:
    static constexpr float Span = 1;

    Key keyCode = Key::Menu;
    virtual void Execute() = 0;
    [[maybe_unused]] void ForceExecute() { execute = true; }    // as if the key had been pressed

    void OnLateStep() override;
    void OnResume() override { span = 0; }

private:
    float span = 0;                              // until the next press counts
    bool execute = false;
};

// The player goes back: Android's key, or Escape.
class AndroidBackButton : public AndroidButton {
public:
    AndroidBackButton() { keyCode = Key::Back; }
};
}
