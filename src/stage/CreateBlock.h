// A tile of a board that a player draws: the editor paints it with the kind that its palette has chosen, and lists of such
// boards show it small.
#pragma once

#include "engine/Component.h"

#include <string_view>

class Sprite;

class CreateBlock : public Component {
public:
    static constexpr int KindTotal = 24;
    static int KindOf(std::string_view mode);              // by its character in a stage's board; -1: the editor has none
    [[maybe_unused]] static std::string_view ModeString(int kind);    // that character
    // On all tiles together: plates, toys, seeds.
    inline static int clearPanelNum = 0, clearBlockNum = 0, clearFlowerNum = 0;

    void ChangeBubbleColor(int type);                      // takes this kind
    void ChangeBubbleColor();                              // shows its own
    void OnClick();                                        // takes the palette's kind, or is a plain block again

    int blockmode = 0;                                     // its kind
    int plateLife = 0;
    int indexX = 0, indexY = 0;

    // Set in the scene.
    Link<Sprite> sprite, backGround, flontSprite, plateSprite;
    FIELDS(CreateBlock, blockmode, plateLife, indexX, indexY, sprite, backGround, flontSprite, plateSprite)
    CALLS(CreateBlock, OnClick)
};
