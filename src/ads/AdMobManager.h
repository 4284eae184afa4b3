// Ads over the whole screen. No service for them is to be had here, so none is shown and everybody goes on at once.
#pragma once

#include "engine/Random.h"

#include <functional>

// How often each place of the game shows one, in percent.
class AdManager {
public:
    inline static int ResultInterstatialPercent = 0;       // after a stage's result
};

class AdMobManager {
public:
    inline static bool InterstitialDebugMode = false;      // always
    static bool JudgeShow(int percent) { return Random::Range(0, 100) < percent; }
    // Who waits for the end gets it exactly once, also when there is nothing to show.
    static void ShowAdMobInterstatial(const std::function<void()>& end) {
        if (end) {
            end();
        }
    }
};
