// What has a colour that tweens and animators change: widgets and world sprites; of a panel only the alpha counts.
#pragma once

#include "engine/Types.h"

class Tinted {
public:
    virtual ~Tinted() = default;
    virtual Color color() const = 0;
    virtual void color(Color value) = 0;
};
