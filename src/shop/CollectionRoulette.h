// The album's wheel: coins for a turn. It has stamps that the player lacks, and small things beside them; which stamp it is shows when
// it stops.
#pragma once

#include "engine/Component.h"

class BuyDiamondWindow;
class Label;
class MessageWindow;
class RouletteBoard;

class CollectionRoulette : public Component {
public:
    void OpenCollectionRouletteWindow();
    void TouchStart();                           // diamonds are asked for first
    void Spin();                                 // pays and turns
    void TwitterSuccsess();                      // friends are told

    // Set in the scene.
    Link<MessageWindow> window;
    Link<RouletteBoard> board;
    Link<SceneObject> startButton;
    Link<Label> priceLabel;
    Link<BuyDiamondWindow> buyDiamondWindow;
    FIELDS(CollectionRoulette, window, board, startButton, priceLabel, buyDiamondWindow)
    CALLS(CollectionRoulette, OpenCollectionRouletteWindow, TouchStart, Spin, TwitterSuccsess)

    void OnStep() override;

private:
    void GetItem(int price);
};
