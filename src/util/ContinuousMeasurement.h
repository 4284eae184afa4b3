// Does the player come back? Notes the first start, and tells the statistics once when there is another one within a
// certain time: from `next` hours after it on, for `period` hours.
//
//     ContinuousMeasurement(8, 24, "Login_8_24").Measure();     at each start
#pragma once

#include "engine/Clock.h"

#include <string>

class ContinuousMeasurement {
public:
    ContinuousMeasurement(double next, double period, std::string eventName, std::string saveKey = "");

    void Measure();
    void Delete();                               // the next one begins anew
    bool IsFinish() const;                       // the return was told
    DateTime FirstTime() const;                  // the first moment there is, when there was no start yet

private:
    TimeSpan Next, Period;
    std::string EventName, SaveKey;
};
