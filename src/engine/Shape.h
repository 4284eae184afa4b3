// The quads that a picture is made of when it stands in a rectangle: one, nine when its borders keep their size, or a
// part of it when it is filled like a gauge. Places are in the units of the rectangle, y up.
#pragma once

#include "engine/Canvas.h"
#include "engine/Picture.h"

#include <array>
#include <vector>

struct Corner {
    Vec2 at, uv;
};
using Quad = std::array<Corner, 4>;              // round the edge

ENUM(FillWay, Right, Left, Up, Down, Radial)     // where a gauge grows to; Radial: counter-clockwise from the top

namespace Shape {
// A flipped picture is mirrored left to right.
void Simple(const Picture& picture, Rect to, bool flip, std::vector<Quad>& quads);
// Where the rectangle is smaller than the borders, they shrink together in proportion.
void NineCut(const Picture& picture, Rect to, bool flip, std::vector<Quad>& quads);
void Filled(const Picture& picture, Rect to, bool flip, FillWay way, float amount, std::vector<Quad>& quads);
}

struct Placement;
struct View;

// Where an object stands, a picture's quads take its texture in this size.
Texture* TextureFor(const View& view, const Placement& world, const std::vector<Quad>& quads, const Picture& picture);
// Hands the quads of a picture to the canvas, where their object stands. Of `rgba` only the colour counts.
void DrawQuads(View& view, const Placement& world, const std::vector<Quad>& quads, const PictureRef& picture,
               std::uint32_t rgba, float alpha, Blend blend);
