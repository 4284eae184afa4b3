#include "engine/Random.h"

#include <cmath>
#include <cstdio>
#include <random>

namespace {
std::uint64_t& State() {
    static std::uint64_t state = [] {
        std::random_device device;
        return std::uint64_t(device()) << 32 | device();
    }();
    return state;
}
}

namespace Random {
void Seed(std::uint64_t seed) { State() = seed; }

std::uint64_t Bits() {                  // splitmix64
    std::uint64_t z = State() += 0x9e3779b97f4a7c15;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
    z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
    return z ^ (z >> 31);
}

int Range(int from, int below) {
    std::uint64_t bits = Bits();
    return below <= from ? from : int(from + std::int64_t(bits % std::uint64_t(std::int64_t(below) - from)));
}
float Range(float from, float to) { return std::lerp(from, to, float(Bits() >> 40) / 0xffffff); }

float Look(float from, float to) {
    static std::uint32_t state = 0x9e3779b9;             // xorshift
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    return std::lerp(from, to, float(state >> 8) / 0xffffff);
}

std::string Guid() {
    std::uint64_t high = (Bits() & ~0xf000ull) | 0x4000, low = (Bits() >> 2) | 1ull << 63;
    char text[37];
    std::snprintf(text, sizeof text, "%08x-%04x-%04x-%04x-%012llx", unsigned(high >> 32), unsigned(high >> 16 & 0xffff),
                  unsigned(high & 0xffff), unsigned(low >> 48), static_cast<unsigned long long>(low & 0xffffffffffff));
    return text;
}
}
