#include "engine/Shape.h"

#include "engine/Drawing.h"
#include "engine/Texture.h"

#include <algorithm>
#include <cmath>

namespace {
Quad Upright(Vec2 low, Vec2 high, Vec2 uvLow, Vec2 uvHigh) {
    return {{{low, uvLow}, {{high.x, low.y}, {uvHigh.x, uvLow.y}}, {high, uvHigh}, {{low.x, high.y}, {uvLow.x, uvHigh.y}}}};
}
Vec2 Mix(Vec2 a, Vec2 b, Vec2 share) { return a + (b - a) * share; }

void Mirror(Rect to, std::vector<Quad>& quads, std::size_t first) {
    for (std::size_t i = first; i < quads.size(); i++) {
        for (Corner& corner : quads[i]) {
            corner.at.x = 2 * to.x + to.width - corner.at.x;
        }
    }
}
}

void Shape::Simple(const Picture& picture, Rect to, bool flip, std::vector<Quad>& quads) {
    if (!picture.texture || picture.size.x <= 0 || picture.size.y <= 0) {
        return;
    }
    std::size_t first = quads.size();
    Vec2 scale = Vec2(to.width, to.height) / picture.size, corner(to.x, to.y);
    Vec2 low = corner + Vec2(picture.drawn.x, picture.drawn.y) * scale;
    Vec2 high = low + Vec2(picture.drawn.width, picture.drawn.height) * scale;
    quads.push_back(Upright(low, high, {picture.uvTop.x, picture.uvBottom.y}, {picture.uvBottom.x, picture.uvTop.y}));
    if (flip) {
        Mirror(to, quads, first);
    }
}

void Shape::NineCut(const Picture& picture, Rect to, bool flip, std::vector<Quad>& quads) {
    if (!picture.texture || !picture.cutInNine()) {
        return Simple(picture, to, flip, quads);
    }
    std::size_t first = quads.size();
    float shrink = std::min({1.0f, to.width / std::max(picture.left + picture.right, 0.001f),
                             to.height / std::max(picture.bottom + picture.top, 0.001f)});
    Vec2 low(picture.uvTop.x, picture.uvBottom.y), high(picture.uvBottom.x, picture.uvTop.y);
    const float x[] = {to.x, to.x + picture.left * shrink, to.x + to.width - picture.right * shrink, to.x + to.width};
    const float y[] = {to.y, to.y + picture.bottom * shrink, to.y + to.height - picture.top * shrink, to.y + to.height};
    const float u[] = {0, picture.left / picture.size.x, 1 - picture.right / picture.size.x, 1};
    const float v[] = {0, picture.bottom / picture.size.y, 1 - picture.top / picture.size.y, 1};
    for (int row = 0; row < 3; row++) {
        for (int column = 0; column < 3; column++) {
            if (x[column + 1] > x[column] && y[row + 1] > y[row]) {
                quads.push_back(Upright({x[column], y[row]}, {x[column + 1], y[row + 1]},
                                        Mix(low, high, {u[column], v[row]}), Mix(low, high, {u[column + 1], v[row + 1]})));
            }
        }
    }
    if (flip) {
        Mirror(to, quads, first);
    }
}

void Shape::Filled(const Picture& picture, Rect to, bool flip, FillWay way, float amount, std::vector<Quad>& quads) {
    std::size_t first = quads.size();
    amount = std::clamp(amount, 0.0f, 1.0f);
    std::vector<Quad> whole;
    NineCut(picture, to, false, whole);
    if (amount <= 0) {
        return;
    }
    // What is cut off lies beyond a line (straight ways) or in the part of the turn that is not reached yet.
    struct Side {
        Vec2 normal;
        float offset;
    };
    auto cut = [](std::vector<Corner> shape, const Side& side) {
        std::vector<Corner> rest;
        for (std::size_t i = 0; i < shape.size(); i++) {
            const Corner &from = shape[i], &next = shape[(i + 1) % shape.size()];
            float start = from.at.x * side.normal.x + from.at.y * side.normal.y - side.offset;
            float end = next.at.x * side.normal.x + next.at.y * side.normal.y - side.offset;
            if (start >= 0) {
                rest.push_back(from);
            }
            if ((start >= 0) != (end >= 0)) {
                Vec2 share(start / (start - end));
                rest.push_back({Mix(from.at, next.at, share), Mix(from.uv, next.uv, share)});
            }
        }
        return rest;
    };
    auto keep = [&](const Quad& quad, std::initializer_list<Side> sides) {
        std::vector<Corner> shape(quad.begin(), quad.end());
        for (const Side& side : sides) {
            shape = cut(std::move(shape), side);
        }
        for (std::size_t i = 2; i < shape.size(); i += 2) {
            quads.push_back({shape[0], shape[i - 1], shape[i], shape[std::min(i + 1, shape.size() - 1)]});
        }
    };
    Vec2 middle = to.center();
    for (const Quad& quad : whole) {
        switch (way) {
        case FillWay::Right: keep(quad, {{{-1, 0}, -(to.x + to.width * amount)}}); break;
        case FillWay::Left: keep(quad, {{{1, 0}, to.x + to.width * (1 - amount)}}); break;
        case FillWay::Up: keep(quad, {{{0, -1}, -(to.y + to.height * amount)}}); break;
        case FillWay::Down: keep(quad, {{{0, 1}, to.y + to.height * (1 - amount)}}); break;
        case FillWay::Radial: {
            // The left half is passed first. The hand points up at 0 and turns to the left.
            float angle = amount * 2 * 3.14159265f;
            Vec2 hand(-std::sin(angle), std::cos(angle)), before(hand.y, -hand.x);
            Side leftHalf{{-1, 0}, -middle.x}, rightHalf{{1, 0}, middle.x};
            Side passed{before, before.x * middle.x + before.y * middle.y};
            if (amount <= 0.5f) {
                keep(quad, {leftHalf, passed});
            } else {
                keep(quad, {leftHalf});
                keep(quad, {rightHalf, passed});
            }
            break;
        }
        }
    }
    if (flip) {
        Mirror(to, quads, first);
    }
}

Texture* TextureFor(const View& view, const Placement& world, const std::vector<Quad>& quads, const Picture& picture) {
    const Vec2 up = view.On(world).y;                    // the width shrinks to nothing when a cat turns round
    const float high = quads[0][2].at.y - quads[0][1].at.y;
    const float own = (quads[0][2].uv.y - quads[0][1].uv.y) * float(picture.texture->height);
    return picture.texture->ForLength((up.x * up.x + up.y * up.y) * high * high, own * own);
}

void DrawQuads(View& view, const Placement& world, const std::vector<Quad>& quads, const PictureRef& picture,
               std::uint32_t rgba, float alpha, Blend blend) {
    std::uint32_t opaque = std::uint32_t(std::min(alpha, 1.0f) * view.alpha * 255 + 0.5f);
    const View::Axes axes = view.On(world);
    if (alpha <= 0 || opaque == 0 || quads.empty() || axes.y == Vec2(0, 0)) {        // the last: a window that has yet to open
        return;
    }
    rgba = (rgba & 0xffffff) | opaque << 24;
    Texture* texture = TextureFor(view, world, quads, *picture);
    for (const Quad& quad : quads) {
        view.canvas.Add(texture, blend, [&](Vertex* to) {
            for (const Corner& corner : quad) {
                *to++ = {axes.At(corner.at), rgba, corner.uv};
            }
        });
    }
}
