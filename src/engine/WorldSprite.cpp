/*
 * Keeps the quads of one picture, draws them at its object's place and tests whether a point hits
 * a part that shows. The setters only mark the quads as outdated or repack the colour; the next
 * Draw rebuilds. The quads and the picture they were made from change together, so an old pose can
 * be drawn whole while the next one's texture is still being decoded.
 */
#include "engine/WorldSprite.h"

#include "engine/Canvas.h"
#include "engine/Clock.h"
#include "engine/Mask.h"
#include "engine/Screen.h"
#include "engine/Texture.h"

#include <algorithm>

COMPONENT(WorldSprite)

void WorldSprite::flip(bool value) {
    changed |= mirrored != value;
    mirrored = value;
}
void WorldSprite::pivot(Vec2 value) {
    changed |= stands != value;
    stands = value;
}

void WorldSprite::color(Color value) {
    tint = value;
    // The alpha packed here can go stale, since alpha() changes the tint without repacking. Draw
    // therefore passes the current alpha separately.
    rgba = Packed(tint * look.color);
}
void WorldSprite::material(Material value) {
    look = std::move(value);
    rgba = Packed(tint * look.color);
    queue(look.queue);
}

bool WorldSprite::Covers(Vec2 place, float around) const {
    if (!hasPicture() || tint.a <= 0) {
        return false;
    }
    around = std::max(around, 0.5f);                     // a place has a size, too
    const Picture& shown = *picture();
    // From pivot-relative to lower-left coordinates: at size 100 by 50 and pivot 0.5, 0.5, place
    // 0, 0 becomes 50, 25.
    Vec2 at = place + stands * size();
    at.x = mirrored ? size().x - at.x : at.x;
    const Vec2 whole(shown.drawn.width, shown.drawn.height), middle = at - Vec2(shown.drawn.x, shown.drawn.y);
    // A square wholly beside the drawn part clamps to zero width or height, and the comparison
    // below rejects it.
    const Vec2 low = glm::clamp((middle - around) / whole, 0.0f, 1.0f), high = glm::clamp((middle + around) / whole, 0.0f, 1.0f);
    const Vec2 way = shown.uvBottom - shown.uvTop;       // v runs down
    return low.x < high.x && low.y < high.y &&
           shown.texture->Shows(shown.uvTop + way * Vec2(low.x, 1 - high.y), shown.uvTop + way * Vec2(high.x, 1 - low.y));
}

// An animal keeps its pose until the next one is decoded: each may be a file of its own. Where nobody sees it there is no hurry.
bool WorldSprite::WaitsFor(const View& view, const std::vector<Quad>& next) const {
    // The emptiness tests must come first: they ensure that both pictures exist before their
    // atlases are compared.
    if (next.empty() || quads.empty() || drawn->atlas.lock() != picture()->atlas.lock() || view.canvas.still || Clock::held()) {
        return false;
    }
    const Rect screen = Screen::visible();
    const Vec2 low = view.canvas.At({screen.x, screen.y + screen.height}), high = view.canvas.At({screen.x + screen.width, screen.y});
    const View::Axes axes = view.On(object().world());
    const bool seen = std::ranges::any_of(next.front(), [&](const Corner& corner) {
        const Vec2 at = axes.At(corner.at);
        return at.x > low.x && at.y > low.y && at.x < high.x && at.y < high.y;
    });
    if (!seen) {
        return false;
    }
    Texture* texture = TextureFor(view, object().world(), next, *picture());
    texture->Begin();
    return !texture->isDecoded();
}

void WorldSprite::Draw(View& view) {
    if (changed || pictureChanged) {
        std::vector<Quad> next;
        if (hasPicture()) {
            const Vec2 low = -stands * size();
            Shape::Simple(*picture(), {low.x, low.y, size().x, size().y}, mirrored, next);
        }
        // While it waits, both flags stay set, so each Draw asks again. A mere flip or pivot
        // change never waits.
        if (!pictureChanged || !WaitsFor(view, next)) {
            changed = pictureChanged = false;
            quads = std::move(next);
            drawn = picture();
        }
    }
    if (quads.empty()) {
        return;
    }
    const Mask* mask = masked ? Mask::For(*this) : nullptr;
    // The mask narrows the view's shared clip, so the old one is put back for whatever is drawn
    // next.
    auto clip = mask ? view.canvas.clip : std::vector<HalfPlane>();
    if (mask) {
        mask->Clip(view);
    }
    DrawQuads(view, object().world(), quads, drawn, rgba, tint.a * look.color.a, look.blend);
    if (mask) {
        view.canvas.clip = std::move(clip);
    }
}
