// One map of the world map's pages, with the icons of its stages.
#pragma once

class StageMapManager {
public:
    static constexpr int stageMax = 400;                   // stages of a map of the main world
    inline static bool autoNextStageOpen = false;          // the next visit opens the new stage before the player's eyes
    static void SetNextStageMotion() { autoNextStageOpen = true; }
};
