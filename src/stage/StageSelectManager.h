// The world map's controller. What a stage's result leaves for the player's next visit there.
#pragma once

class StageSelectManager {
public:
    inline static bool ReadyWindowStartOpen = false;       // the ready window of the current stage opens at once
};
