/*
 * Works out a widget's size, its rectangle around the pivot and its colour under a look. The
 * setters for sizes, look and pivot raise `changed`, while a new colour is packed at once.
 */
#include "engine/Widget.h"

#include "engine/Canvas.h"

#include <algorithm>
#include <cmath>

COMPONENT(Widget)

void Widget::color(Color value) {
    tint = value;
    rgba = Packed(value);
}

Vec2 Widget::SizeFor(int width, int height) const {
    Vec2 natural = naturalSize();
    if (width > 0 && height > 0) {
        return {width, height};
    }
    if (width > 0 && natural.x > 0) {                    // one alone keeps the proportions
        // With a natural size of 200 by 100, a width of 50 gives 50 by 25.
        return {width, float(width) * natural.y / natural.x};
    }
    if (height > 0 && natural.y > 0) {
        return {float(height) * natural.x / natural.y, height};
    }
    return {width > 0 ? float(width) : natural.x, height > 0 ? float(height) : natural.y};
}

int Widget::width() const { return int(std::lround(SizeFor(setWidth, setHeight).x)); }
int Widget::height() const { return int(std::lround(SizeFor(setWidth, setHeight).y)); }
void Widget::width(int value) {
    changed |= setWidth != value;
    setWidth = std::max(0, value);
}
void Widget::height(int value) {
    changed |= setHeight != value;
    setHeight = std::max(0, value);
}
Color Widget::Seen(Color one) const {
    switch (ownLook) {
    case Look::Grey: return {one.r / 2, one.g / 2, one.b / 2, one.a};
    // Held to 1 before halving, so an alpha of 1.4 gives 0.5 and not 0.7.
    case Look::Faded: return one.WithAlpha(std::min(one.a, 1.0f) / 2);
    default: return one;
    }
}
void Widget::look(Look value) {
    changed |= ownLook != value;
    ownLook = value;
}
void Widget::pivot(Pivot value) {
    changed |= ownPivot != value;
    ownPivot = value;
}

Rect Widget::drawnRect() const {
    Vec2 size = SizeFor(setWidth, setHeight);
    // Pivots count row by row from the top left: Top is 1, so column 1 and row 0 give x = -width /
    // 2 and y = -height.
    return {-size.x * float(int(ownPivot) % 3) / 2, -size.y * float(2 - int(ownPivot) / 3) / 2, size.x, size.y};
}
