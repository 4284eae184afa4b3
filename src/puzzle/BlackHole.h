// Drifts over the board; after a turn it takes a block and brings it back as another.
#pragma once

#include "engine/Component.h"
#include "puzzle/BlockType.h"

class Sprite;

class BlackHole : public Component {
public:
    Link<Sprite> sprite;
    Vec3 move{0, 0, 0};                                // how far it drifts, in units a second
    float timerX = 0, timerY = 0;                      // until that is drawn anew
    float pace = 1;                                    // it leaves a block slowly
    BlockType changeType = BlockType::Normal;

    FIELDS(BlackHole, sprite, move, changeType)
};
