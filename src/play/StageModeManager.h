// Plays one stage.
#pragma once

class StageModeManager {
public:
    // What is played instead of a stage of a world.
    inline static bool CreateFlag = false;             // a player's own stage
    inline static bool TryFlag = false;                // one that is tried out
    inline static bool BattleFlag = false, GuildFlag = false, WeeklyEvent = false;
};
