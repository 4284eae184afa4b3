/*
 * Finds the shown areas that overlap, in two stages: Near picks candidates by layer and by circles
 * around the objects, then Geometry compares the corners. Areas share one list, which they enter
 * when shown and leave when hidden. Overlapping, Meets and WayOut work out their answer when
 * asked, while OnStep keeps its result in inside and tells what has changed since the last step.
 */
#include "engine/Area.h"

#include "engine/Geometry.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>

COMPONENT(Area, stepOrder = -500)       // others see the contacts of this step

namespace {
std::vector<Area*> shownAreas;
}

void Area::OnEnable() { shownAreas.push_back(this); }
void Area::OnDisable() {
    std::erase(shownAreas, this);
    // inside is emptied before the calls, so a later showing begins with no contacts and tells
    // them anew.
    for (const auto& other : std::exchange(inside, {})) {
        if (other) {
            Send(object(), "AreaLeft", Sent{other.get()});
        }
    }
}

std::vector<Vec2> Area::Corners() const {
    Vec2 half = size / 2.0f;
    std::vector<Vec2> corners = points;
    // Points replace the box entirely. The box corners go round in order: a size of 60 x 40 gives
    // (-30, -20), (30, -20), (30, 20), (-30, 20).
    if (corners.empty()) {
        Vec2 across(half.x, -half.y);
        corners = {center - half, center + across, center + half, center - across};
    }
    for (Vec2& corner : corners) {
        corner = object().TransformPoint({corner, 0});
    }
    return corners;
}

// An upper bound, cheaper than the true distance: a box of 60 x 40 at scale 1 gives 30 + 20 = 50,
// though its corners are about 36 away. Too much costs a needless comparison; too little would
// lose contacts.
float Area::Reach() const {
    Vec2 most = points.empty() ? glm::abs(center) + size / 2.0f : Vec2(0, 0);
    for (Vec2 point : points) {
        most = glm::max(most, glm::abs(point));
    }
    const Placement& world = object().world();
    return most.x * glm::length(world.x) + most.y * glm::length(world.y);
}

// Those that may touch it after it has moved so far. A full home asks this for forty cats among hundreds of things.
template <class List> std::vector<Area*> Area::Near(const List& layers, Vec2 moved) const {
    std::vector<Area*> near;
    const Vec2 place = Vec2(object().position()) + moved;
    const float reach = Reach();
    for (Area* other : shownAreas) {
        if (std::find(std::begin(layers), std::end(layers), other->object().layer) != std::end(layers) &&
            glm::length(Vec2(other->object().position()) - place) <= reach + other->Reach() &&
            !other->object().IsBelow(object()) && !object().IsBelow(other->object())) {
            near.push_back(other);
        }
    }
    return near;
}

std::vector<Link<Area>> Area::Overlapping(Layers layers) const {
    std::vector<Link<Area>> found;
    auto corners = Corners();
    for (Area* other : Near(layers)) {
        if (Geometry::Overlap(corners, other->Corners())) {
            found.emplace_back(other);
        }
    }
    return found;
}

bool Area::Meets(Layers layers, Vec2 place, float share) const {
    const Vec2 here(object().position());
    auto corners = Corners();
    for (Vec2& corner : corners) {
        // With a share of 0.5, a corner 30 to the right of the object comes to lie 15 to the right
        // of the new place.
        corner = place + (corner - here) * share;
    }
    auto near = Near(layers, place - here);
    return std::any_of(near.begin(), near.end(), [&](const Area* other) { return Geometry::Overlap(corners, other->Corners()); });
}

Vec2 Area::WayOut(Layers layers) const {
    auto corners = Corners();
    Vec2 way{0, 0};
    for (int tries = 0; tries < 4; tries++) {           // the way out of one may lead into another
        // Each push moves the corners at once, so the next area is compared with the new place,
        // and Near searches there in the next round. A round without a push ends the search; after
        // four the way so far is returned.
        Vec2 before = way;
        for (Area* other : Near(layers, way)) {
            Vec2 out = Geometry::WayOut(corners, other->Corners());
            for (Vec2& corner : corners) {
                corner += out;
            }
            way += out;
        }
        if (way == before) {
            break;
        }
    }
    return way;
}

void Area::OnStep() {
    if (notices.empty()) {
        return;
    }
    auto corners = Corners();
    std::vector<Link<Area>> now;
    for (Area* other : Near(notices)) {
        if (Geometry::Overlap(corners, other->Corners())) {
            now.emplace_back(other);
        }
    }
    // With A and B inside before and B and C now, A is told as left, then C as entered, and B not
    // at all. The calls go through local lists, so a receiver that hides this area does not
    // disturb the loops.
    auto before = std::exchange(inside, now);
    auto tell = [&](const auto& these, const auto& others, const char* method) {
        for (const auto& area : these) {
            if (area && std::find(others.begin(), others.end(), area) == others.end()) {
                Send(object(), method, Sent{area.get()});
            }
        }
    };
    tell(before, now, "AreaLeft");
    tell(now, before, "AreaEntered");
}
