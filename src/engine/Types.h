// The small values that everything shares: places, sizes, rectangles and colours. Places reckon with glm::length and its like.
#pragma once

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <cstdint>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;

// Red, green, blue and alpha, 0 to 1. Values outside are kept as set and held only when drawn.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color operator*(const Color& other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// A rectangle by its lower left corner and its size; y grows upwards, as everywhere in the game.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 point) const {
        return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
    }
};

// The screen in design units. Everything that is measured on the screen is measured in these.
inline constexpr float kScreenWidth = 480;
inline constexpr float kScreenHeight = 800;
