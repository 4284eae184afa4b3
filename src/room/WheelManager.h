// The running wheel. It gathers speed while somebody is in it, and runs on for a while; who gets into one that is still fast
// falls out again.
#pragma once

#include "room/PlayThing.h"

class WheelManager : public PlayThing {
public:
    FIELDS(WheelManager)

    void OnStep() override;

protected:
    void Begin(CatManager& cat) override;

private:
    float rotationPower = 0;
};
