// The album's wheel: coins for a turn. It has stamps that the player lacks, and small things beside them; which stamp it is shows when
// it stops.
#pragma once

#include "engine/Component.h"

class BuyCheckWindow;
class Label;
class MessageWindow;
class RouletteBoard;

class CollectionRoulette : public Component {
public:
    void OpenCollectionRouletteWindow();
    void TouchStart();                           // pays and turns

    // Set in the scene.
    Link<MessageWindow> window;
    Link<RouletteBoard> board;
    Link<SceneObject> startButton;
    Link<Label> priceLabel;
    Link<BuyCheckWindow> buyCheckWindow;
    FIELDS(CollectionRoulette, window, board, startButton, priceLabel, buyCheckWindow)
    CALLS(CollectionRoulette, OpenCollectionRouletteWindow, TouchStart)

    void OnStep() override;

private:
    void CreateTarget();
};
