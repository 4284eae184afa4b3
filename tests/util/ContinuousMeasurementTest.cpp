/*
 * Moves the clock between two calls of Measure and checks that the second one counts as finished
 * from 8 to 32 hours after the first, both ends included: 8 + 24.
 */
#include "Game.h"

#include "engine/Clock.h"
#include "util/ContinuousMeasurement.h"

TEST(ContinuousMeasurement, TellsOfAReturnWithinItsTime) {
    const struct { double hours; bool told; } cases[] = {{7.9, false}, {8, true}, {32, true}, {32.1, false}};
    for (const auto& [hours, told] : cases) {
        ContinuousMeasurement measurement(8, 24, "Login_8_24");
        measurement.Delete();
        measurement.Measure();
        EXPECT_FALSE(measurement.IsFinish());
        Clock::Advance(TimeSpan::Hours(hours));
        measurement.Measure();
        EXPECT_EQ(measurement.IsFinish(), told) << hours;
    }
}
