// A flat shape that meets others: the footprint of a placed item, the ground that an animal takes, the reach of a cat.
// It stands on the x and y of the world, mirrored and scaled with its object. Objects are told apart by their layer.
//
//     "Area": { "size": [60, 40], "notices": [14] }        calls AreaEntered and AreaLeft by name on its own object,
//                                                          each with the other Area
#pragma once

#include "engine/Component.h"

#include <initializer_list>
#include <vector>

class Area : public Component {
public:
    using Layers = std::initializer_list<int>;

    // ---- asked at any time, about shown areas in the layers; none of the same item: above or below this object
    std::vector<Link<Area>> Overlapping(Layers layers) const;
    // Whether it would overlap any if its object stood at that place of the world, and it were only such a share as large.
    bool Meets(Layers layers, Vec2 place, float share = 1) const;
    // The way in the world that takes this area out of all those that it overlaps.
    Vec2 WayOut(Layers layers) const;

    Vec2 center{0, 0}, size{0, 0};      // a box
    std::vector<Vec2> points;           // or any convex shape
    std::vector<int> notices;           // layers whose coming and going it tells, once each

    std::vector<Vec2> Corners() const;  // in the world

    FIELDS(Area, center, size, points, notices)

    void OnEnable() override;
    void OnStep() override;
    void OnDisable() override;

private:
    template <class List> std::vector<Area*> Near(const List& layers, Vec2 moved = {0, 0}) const;
    float Reach() const;                // nothing of it lies further from its object's place, in the world
    std::vector<Link<Area>> inside;     // those that came and have not gone
};
