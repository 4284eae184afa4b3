// A picture of the interface. One with borders is cut into nine, so that they keep their size.
//
//     "Sprite": { "picture": "kit/button_coral", "width": 180, "height": 54 }
//     "Sprite": { "picture": "kit/ring", "fill": "Radial", "fillAmount": 0.3 }
#pragma once

#include "engine/Shape.h"
#include "engine/ShowsPicture.h"
#include "engine/Widget.h"

class Sprite : public Widget, public ShowsPicture {
public:
    void MakePixelPerfect();                             // takes the picture's own size
    void FitInto(int longerSide);                        // the longer side gets this size, the other keeps the proportion

    bool flip() const { return mirrored; }               // left to right
    void flip(bool value);
    // What part of the picture shows, as of a gauge.
    FillWay fill() const { return way; }
    void fill(FillWay value);
    float fillAmount() const { return amount; }          // held in 0 to 1 when set
    void fillAmount(float value);

    FIELDS(Sprite, picture, atlas, spriteName, flip, fill, fillAmount)

    std::string Fault() const override { return PictureFault(); }

protected:
    void Draw(View& view) override;
    Vec2 naturalSize() const override;
    Vec2 SizeFor(int width, int height) const override;
    void PictureWillChange() override;                   // the size stays

private:
    PictureRef PictureOfLook() const;
    std::vector<Quad> quads;
    PictureRef ofLook;
    FillWay way = FillWay::Right;
    float amount = 1;
    bool mirrored = false;
};
