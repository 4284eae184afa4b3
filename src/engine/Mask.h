// A hole through which the masked world sprites of one effect are seen: those below the mask's parent whose sorting
// order lies in its range, both ends included.
//
//     "Mask": { "points": [[-40, 0], [40, 0], [40, 60], [-40, 60]], "back": 5, "front": 6 }
#pragma once

#include "engine/Component.h"

#include <vector>

class WorldSprite;
struct View;

class Mask : public Component {
public:
    std::vector<Vec2> points;                    // a convex shape in the object's own units
    int back = -32768, front = 32767;

    static const Mask* For(const WorldSprite& sprite);
    void Clip(View& view) const;

    FIELDS(Mask, points, back, front)

    void OnEnable() override;
    void OnDisable() override;
    std::string Fault() const override { return points.size() < 3 ? "a mask needs three points or more" : ""; }
};
