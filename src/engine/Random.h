// The one source of chance in the whole game. Each call of Range takes exactly one draw, so that a seeded run repeats.
#pragma once

#include <cstdint>
#include <string>

namespace Random {
void Seed(std::uint64_t seed);          // the program starts with a seed of the system's

int Range(int from, int below);         // from, …, below - 1; `from` when there is nothing between
float Range(float from, float to);      // both ends included
std::uint64_t Bits();                   // 64 random bits
float Look(float from, float to);       // for what is only seen: it takes no draw from the game's own chance
std::string Guid();                     // "0f8fad5b-d9cb-469f-a165-70867728950e"
}
