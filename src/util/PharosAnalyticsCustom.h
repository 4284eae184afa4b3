// Tells the makers' statistics that a player has come, and once whether the player came back on the next day.
#pragma once

#include "util/Analytics.h"
#include "util/ContinuousMeasurement.h"

class PharosAnalyticsCustom {
public:
    static void Initialize(const std::string& userId) {        // with the id of each answer to an upload
        if (!userId.empty()) {
            Analytics::Event("login");
            ContinuousMeasurement(8, 24, "Login_8_24").Measure();
        }
    }
};
