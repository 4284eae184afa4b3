// What fills the window, and what stands at its edges, where the window has other proportions than the screen: slim
// phones show up to 1120 units of height, tablets up to 640 of width, with the screen's 480 x 800 in their middle.
//
//     { "name": "Sky", "Sprite": { "picture": "Sprite/Screen/title", "depth": -20 }, "Backdrop": {} }
//     { "name": "Header", "at": [0, 360], "AtEdge": { "side": [0, 1] }, … }
#pragma once

#include "engine/Component.h"

// Enlarges its object, which stands in the screen's middle, until it covers the window: backdrops, dims, curtains, and
// the colliders that keep touches off. The object's scale is the backdrop's. A picture that is drawn larger than the
// screen says so and is enlarged later.
class Backdrop : public Component {
public:
    Vec2 covers{kScreenWidth, kScreenHeight};

    FIELDS(Backdrop, covers)

    void OnEnable() override { OnStep(); }
    void OnStep() override;
};

// Moves its object out to the window's edge: side [0, 1] is the upper one, [1, -1] the lower right corner. Nothing else
// may move that object; what moves stands below it.
class AtEdge : public Component {
public:
    Vec2 side{0, 0};
    Vec2 moved{0, 0};                // so far; a copy stands there already

    FIELDS(AtEdge, side, moved)

    void OnEnable() override { OnStep(); }
    void OnStep() override;
};
