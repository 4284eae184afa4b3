// A picture in the world: cats, furniture, blocks. It has the picture's own size and stands on its object's place.
//
//     "WorldSprite": { "picture": "chara_1/walk_1", "sortingOrder": 3 }
#pragma once

#include "engine/Drawing.h"
#include "engine/Material.h"
#include "engine/Shape.h"
#include "engine/ShowsPicture.h"

class WorldSprite : public Drawable, public Tinted, public ShowsPicture {
public:
    Color color() const override { return tint; }        // black makes a silhouette; alpha reads back as it was set
    void color(Color value) override;
    float alpha() const { return tint.a; }
    void alpha(float value) { tint.a = value; }
    int sortingOrder() const { return order(); }         // on one line with the depths of widgets
    void sortingOrder(int value) { order(value); }
    bool flip() const { return mirrored; }               // left to right
    void flip(bool value);
    Vec2 pivot() const { return stands; }                // the point on the object's place: 0 to 1 from the lower left
    void pivot(Vec2 value);
    Vec2 size() const { return picture() ? picture()->size : Vec2(0, 0); }     // in the object's own units
    const Material& material() const { return look; }    // its colour, blend and queue
    void material(Material value);
    bool Covers(Vec2 place, float around) const;         // it isn't see-through at, or near, a place in the object's units
    bool masked = false;                                 // shows only inside the mask of its effect; see Mask

    FIELDS(WorldSprite, picture, atlas, spriteName, color, alpha, sortingOrder, flip, pivot, material, masked)

    std::string Fault() const override { return PictureFault(); }

protected:
    void Draw(View& view) override;

private:
    bool WaitsFor(const View& view, const std::vector<Quad>& next) const;
    std::vector<Quad> quads;
    PictureRef drawn;                                    // that they are made of
    Material look;
    std::uint32_t rgba = 0xffffffff;
    Color tint;
    Vec2 stands{0.5f, 0.5f};
    bool mirrored = false, changed = true;
};
