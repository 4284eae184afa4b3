#include "app/Spotlight.h"

#include "engine/Canvas.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Screen.h"
#include "engine/Time.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

COMPONENT(Spotlight)

namespace {
constexpr Color kVeil{0.29f, 0.204f, 0.149f, 1}, kGold{1, 0.85f, 0.45f, 1};
constexpr float kFar = 1200;                             // beyond the edges of any window

Rect Everywhere() { return {-Screen::kWidest / 2, -Screen::kTallest / 2, Screen::kWidest, Screen::kTallest}; }
}

void Spotlight::Light(const std::optional<Rect>& lit) {
    if (lit && (!goal || open <= 0)) {
        hole = *lit;
    }
    goal = lit;
}

void Spotlight::OnStep() {
    constexpr float time = 0.2f;
    const float share = std::min(Time::delta() / time, 1.0f);
    darkNow += std::clamp(dark - darkNow, -share, share);
    open = std::clamp(open + (goal ? share : -share), 0.0f, 1.0f);
    if (goal) {
        const float way = std::min(share * 2, 1.0f);
        hole = {Lerp(hole.x, goal->x, way), Lerp(hole.y, goal->y, way), Lerp(hole.width, goal->width, way), Lerp(hole.height, goal->height, way)};
    }
}

// Rings round the hole, each from one colour to the next, out to beyond the screen.
void Spotlight::Draw(View& view) {
    constexpr int steps = 8;                             // of a corner
    constexpr float rim = 7, glow = 44, shine = 0.8f;
    if (darkNow <= 0) {
        return;
    }
    const View::Axes axes = view.On(object().world());
    const float corner = std::min({round, hole.width / 2, hole.height / 2});
    struct Point {
        Vec2 at, out;                                    // on the hole's edge, and away from it
    };
    std::array<Point, 4 * (steps + 1)> edge;
    for (int i = 0; i < int(edge.size()); i++) {
        const int quarter = i / (steps + 1);
        const float angle = (float(quarter) + float(i % (steps + 1)) / steps) * std::numbers::pi_v<float> / 2;
        const Vec2 out{std::cos(angle), std::sin(angle)};
        const Vec2 middle{quarter == 0 || quarter == 3 ? hole.x + hole.width - corner : hole.x + corner,
                          quarter < 2 ? hole.y + hole.height - corner : hole.y + corner};
        edge[std::size_t(i)] = {middle + out * corner, out};
    }
    const float veil = darkNow * view.alpha;
    struct Ring {
        float away;
        Color color;
    };
    const Ring rings[] = {{0, kGold.WithAlpha(veil * (1 - open))},
                          {rim, kGold.WithAlpha(veil * (open * shine + 1 - open))},
                          {glow, kVeil.WithAlpha(veil)},
                          {kFar, kVeil.WithAlpha(veil)}};
    const auto quad = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d, Color near, Color far) {
        view.canvas.Add(nullptr, Blend::Normal, [&](Vertex* corners) {
            corners[0] = {axes.At(a), Packed(near), {0, 0}};
            corners[1] = {axes.At(b), Packed(near), {0, 0}};
            corners[2] = {axes.At(c), Packed(far), {0, 0}};
            corners[3] = {axes.At(d), Packed(far), {0, 0}};
        });
    };
    if (open <= 0) {
        const Rect all = Everywhere();
        quad({all.x, all.y}, {all.x + all.width, all.y}, {all.x + all.width, all.y + all.height}, {all.x, all.y + all.height},
             rings[2].color, rings[2].color);
        return;
    }
    for (std::size_t i = 0; i < edge.size(); i++) {
        const Point &from = edge[i], &to = edge[(i + 1) % edge.size()];
        for (std::size_t ring = 0; ring + 1 < std::size(rings); ring++) {
            const Ring &near = rings[ring], &far = rings[ring + 1];
            quad(from.at + from.out * near.away, to.at + to.out * near.away, to.at + to.out * far.away, from.at + from.out * far.away,
                 near.color, far.color);
        }
    }
}

// What is left of the screen, in bands from one edge of a place to the next.
void Spotlight::LetThrough(const std::vector<Rect>& places) {
    const Rect all = Everywhere();
    std::vector<float> edges{all.y, all.y + all.height};
    for (const Rect& place : places) {
        edges.push_back(place.y);
        edges.push_back(place.y + place.height);
    }
    std::ranges::sort(edges);
    std::vector<Rect> parts;
    for (std::size_t i = 0; i + 1 < edges.size(); i++) {
        const float low = edges[i], height = edges[i + 1] - low, middle = low + height / 2;
        if (height <= 0) {
            continue;
        }
        std::vector<Rect> open;
        std::ranges::copy_if(places, std::back_inserter(open), [&](const Rect& place) { return place.y < middle && middle < place.y + place.height; });
        std::ranges::sort(open, {}, &Rect::x);
        float from = all.x;
        for (const Rect& place : open) {
            if (place.x > from) {
                parts.push_back({from, low, place.x - from, height});
            }
            from = std::max(from, place.x + place.width);
        }
        parts.push_back({from, low, all.x + all.width - from, height});
    }
    Shut(parts);
}
void Spotlight::LetAllThrough() { Shut({}); }

void Spotlight::Shut(const std::vector<Rect>& parts) {
    if (parts == shut) {
        return;
    }
    shut = parts;
    while (colliders.size() < parts.size()) {
        colliders.emplace_back(object().AddComponent<Collider>());
    }
    for (std::size_t i = 0; i < colliders.size(); i++) {
        colliders[i]->enabled(i < parts.size());
        if (i < parts.size()) {
            const Rect& part = parts[i];
            colliders[i]->center = {part.x + part.width / 2, part.y + part.height / 2, 0};
            colliders[i]->size = {part.width, part.height, 0};
        }
    }
}
