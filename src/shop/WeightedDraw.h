// The one way in which machines and wheels choose: by weight, so that the odds are exactly the stated ones.
#pragma once

#include "engine/Random.h"

#include <algorithm>
#include <vector>

// The place of the one that was drawn. Weights of 0 and below are never drawn; -1: there was none above 0. They come from outside: one
// above a million counts as that.
inline int WeightedDraw(std::vector<int> weights) {
    int total = 0;
    for (int& weight : weights) {
        weight = std::clamp(weight, 0, 1'000'000);
        total += weight;
    }
    int rest = total > 0 ? Random::Range(0, total) : 0;
    for (std::size_t i = 0; total > 0 && i < weights.size(); i++) {
        if (rest < weights[i]) {
            return int(i);
        }
        rest -= weights[i];
    }
    return -1;
}
