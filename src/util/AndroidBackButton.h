// Does something when the player goes back: Android's key, or Escape. Once a second at most.
#pragma once

#include "engine/Component.h"

namespace Velm::Android {
class AndroidBackButton : public Component {
public:
    static constexpr float Span = 1;

    virtual void Execute() = 0;

    void OnLateStep() override;
    void OnResume() override { span = 0; }

private:
    float span = 0;                              // until the next press counts
};
}
