#include "engine/WorldSprite.h"

#include "engine/Mask.h"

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
    rgba = Packed(tint * look.color);
}
void WorldSprite::material(Material value) {
    look = std::move(value);
    rgba = Packed(tint * look.color);
    queue(look.queue);
}

void WorldSprite::Draw(View& view) {
    if (changed || pictureChanged) {
        changed = pictureChanged = false;
        quads.clear();
        if (hasPicture()) {
            Vec2 low = -stands * size();
            Shape::Simple(*picture(), {low.x, low.y, size().x, size().y}, mirrored, quads);
        }
    }
    if (quads.empty()) {
        return;
    }
    const Mask* mask = masked ? Mask::For(*this) : nullptr;
    auto clip = mask ? view.canvas.clip : std::vector<HalfPlane>();
    if (mask) {
        mask->Clip(view);
    }
    DrawQuads(view, object().world(), quads, picture(), rgba, tint.a * look.color.a, look.blend);
    if (mask) {
        view.canvas.clip = std::move(clip);
    }
}
