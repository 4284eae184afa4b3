// One picture of the screen while it is being put together: textured quads, cut off where they must not show, gathered
// into as few hand-overs to the graphics card as their order allows. Places are pixels from the upper left.
// Screen makes the canvas; the components that can be seen draw on it.
#pragma once

#include "engine/Reflect.h"

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

class Texture;
struct SDL_Renderer;

ENUM(Blend, Normal, Additive)

struct Vertex {                      // as the card takes it
    Vec2 at{0, 0};
    std::uint32_t rgba = 0xffffffff;                     // red in the lowest byte
    Vec2 uv{0, 0};
};
inline std::uint32_t Packed(Color color) {               // values outside 0 to 1 are held there
    auto byte = [](float part) { return std::uint32_t(std::clamp(int(part * 255 + 0.5f), 0, 255)); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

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
    // `write` fills in the four corners, which go round. Without a texture the quad is one colour.
    template <class Write> void Add(Texture* texture, Blend blend, Write&& write) {
        if (clip.empty()) {
            write(Grow(texture, blend));
        } else {
            Vertex quad[4];
            write(quad);
            AddPolygon(texture, blend, quad);
        }
    }
    void AddPolygon(Texture* texture, Blend blend, std::span<const Vertex> corners);      // convex

    // What is added from now on shows only inside all of these.
    std::vector<HalfPlane> clip;
    void ClipTo(std::span<const Vec2> corners);          // one more convex shape, either way round

    // To decode what is on it, or at most so many pixels beside it; true once that is done.
    bool Begin(Vec2 size, float beside = 0) const;
    // True when nothing was missing that is still being decoded. A still picture waits for that; without `wait` it isn't drawn then.
    bool HandOver(SDL_Renderer* renderer, bool wait = true) const;
    int quads() const { return used / 4; }

private:
    struct Part {
        Texture* texture;
        Blend blend;
        int first;                   // vertex; it ends where the next one begins
    };
    std::span<const Vertex> CornersOf(std::size_t part) const;
    bool IsNear(std::size_t part, Vec2 size, float beside) const;
    Vertex* Grow(Texture* texture, Blend blend) {        // room for four more
        if (parts.empty() || parts.back().texture != texture || parts.back().blend != blend) {
            parts.push_back({texture, blend, used});
        }
        if (used == room) {
            room = room * 2 + 4096;
            vertices.resize(std::size_t(room));
        }
        used += 4;
        return &vertices[std::size_t(used) - 4];
    }
    std::vector<Vertex> vertices;                        // the first `used` ones count
    int used = 0, room = 0;
    std::vector<Part> parts;
};
