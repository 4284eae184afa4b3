// A paw that flies from somebody who talks to the sign of what all are building. It is used again.
#pragma once

#include "engine/Component.h"

class ParadisePadEffect : public Component {
public:
    // Along a bow through places of its parent, in so many seconds.
    void Initialize(float timer, Vec3 start, Vec3 middle, Vec3 finish);
    bool isUse() const { return object().active(); }

    FIELDS(ParadisePadEffect)
    void OnStep() override;

private:
    Vec3 start{0, 0, 0}, middle{0, 0, 0}, finish{0, 0, 0};
    float count = 0, timer = 0;                  // seconds flown, and of the whole way
};
