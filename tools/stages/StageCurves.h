// How often stages are won, by their place on the main map: tools/balance sets their limits by it, tools/days lives by it. See docs/stages.md.
#pragma once

#include <algorithm>

namespace StageCurves {
constexpr int forEverybody = 10;                           // so many stages are won by whoever makes moves

// By who looks at the whole board: it falls from nearly always to every third time, in waves of ten stages, so that an easier one
// follows upon a hard one.
constexpr double Greedy(int stage) {
    constexpr double wave[10] = {-1, 1, 0.6, 0, -0.4, 0.2, 0.6, 0, -0.4, -0.7};        // by the last digit
    return std::min(0.99 - 0.0055 * (stage - 1) + std::min(0.003 * stage, 0.12) * wave[stage % 10], 0.99);
}
// At least, by who takes the best of a few moves: four tries are enough down to stage 40, nine times out of ten. Then this help
// fades.
constexpr double Fair(int stage) {
    constexpr int last = 40;
    constexpr double least = 0.45, fades = 0.0225;
    return stage <= last ? std::max(0.95 - 0.02 * stage, least) : std::max(least - fades * (stage - last), 0.0);
}
// At least, by who takes any move: who is still learning the game plays like that.
constexpr double Careless(int stage) { return stage <= forEverybody ? 0.97 - 0.026 * (stage - 1) : 0; }

// An event's map begins where most who may enter it have long been, and rises faster: so hard is its stage.
constexpr int OnEventMap(int stage) { return 10 + stage * 7 / 5; }

// The same boards with a sixth less moves or time, by who looks at the whole board.
constexpr double InStarWorld(int stage) { return Greedy(stage) * std::max(1 - 0.013 * stage, 0.4); }

constexpr double secondStar = 0.7, thirdStar = 0.25;       // so many of the plays that win bring it
}
