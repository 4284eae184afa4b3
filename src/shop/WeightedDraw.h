// The one way in which machines and wheels choose: by weight, so that the odds are exactly the stated ones.
#pragma once

#include "engine/Random.h"

#include <algorithm>
#include <vector>

// The place of the one that was drawn. Weights of 0 and below are never drawn; -1: there was none above 0.
inline int WeightedDraw(const std::vector<int>& weights) {
    int total = 0;
    for (int weight : weights) {
        total += std::max(weight, 0);
    }
    int rest = total > 0 ? Random::Range(0, total) : 0;
    for (std::size_t i = 0; total > 0 && i < weights.size(); i++) {
        if (rest < std::max(weights[i], 0)) {
            return int(i);
        }
        rest -= std::max(weights[i], 0);
    }
    return -1;
}
