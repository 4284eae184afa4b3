// Numbers that come from outside, such as prices and gifts.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// Never below 0, and far from what a purse can hold.
inline bool IsAmount(int number) { return number >= 0 && number <= 10'000'000; }

// The one hand that pays and earns: coins, diamonds and every other count never fall below zero, nor over what can be stored.
inline int Raise(int& count, int number) {
    const std::int64_t sum = std::int64_t(count) + number;
    return count = int(std::clamp<std::int64_t>(sum, 0, std::numeric_limits<int>::max()));
}

// Where a thing stands in somebody's home, across or up: no floor lies farther out.
inline bool IsPlace(int number) { return number >= -5000 && number <= 5000; }

// Of furniture and the like, each of which is a row of the inventory.
constexpr int MostPieces = 100;
