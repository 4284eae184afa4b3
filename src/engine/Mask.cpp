/*
 * Keeps a list of the enabled masks, finds the one that applies to a sprite and clips the canvas
 * to its shape.
 */
#include "engine/Mask.h"

#include "engine/Canvas.h"
#include "engine/WorldSprite.h"

COMPONENT(Mask)

namespace {
std::vector<Mask*> masks;
}

void Mask::OnEnable() { masks.push_back(this); }
void Mask::OnDisable() { std::erase(masks, this); }

const Mask* Mask::For(const WorldSprite& sprite) {
    // The mask enabled first wins where several fit. One without a parent covers what is below its
    // own object.
    for (const Mask* mask : masks) {
        const SceneObject* effect = mask->object().parent() ? mask->object().parent() : &mask->object();
        if (sprite.sortingOrder() >= mask->back && sprite.sortingOrder() <= mask->front && sprite.object().IsBelow(*effect)) {
            return mask;
        }
    }
    return nullptr;
}

void Mask::Clip(View& view) const {
    View::Axes axes = view.On(object().world());
    std::vector<Vec2> corners;
    for (Vec2 point : points) {
        corners.push_back(axes.At(point));
    }
    view.canvas.ClipTo(corners);
}
