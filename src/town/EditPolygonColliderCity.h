// The ground that a thing takes, in tiles: keeps the Area of its object in that shape, a little smaller, so that neighbours
// don't touch. To mirror it, mirror the object.
#pragma once

#include "engine/Component.h"

class EditPolygonColliderCity : public Component {
public:
    void Set(Vec2 newMagnification);                 // so many tiles along both ways; (0, 0) takes no ground

    Vec2 baseSize{79, 40}, magnification{1, 1}, baseMagnification{0.875f, 0.875f};
    FIELDS(EditPolygonColliderCity, baseSize, magnification, baseMagnification)
};
