// How a world sprite or particles are drawn beside their own settings. One that says nothing counts as none.
#pragma once

#include "engine/Canvas.h"
#include "engine/Picture.h"

struct Material {
    PictureRef picture;              // of particles
    Color color;
    Blend blend = Blend::Normal;
    int queue = 0;                   // 0: that of the panel above; 10000 is in front of everything

    bool operator==(const Material&) const = default;
    explicit operator bool() const { return *this != Material(); }
    FIELDS(Material, picture, color, blend, queue)
};
