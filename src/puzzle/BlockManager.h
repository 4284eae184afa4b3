// The puzzle's board.
#pragma once

class BlockManager {
public:
    inline static int EventStageWidth = 9, EventStageHeight = 9;      // of the next endless event board
};
