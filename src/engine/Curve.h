// How a movement gets from its start to its end: as named curves, and as keys over time that a scene draws by hand.
#pragma once

#include "engine/Reflect.h"

#include <vector>

ENUM(Curve, Linear, OutQuad, InOutQuad, InCubic, InOutCubic, InQuart, OutQuart, OutExpo, InCirc, OutCirc, InBack,
     OutBack, InOutBack, OutBounce)

// The share of the way at the share `t` of the time, which is held in 0 to 1. The Back curves leave 0 to 1 on the way.
float Eased(Curve curve, float t);

template <class T> T Eased(Curve curve, T start, T end, float t) { return start + (end - start) * Eased(curve, t); }

// A value over time through given keys, smooth, never beyond its neighbours; before the first and after the last key
// it stays. In a scene file: [[0, 0], [0.5, 1], [1, 0]].
class KeyCurve {
public:
    KeyCurve() = default;
    explicit KeyCurve(std::vector<Vec2> keys);
    float At(float time) const;                // 0 without keys
    const std::vector<Vec2>& keys() const { return points; }
    float duration() const { return points.empty() ? 0 : points.back().x; }

private:
    std::vector<Vec2> points;                  // by time
    std::vector<float> slopes;
};
void ReadValue(const Json& from, KeyCurve& to, Reading& reading);
Json WriteValue(const KeyCurve& curve);
