// The game's time. A frame is one step of the game's logic, always 1/60 s; drawing follows the screen.
#pragma once

#include <cstdint>

namespace Time {
inline constexpr float kStep = 1.0f / 60;
inline constexpr double kSameMoment = 1e-5;      // 30 steps are half a second, whatever their sum says

extern float scale;            // 1; set back to 1 at scene changes
extern std::int64_t frame;     // steps since the start of the process
extern double seconds;         // scaled seconds since the start

inline float delta() { return kStep * scale; }
inline float unscaledDelta() { return kStep; }
}
