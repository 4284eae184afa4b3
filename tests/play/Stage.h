// One stage of the tests' own, played as a player plays it: with its limits and goals, from the first move to its end.
#pragma once

#include "Game.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/StageFormat.h"

class Stage {
public:
    // Every cell is an ordinary block. Row 8 has a move at its left: the second cell changes places with the one above,
    // and three of colour 0 lie side by side.
    explicit Stage(StageFormat record);
    void Move();                                       // that one, once

    StageModeManager& play;
    BlockManager& board;
};
