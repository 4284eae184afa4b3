// Gathers everything below it: drawn together, in front of the panels with a lower depth; faded together; cut off at
// its clip rectangle, as lists are. Panels may stand in panels.
#pragma once

#include "engine/Component.h"
#include "engine/Tinted.h"

struct View;

class Panel : public Component, public Tinted {
public:
    int depth() const { return ownDepth; }               // also below 0; holds at once
    void depth(int value);
    float alpha = 1;                                     // for all that stands on it, panels too
    // What shows: a rectangle round clipCenter + clipOffset. Scrolling moves the panel one way and the offset the other.
    // Without a size nothing is cut off.
    Vec2 clipCenter{0, 0}, clipSize{0, 0}, clipOffset{0, 0};
    Rect clipRect() const;

    // Its number in the drawing order, from 3001 up; 3000 while it is hidden. A material's queue may stand between two.
    int queue() const;

    FIELDS(Panel, depth, alpha, clipCenter, clipSize, clipOffset)

    Color color() const override { return {1, 1, 1, alpha}; }
    void color(Color value) override { alpha = value.a; }
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Drawing;
    void Clip(View& view) const;
    float shownAlpha() const;

    int ownDepth = 0, number = 3000;
    Panel* above = nullptr;
};
