#include "engine/Geometry.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float Area(std::span<const Vec2> shape) {
    float twice = 0;
    for (std::size_t i = 0; i < shape.size(); i++) {
        twice += Cross(shape[i] - shape[0], shape[(i + 1) % shape.size()] - shape[0]);
    }
    return std::abs(twice) / 2;
}
}

bool Geometry::Inside(std::span<const Vec2> convex, Vec2 point) {
    int side = 0;
    for (std::size_t i = 0; i < convex.size(); i++) {
        Vec2 from = convex[i], to = convex[(i + 1) % convex.size()];
        float cross = Cross(to - from, point - from);
        int now = cross > 0 ? 1 : cross < 0 ? -1 : 0;
        if (now == 0 || now == -side) {
            return false;
        }
        side = now;
    }
    return side != 0;
}

bool Geometry::SegmentsMeet(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2) {
    auto apart = [](Vec2 from, Vec2 to, Vec2 one, Vec2 other) {
        return Cross(to - from, one - from) * Cross(to - from, other - from) > 0;
    };
    auto beside = [](float a, float b, float c, float d) {
        return std::max(a, b) < std::min(c, d) || std::max(c, d) < std::min(a, b);
    };
    return !apart(a1, a2, b1, b2) && !apart(b1, b2, a1, a2) && !beside(a1.x, a2.x, b1.x, b2.x) &&
           !beside(a1.y, a2.y, b1.y, b2.y);
}

bool Geometry::RectsMeet(const Rect& a, const Rect& b) {
    return a.x <= b.x + b.width && b.x <= a.x + a.width && a.y <= b.y + b.height && b.y <= a.y + a.height;
}

Vec2 Geometry::WayOut(std::span<const Vec2> moving, std::span<const Vec2> still) {
    if (Area(moving) <= 0 || Area(still) <= 0) {
        return {0, 0};
    }
    float shortest = std::numeric_limits<float>::max();
    Vec2 way{0, 0};
    for (auto shape : {moving, still}) {
        for (std::size_t i = 0; i < shape.size(); i++) {
            Vec2 edge = shape[(i + 1) % shape.size()] - shape[i];
            float length = std::sqrt(Dot(edge, edge));
            if (length == 0) {
                continue;
            }
            Vec2 axis = Vec2(-edge.y, edge.x) / length;
            auto range = [axis](std::span<const Vec2> points) {
                auto [least, most] = std::minmax_element(points.begin(), points.end(), [axis](Vec2 a, Vec2 b) {
                    return Dot(a, axis) < Dot(b, axis);
                });
                return std::pair(Dot(*least, axis), Dot(*most, axis));
            };
            auto [from, to] = range(moving);
            auto [stillFrom, stillTo] = range(still);
            float forward = stillTo - from, back = to - stillFrom;
            if (forward <= 0 || back <= 0) {
                return {0, 0};
            }
            if (std::min(forward, back) < shortest) {
                shortest = std::min(forward, back);
                way = forward < back ? axis * forward : axis * -back;
            }
        }
    }
    return way;
}
