// Numbers as texts, whatever the system's language is, and the roundings and blends that rules rely on.
#pragma once

#include "engine/Types.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The shortest decimal that reads back as the same value: 12.3, 0, -0.5. Never in powers of ten.
std::string NumberText(float value);
std::string NumberText(double value);
std::string NumberText(std::int64_t value, int leastDigits = 1);           // leastDigits 3: 007
inline std::string NumberText(int value, int leastDigits = 1) { return NumberText(std::int64_t(value), leastDigits); }
std::string AmountText(std::int64_t value);                  // coins, prices, points, as a player reads them: 12,480

// A sign and blanks around the number are allowed; anything else, or a number that doesn't fit, is none.
template <class T> std::optional<T> ReadNumber(std::string_view text);
inline std::optional<int> ReadInt(std::string_view text) { return ReadNumber<int>(text); }
inline std::optional<std::int64_t> ReadLong(std::string_view text) { return ReadNumber<std::int64_t>(text); }
inline std::optional<float> ReadFloat(std::string_view text) { return ReadNumber<float>(text); }
inline std::optional<double> ReadDouble(std::string_view text) { return ReadNumber<double>(text); }

std::optional<Color> ReadColor(std::string_view digits);     // "rrggbb" or "rrggbbaa"

inline int RoundToInt(float value) { return int(std::nearbyint(value)); }  // halves to the even neighbour: 2.5 is 2
inline int RoundAwayFromZero(float value) { return int(std::round(value)); }         // 2.5 is 3

// A blend of numbers, places or colours; t is held in 0 to 1.
inline float Lerp(float from, float to, float t) { return from + (to - from) * std::clamp(t, 0.0f, 1.0f); }
inline Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * std::clamp(t, 0.0f, 1.0f); }
inline Vec3 Lerp(Vec3 from, Vec3 to, float t) { return from + (to - from) * std::clamp(t, 0.0f, 1.0f); }
inline Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}
