// Measuring how long code runs, and speeds from a distance and a time. Waits for frames and animations are the engine's:
// `co_await Frames(2)`, `co_await animator->Ended()`.
#pragma once

#include "engine/Clock.h"
#include "engine/Time.h"

#include <cmath>
#include <functional>

class ProcessTimer {
public:
    static void Start() { watch.Start(); }
    static float Stop() { watch.Stop(); return TotalSeconds(); }
    static void Reset() { watch.Reset(); }
    static void Restart() { watch.Reset(); watch.Start(); }
    [[maybe_unused]] static bool IsRunning() { return watch.running(); }
    [[maybe_unused]] static TimeSpan Elapsed() { return watch.elapsed(); }
    static float TotalSeconds() { return float(watch.elapsed().totalSeconds()); }
    // The seconds of all rounds together, or of one on average.
    [[maybe_unused]] static float MeasureAction(const std::function<void()>& action, int loopCount, bool isAverage) {
        float sum = 0;
        for (int i = 0; action && i < loopCount; i++) {
            Restart();
            action();
            sum += Stop();
        }
        return isAverage && loopCount > 0 ? sum / float(loopCount) : sum;
    }

private:
    inline static Stopwatch watch;
};

namespace Velm {
class SpeedPerTime {
public:
    SpeedPerTime() = default;
    SpeedPerTime(float time, float distance)
        : time(time), distance(distance), timeRange(std::abs(time)), distanceRange(std::abs(distance)) {}

    float Time() const { return time; }
    [[maybe_unused]] float Distance() const { return distance; }
    float Speed() const { return Speed(::Time::delta()); }                    // what to cover in this frame
    float Speed(float seconds) const { return distance * seconds / time; }
    // Does a value lie within the range? One without a width takes that of the first value that is asked for.
    [[maybe_unused]] bool RangeDistance(float value, bool includ = true) { return Within(value, distanceRange, includ); }
    [[maybe_unused]] bool RangeTime(float value) { return Within(value, timeRange, true); }

private:
    static bool Within(float value, float& range, bool includ) {
        range = range == 0 ? std::abs(value) : range;
        return includ ? std::abs(value) <= range : std::abs(value) < range;
    }
    float time = 0, distance = 0, timeRange = 0, distanceRange = 0;
};

class TimeCustom {
public:
    [[maybe_unused]] static std::int64_t NowTicks() { return Clock::Now().ticks; }
    [[maybe_unused]] static DateTime TicksToDateTime(std::int64_t ticks) { return DateTime(ticks); }
};
}
