// A button of the stage editor's palette: it chooses the kind of block with which tiles are painted.
#pragma once

#include "engine/Component.h"

class Sprite;

class Palette : public Component {
public:
    inline static int SelectMode = 1;            // the chosen kind; see CreateBlock

    int mode = 0;                                // this button's kind
    Link<Sprite> check;                          // marks the chosen one
    FIELDS(Palette, mode, check)
    CALLS(Palette, OnClick)

    void OnStart() override { SelectMode = 1; }
    void OnStep() override;
    void OnClick() { SelectMode = mode; }
};
