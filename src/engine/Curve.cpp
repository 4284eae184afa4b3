/*
 * Turns a share of time into a share of the way by fixed formulas, and computes smooth values
 * between keys given by hand. A KeyCurve does its costly part once: the constructor sorts the keys
 * and gives each a slope, and At only searches for the two keys around a time and blends them.
 * Reading one from JSON goes through the same constructor, so keys from a file need no order.
 */
#include "engine/Curve.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float kOvershoot = 1.70158f;

float OutBounce(float t) {
    struct Arc { float until, middle, height; };
    constexpr Arc arcs[] = {{1 / 2.75f, 0, 0}, {2 / 2.75f, 1.5f / 2.75f, 0.75f}, {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f},
                            {2, 2.625f / 2.75f, 0.984375f}};
    const Arc* arc = arcs;
    // The last arc reaches to 2 and Eased passes only t below 1, so the search ends inside the
    // table. Neighbouring arcs meet at height 1: at t = 1 / 2.75 the second is 0.5 / 2.75 from its
    // middle, and 7.5625 times the square of that is 0.25, plus 0.75.
    while (t >= arc->until) {
        arc++;
    }
    t -= arc->middle;
    return 7.5625f * t * t + arc->height;
}
}

float Eased(Curve curve, float t) {
    // Written as a negation so that a NaN ends here too.
    if (!(t > 0)) {
        return 0;
    }
    if (t >= 1) {
        return 1;
    }
    // u is the time left: an Out curve is its In curve run backwards from the end, as t^4 and 1 -
    // u^4.
    float u = 1 - t, s = kOvershoot, r = kOvershoot * 1.525f;
    switch (curve) {
    case Curve::Linear: return t;
    case Curve::OutQuad: return t * (2 - t);
    case Curve::InOutQuad: return t < 0.5f ? 2 * t * t : 1 - 2 * u * u;
    case Curve::InCubic: return t * t * t;
    case Curve::InOutCubic: return t < 0.5f ? 4 * t * t * t : 1 - 4 * u * u * u;
    case Curve::InQuart: return t * t * t * t;
    case Curve::OutQuart: return 1 - u * u * u * u;
    case Curve::OutExpo: return 1 - std::exp2(-10 * t);
    case Curve::InCirc: return 1 - std::sqrt(1 - t * t);
    case Curve::OutCirc: return std::sqrt(1 - u * u);
    case Curve::InBack: return t * t * ((s + 1) * t - s);
    case Curve::OutBack: return 1 - u * u * ((s + 1) * u - s);
    case Curve::InOutBack:
        return t < 0.5f ? 2 * t * t * ((r + 1) * 2 * t - r) : 1 - 2 * u * u * ((r + 1) * 2 * u - r);
    case Curve::OutBounce: return OutBounce(t);
    }
    return t;
}

KeyCurve::KeyCurve(std::vector<Vec2> keys) : points(std::move(keys)) {
    // Stable, so keys of the same time keep their given order and make a jump; At gives the last
    // of them at exactly that time.
    std::stable_sort(points.begin(), points.end(), [](Vec2 a, Vec2 b) { return a.x < b.x; });
    slopes.assign(points.size(), 0);
    // Level at a peak, else between the slopes of both sides and at most three times the flatter one: no overshoot.
    for (std::size_t i = 1; i + 1 < points.size(); i++) {
        auto slope = [&](std::size_t from) {
            Vec2 way = points[from + 1] - points[from];
            return way.x > 0 ? way.y / way.x : 0;
        };
        float before = slope(i - 1), after = slope(i);
        if (before * after > 0) {
            float limit = 3 * std::min(std::abs(before), std::abs(after));
            // With slopes 1 and 10 the mean is 5.5, but the limit of 3 holds it at 3.
            slopes[i] = std::clamp((before + after) / 2, -limit, limit);
        }
    }
    // Two keys make a straight line; with more, the first and last key stay level.
    if (points.size() == 2 && points[1].x > points[0].x) {
        slopes[0] = slopes[1] = (points[1].y - points[0].y) / (points[1].x - points[0].x);
    }
}

float KeyCurve::At(float time) const {
    if (points.empty()) {
        return 0;
    }
    auto next = std::upper_bound(points.begin(), points.end(), time, [](float t, Vec2 key) { return t < key.x; });
    if (next == points.begin()) {
        return points.front().y;
    }
    if (next == points.end()) {
        return points.back().y;
    }
    std::size_t i = next - points.begin() - 1;
    // upper_bound found a key later than time, and the one before it is not later, so width is
    // above 0 even where keys share a time.
    float width = next->x - points[i].x, t = (time - points[i].x) / width, u = 1 - t;
    // A cubic through both keys with their slopes. For the keys (0, 0), (0.5, 1), (1, 0) all
    // slopes are 0, and time 0.25 gives t = 0.5 and the value 0.5.
    return u * u * ((1 + 2 * t) * points[i].y + t * width * slopes[i]) +
           t * t * ((3 - 2 * t) * next->y - u * width * slopes[i + 1]);
}

void ReadValue(const Json& from, KeyCurve& to, Reading& reading) {
    std::vector<Vec2> keys;
    ReadValue(from, keys, reading);
    to = KeyCurve(std::move(keys));
}
Json WriteValue(const KeyCurve& curve) { return WriteValue(curve.keys()); }
