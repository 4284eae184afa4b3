/*
 * Draws a picture as a widget, whole, cut in nine or partly filled, and swaps or tints it for the
 * look of its button. Setters only mark a change; Draw then rebuilds the quads once and reuses
 * them until the next mark.
 */
#include "engine/Sprite.h"

#include "engine/Canvas.h"

#include <algorithm>
#include <cmath>

COMPONENT(Sprite)

// One that is cut into nine stretches only the way that it is told to.
Vec2 Sprite::SizeFor(int width, int height) const {
    if (!picture() || !picture()->cutInNine()) {
        return Widget::SizeFor(width, height);
    }
    Vec2 natural = naturalSize();
    // With a natural size of 60 by 20, a width of 180 and no height give 180 by 20.
    return {width > 0 ? float(width) : natural.x, height > 0 ? float(height) : natural.y};
}
Vec2 Sprite::naturalSize() const { return picture() ? picture()->size : Vec2(0, 0); }

void Sprite::PictureWillChange() {
    if (hasPicture()) {
        // Show calls this while the old picture is still there. Both sizes are read before either
        // is set, so that the first setting can't influence the second reading.
        int shownWidth = width(), shownHeight = height();
        width(shownWidth);
        height(shownHeight);
    }
}

void Sprite::MakePixelPerfect() {
    if (hasPicture()) {
        width(int(std::lround(naturalSize().x)));
        height(int(std::lround(naturalSize().y)));
    }
}
void Sprite::FitInto(int longerSide) {
    Vec2 natural = naturalSize();
    // A picture of 200 by 100 fitted into 50 becomes 50 by 25; fractions are cut off. Without a
    // size there is nothing to divide by, and the widget stays as it is.
    if (float longer = std::max(natural.x, natural.y); longer > 0) {
        width(int(natural.x * float(longerSide) / longer));
        height(int(natural.y * float(longerSide) / longer));
    }
}

void Sprite::flip(bool value) {
    // Adds to the mark, since an earlier change may still wait for Draw.
    changed |= mirrored != value;
    mirrored = value;
}
void Sprite::fill(FillWay value) {
    changed |= way != value;
    way = value;
}
void Sprite::fillAmount(float value) {
    // Clamped before comparing, so setting 1.5 on a full picture changes nothing.
    value = std::clamp(value, 0.0f, 1.0f);
    changed |= amount != value;
    amount = value;
}

// The picture for how the button under it looks; none when the atlas has no such one.
PictureRef Sprite::PictureOfLook() const {
    const std::string& name = spriteName();
    return !atlas()                   ? nullptr
           : look() == Look::Pressed ? atlas()->Find(name + "_pressed")
           : look() == Look::Grey    ? atlas()->Find(name.substr(0, name.rfind('_')) + "_grey")
                                     : nullptr;
}

void Sprite::Draw(View& view) {
    if (changed || pictureChanged) {
        changed = pictureChanged = false;
        quads.clear();
        ofLook = PictureOfLook();
        if (hasPicture()) {
            const Picture& shown = ofLook ? *ofLook : *picture();
            // A partly filled picture is not cut in nine, even if it has borders.
            if (amount < 1) {
                Shape::Filled(shown, drawnRect(), mirrored, way, amount, quads);
            } else {
                Shape::NineCut(shown, drawnRect(), mirrored, quads);
            }
        }
    }
    if (look() == Look::Normal) {
        DrawQuads(view, object().world(), quads, picture(), rgba, alpha(), Blend::Normal);
    } else {
        // A picture made for the look keeps the sprite's own colour; only where there is none does
        // Seen alter it.
        Color seen = ofLook ? color() : Seen(color());
        DrawQuads(view, object().world(), quads, ofLook ? ofLook : picture(), Packed(seen), seen.a, Blend::Normal);
    }
}
