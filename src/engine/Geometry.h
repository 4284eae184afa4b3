// Flat shapes: whether they meet, and the way out of each other.
#pragma once

#include "engine/Types.h"

#include <span>

namespace Geometry {
// Strictly inside a convex shape of either winding: a point on an edge is outside.
bool Inside(std::span<const Vec2> convex, Vec2 point);

// Touching counts.
bool SegmentsMeet(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2);
bool RectsMeet(const Rect& a, const Rect& b);

// The shortest way that takes one convex shape out of another; (0, 0) when they share no area. A shape that has
// collapsed to a line or a point shares none with anything.
Vec2 WayOut(std::span<const Vec2> moving, std::span<const Vec2> still);
inline bool Overlap(std::span<const Vec2> a, std::span<const Vec2> b) { return WayOut(a, b) != Vec2(0, 0); }
}
