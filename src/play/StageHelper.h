// A tile of the bar below the board: a helper with its number, or its price when the player has none.
#pragma once

#include "engine/Component.h"

class BreathMove;
class BuyDiamondButton;
class Label;
class Sprite;

class StageHelper : public Component {
public:
    void ShowStock(int stock, bool sale);
    void Arm(bool on);                                 // its tile shines, its picture swings
    bool used = false;                                 // it helps once in a play

    // ---- set in the scene
    Link<BuyDiamondButton> good;                       // what one costs
    Link<SceneObject> picture;                         // flies to the board
    Link<BreathMove> swing;
    Link<Sprite> tile;
    Link<SceneObject> number, price, saleMark;
    Link<Label> numberLabel, priceLabel;

    FIELDS(StageHelper, used, good, picture, swing, tile, number, price, saleMark, numberLabel, priceLabel)
};
