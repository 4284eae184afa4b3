// The room's roulette.
#pragma once

class RouletteManager {
public:
    inline static bool AnimationNow = false;     // it turns; nobody may leave the room
    static void LoadRoulettePurrloft() {}        // what can be won; nobody can play it yet
};
