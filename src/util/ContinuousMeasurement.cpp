/*
 * Reports once that a player came back within a window of time. The first moment and the finished
 * mark lie in the preferences under SaveKey, so they outlast a run.
 */
#include "util/ContinuousMeasurement.h"

#include "engine/Preferences.h"
#include "util/Analytics.h"

// EventName is declared before SaveKey, so it is already filled when it has to serve as the key.
ContinuousMeasurement::ContinuousMeasurement(double next, double period, std::string eventName, std::string saveKey)
    : Next(TimeSpan::Hours(next)), Period(TimeSpan::Hours(period)), EventName(std::move(eventName)),
      SaveKey(saveKey.empty() ? EventName : std::move(saveKey)) {}

bool ContinuousMeasurement::IsFinish() const { return Preferences::GetInt(SaveKey + ".IsFinish") == 1; }
DateTime ContinuousMeasurement::FirstTime() const {
    return DateTime::Parse(Preferences::GetText(SaveKey + ".FirstTime"));
}

void ContinuousMeasurement::Measure() {
    if (IsFinish()) {
        return;
    }
    const DateTime now = Clock::Now();
    if (FirstTime().isNever()) {
        Preferences::SetText(SaveKey + ".FirstTime", now.Text());
        Preferences::Save();
    }
    const DateTime start = FirstTime() + Next;
    // With 8 and 24 the window reaches from hour 8 to hour 32, both ends included. A start before
    // it only waits; after it, nothing is sent unless Delete clears the first moment.
    if (start <= now && now <= start + Period) {
        Analytics::Event(EventName);
        Preferences::SetInt(SaveKey + ".IsFinish", 1);
        Preferences::Save();
    }
}

void ContinuousMeasurement::Delete() {
    Preferences::Delete(SaveKey + ".FirstTime");
    Preferences::Delete(SaveKey + ".IsFinish");
}
