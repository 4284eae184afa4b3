// A place on a grid of whole numbers, and conversions between the small vectors.
#pragma once

#include "engine/Types.h"

#include <string>

namespace Velm {
// Holds a pair of whole numbers that compares by value and starts at (0, 0). The Vector class
// after it converts between such pairs, float vectors and rectangles, dropping whatever the target
// has no room for.
struct Point {
    int x = 0, y = 0;

    [[maybe_unused]] static Point One() { return {1, 1}; }
    [[maybe_unused]] static Point Zero() { return {}; }
    void Set(int newX, int newY) { *this = {newX, newY}; }
    // Both arguments must be of one type: Set(1, 2.5f) is ambiguous and does not compile. (1.7,
    // -1.7) becomes (1, -1).
    void Set(float newX, float newY) { *this = {int(newX), int(newY)}; }      // cut toward zero
    void Set(Vec2 value) { Set(value.x, value.y); }
    [[maybe_unused]] std::string ToString() const { return "(" + std::to_string(x) + ", " + std::to_string(y) + ")"; }
    bool operator==(const Point&) const = default;
};
}

namespace Velmora::Basic {
using Point = Velm::Point;

class Vector {
public:
    [[maybe_unused]] static Vec3 ToVector3(Point p) { return Vec3(float(p.x), float(p.y), 0); }
    // The width travels as z and the height is lost: a Rect of 1, 2, 3, 4 comes back from ToRect
    // as 1, 2, 3, 0.
    [[maybe_unused]] static Vec3 ToVector3(const Rect& r) { return Vec3(r.x, r.y, r.width); }
    [[maybe_unused]] static Vec2 ToVector2(const Rect& r) { return Vec2(r.x, r.y); }
    [[maybe_unused]] static Point ToPoint(Vec2 v) { return {int(v.x), int(v.y)}; }
    [[maybe_unused]] static Rect ToRect(Vec3 v) { return {v.x, v.y, v.z, 0}; }
    [[maybe_unused]] static Rect ToRect(Vec2 v) { return {v.x, v.y, 0, 0}; }
};
}
