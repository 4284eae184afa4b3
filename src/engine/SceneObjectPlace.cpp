// The transform of a SceneObject.
#include "engine/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float kDegree = 3.14159265358979f / 180;

// The axes after a turn about z, then x, then y.
Placement Turned(Vec3 angles) {
    float sz = std::sin(angles.z * kDegree), cz = std::cos(angles.z * kDegree);
    if (angles.x == 0 && angles.y == 0) {
        return {{cz, sz, 0}, {-sz, cz, 0}, {0, 0, 1}, {0, 0, 0}};
    }
    float sx = std::sin(angles.x * kDegree), cx = std::cos(angles.x * kDegree);
    float sy = std::sin(angles.y * kDegree), cy = std::cos(angles.y * kDegree);
    auto aboutY = [&](Vec3 v) { return Vec3(cy * v.x + sy * v.z, v.y, -sy * v.x + cy * v.z); };
    return {aboutY({cz, cx * sz, sx * sz}), aboutY({-sz, cx * cz, sx * cz}), aboutY({0, -sx, cx}), {0, 0, 0}};
}

Vec3 AnglesOf(const Placement& axes) {
    float x = std::asin(std::clamp(-axes.z.y, -1.0f, 1.0f));
    if (std::abs(axes.z.y) > 0.99999f) {          // looking straight up or down: y and z turn the same way
        return Vec3(x, 0, std::atan2(-axes.y.x, axes.x.x)) / kDegree;
    }
    return Vec3(x, std::atan2(axes.z.x, axes.z.z), std::atan2(axes.x.y, axes.y.y)) / kDegree;
}

Vec3 InFullCircle(Vec3 angles) {
    for (int axis = 0; axis < 3; axis++) {
        float angle = std::fmod(angles[axis], 360.0f);
        angles[axis] = angle < 0 ? angle + 360 : angle;
    }
    return angles;
}

float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// The axes of an object in the world, without scales.
Placement WorldAxes(const SceneObject* object) {
    if (!object) {
        return {};
    }
    Placement own = Turned(object->writtenEulerAngles());
    if (!object->parent()) {
        return own;
    }
    Placement outer = WorldAxes(object->parent());
    return {outer.At(own.x), outer.At(own.y), outer.At(own.z), {0, 0, 0}};
}
}

void SceneObject::Moved() {
    if (placeKnown) {          // a known place has only known places above it, so this stops early
        placeKnown = false;
        for (SceneObject* child : below) {
            child->Moved();
        }
    }
}

const Placement& SceneObject::FindPlace() const {
    static const Placement nowhere;
    const Placement& outer = above ? above->world() : nowhere;
    float oldZ = worldPlace.origin.z;
    if (turn == Vec3(0)) {                       // most objects, and many of them move in every step
        worldPlace = {outer.x * size.x, outer.y * size.y, outer.z * size.z, outer.At(place)};
    } else {
        Placement own = Turned(turn);
        auto turned = [&outer](Vec3 way) { return outer.x * way.x + outer.y * way.y + outer.z * way.z; };
        worldPlace = {turned(own.x * size.x), turned(own.y * size.y), turned(own.z * size.z), outer.At(place)};
    }
    zMoved |= worldPlace.origin.z != oldZ;
    placeKnown = true;
    return worldPlace;
}

void SceneObject::localPosition(Vec3 value) {
    if (place != value) {
        zMoved |= place.z != value.z;
        place = value;
        if (placeKnown && below.empty()) {       // most that moves has nothing below it, and keeps its axes
            float oldZ = worldPlace.origin.z;
            worldPlace.origin = above ? above->world().At(place) : place;
            zMoved |= worldPlace.origin.z != oldZ;
        } else {
            Moved();
        }
    }
}
void SceneObject::localScale(Vec3 value) {
    if (size != value) {
        size = value;
        Moved();
    }
}
Vec3 SceneObject::localEulerAngles() const { return InFullCircle(turn); }
void SceneObject::localEulerAngles(Vec3 value) {
    if (turn != value) {
        turn = value;
        Moved();
    }
}
void SceneObject::position(Vec3 value) { localPosition(above ? above->InverseTransformPoint(value) : value); }

Vec3 SceneObject::eulerAngles() const {
    return InFullCircle(above ? AnglesOf(WorldAxes(this)) : turn);
}
void SceneObject::eulerAngles(Vec3 value) {
    if (!above) {
        localEulerAngles(value);
        return;
    }
    Placement wanted = Turned(value), outer = WorldAxes(above);
    auto inner = [&](Vec3 v) { return Vec3(Dot(v, outer.x), Dot(v, outer.y), Dot(v, outer.z)); };
    localEulerAngles(AnglesOf({inner(wanted.x), inner(wanted.y), inner(wanted.z), {0, 0, 0}}));
}

Vec3 SceneObject::worldScale() const { return above ? above->worldScale() * size : size; }

// Step by step through the parents, so that an axis of scale 0 loses only itself.
Vec3 SceneObject::InverseTransformPoint(Vec3 worldPoint) const {
    Vec3 point = (above ? above->InverseTransformPoint(worldPoint) : worldPoint) - place;
    Placement axes = Turned(turn);
    Vec3 inner(Dot(point, axes.x), Dot(point, axes.y), Dot(point, axes.z));
    for (int axis = 0; axis < 3; axis++) {
        inner[axis] = size[axis] != 0 ? inner[axis] / size[axis] : 0;
    }
    return inner;
}
