// The ranking of all players by their stars.
#pragma once

class RankingManager {
public:
    static void SetScoreNewVersion();                      // the player's stars of this world, to the server
    inline static bool AutoOpen = false;                   // its window opens after a visit
};
