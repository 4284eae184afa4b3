// What the flat parts of the interface share: Sprite and Label are widgets.
// A widget is shown with its object; enabled(false) leaves only it out.
#pragma once

#include "engine/Drawing.h"
#include "engine/Tinted.h"

ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

class Widget : public Drawable, public Tinted {
public:
    Color color() const override { return tint; }
    void color(Color value) override;
    float alpha() const { return tint.a; }
    void alpha(float value) { tint.a = value; }

    // In whole units, apart from the object's scale. One that was never set, or set to 0, follows from what is shown.
    int width() const;
    void width(int value);
    int height() const;
    void height(int value);
    int depth() const { return order(); }                // higher ones are in front, within their panel
    void depth(int value) { order(value); }
    Pivot pivot() const { return ownPivot; }             // the point that stands on the object's place
    void pivot(Pivot value);
    Rect drawnRect() const;                              // in the object's own units
    // Set by the Button that it stands on. A sprite shows its picture "…_pressed" or "…_grey", if its atlas has one;
    // else grey means half as bright. Faded is what stands on something grey.
    MEMBER_ENUM(Look, Normal, Pressed, Grey, Faded)
    Look look() const { return ownLook; }
    void look(Look value);

    // Copies take the sizes as they were set, too: one that follows from what is shown goes on doing so.
    FIELDS(Widget, color, alpha, width, height, setWidth, setHeight, depth, pivot, look)

protected:
    Color Seen(Color one) const;                         // with the look
    virtual Vec2 naturalSize() const = 0;                // where neither is set
    virtual Vec2 SizeFor(int setWidth, int setHeight) const;
    int setWidth = 0, setHeight = 0;
    std::uint32_t rgba = 0xffffffff;                     // the colour as the canvas takes it; its alpha doesn't count
    bool changed = true;                                 // what was made of these is out of date

private:
    Color tint;
    Pivot ownPivot = Pivot::Center;
    Look ownLook = Look::Normal;
};
