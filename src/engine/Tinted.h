// What tweens and animators change on a component that draws: widgets, world sprites, panels.
#pragma once

#include "engine/Types.h"

#include <string>

class Tinted {                      // of a panel only the alpha counts, for everything on it
public:
    virtual ~Tinted() = default;
    virtual Color color() const = 0;
    virtual void color(Color value) = 0;
};

class Pictured {                    // shows one picture of an atlas, by its name
public:
    virtual ~Pictured() = default;
    virtual const std::string& spriteName() const = 0;
    virtual void spriteName(const std::string& name) = 0;
};
