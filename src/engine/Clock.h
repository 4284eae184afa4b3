// Dates, spans of time and the wall clock. Instants are whole ticks of 100 ns since the first day of year 1, local time.
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

class Json;
struct Reading;

struct TimeSpan {
    static constexpr std::int64_t kSecond = 10'000'000;

    std::int64_t ticks = 0;

    static TimeSpan Seconds(double count) { return {std::int64_t(count * kSecond)}; }
    static TimeSpan Minutes(double count) { return Seconds(count * 60); }
    static TimeSpan Hours(double count) { return Seconds(count * 3600); }
    static TimeSpan Days(double count) { return Seconds(count * 86400); }

    // The parts that a clock would show: 26 hours are 1 day and 2 hours. Negative spans have negative parts.
    int days() const { return int(ticks / kSecond / 86400); }
    int hours() const { return int(ticks / kSecond / 3600 % 24); }
    int minutes() const { return int(ticks / kSecond / 60 % 60); }
    int seconds() const { return int(ticks / kSecond % 60); }

    double totalDays() const { return totalSeconds() / 86400; }
    double totalHours() const { return totalSeconds() / 3600; }
    double totalMinutes() const { return totalSeconds() / 60; }
    double totalSeconds() const { return double(ticks) / kSecond; }

    auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator+(TimeSpan other) const { return {ticks + other.ticks}; }
    TimeSpan operator-(TimeSpan other) const { return {ticks - other.ticks}; }
    TimeSpan operator-() const { return {-ticks}; }
};

// The smallest value, which is the default one, means "never".
struct DateTime {
    std::int64_t ticks = 0;

    DateTime() = default;
    explicit DateTime(std::int64_t ticks) : ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    // Reads what servers send and what Text() gives: "2024-05-01 13:07:45", "2024/5/1 9:05", "2024-05-01T13:07:45Z", …
    // Anything else is "never". A text with a time zone is turned into local time.
    static DateTime Parse(std::string_view text);

    std::string Text() const;                              // reads back unchanged
    // yyyy (four digits), yyy, MMM (English name), MM, M, dd, d, HH, H, mm, ss; other characters stand for themselves.
    std::string Text(std::string_view format) const;

    int year() const;
    int month() const;
    int day() const;
    int hour() const { return int(ticks / TimeSpan::kSecond / 3600 % 24); }
    int minute() const { return int(ticks / TimeSpan::kSecond / 60 % 60); }
    int second() const { return int(ticks / TimeSpan::kSecond % 60); }
    int dayOfWeek() const;                                 // Sunday is 0
    DateTime date() const;                                 // the start of its day
    bool isNever() const { return ticks == 0; }

    auto operator<=>(const DateTime&) const = default;
    DateTime operator+(TimeSpan span) const { return DateTime(ticks + span.ticks); }
    DateTime operator-(TimeSpan span) const { return DateTime(ticks - span.ticks); }
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
};
void ReadValue(const Json& from, DateTime& to, Reading& reading);
Json WriteValue(DateTime value);

namespace Clock {
DateTime Now();                    // the phone's local time
double realSeconds();              // since the start of the program, pauses included

// For tests and scripts: from Hold on both stand still and move only by Advance.
void Hold(DateTime now);
void Advance(TimeSpan span);       // also while the clock runs
void Release();
bool held();
}

// Adds up over start and stop.
class Stopwatch {
public:
    void Start();                  // goes on when it runs already
    void Stop();
    void Reset();                  // stops, too
    bool running() const { return runs; }
    TimeSpan elapsed() const;

private:
    bool runs = false;
    double since = 0, before = 0;
};
