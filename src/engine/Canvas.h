// One picture of the screen while it is being put together: textured quads, cut off where they must not show, gathered
// into as few hand-overs to the graphics card as their order allows. Places are pixels from the upper left.
// Screen makes the canvas; the components that can be seen draw on it.
#pragma once

#include "engine/Reflect.h"

#include <cstdint>
#include <span>
#include <vector>

class Texture;
struct SDL_Renderer;

ENUM(Blend, Normal, Additive)

struct Vertex {                      // as the card takes it
    Vec2 at{0, 0};
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    Vec2 uv{0, 0};

    Vertex() = default;
    explicit Vertex(Color color);    // values outside 0 to 1 are held there
};

// One side of a straight line: x * normal.x + y * normal.y + offset >= 0 is inside.
struct HalfPlane {
    Vec2 normal;
    float offset;
};

class Canvas {
public:
    // Where a point of the screen, in design units with y up, lies on this canvas.
    Vec2 origin{0, kScreenHeight};   // the screen's lower left corner
    float scale = 1;                 // pixels a unit
    bool still = false;              // one picture rather than one of many: worth drawing every letter anew
    Vec2 At(Vec2 unit) const { return {origin.x + unit.x * scale, origin.y - unit.y * scale}; }

    void Start();                    // forgets what was drawn
    // The corners go round; their order does not matter otherwise. Without a texture the quad is one colour.
    void Add(Texture* texture, Blend blend, const Vertex (&quad)[4]);
    void AddPolygon(Texture* texture, Blend blend, std::span<const Vertex> corners);      // convex

    // What is added from now on shows only inside all of these.
    std::vector<HalfPlane> clip;
    void ClipTo(std::span<const Vec2> corners);          // one more convex shape, either way round

    void HandOver(SDL_Renderer* renderer) const;
    int quads() const { return int(vertices.size() / 4); }
    int batches() const { return int(parts.size()); }

private:
    struct Part {
        Texture* texture;
        Blend blend;
        int first, count;            // vertices
    };
    Vertex* Grow(Texture* texture, Blend blend);
    std::vector<Vertex> vertices;
    std::vector<Part> parts;
};
