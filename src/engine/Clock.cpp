#include "engine/Clock.h"

#include "engine/Json.h"

#include <charconv>
#include <chrono>
#include <cstdio>
#include <ctime>

namespace {
using namespace std::chrono;

constexpr std::int64_t kDay = 86400 * TimeSpan::kSecond;
constexpr std::int64_t kUnixDays = 719162;       // from the first day of year 1 to that of 1970

std::int64_t DayTicks(year_month_day date) {
    return (sys_days(date).time_since_epoch().count() + kUnixDays) * kDay;
}
year_month_day DateOf(std::int64_t ticks) {
    return year_month_day(sys_days(std::chrono::days(ticks / kDay - kUnixDays)));
}

// What local clocks show at a moment, minus what they show in Greenwich.
std::int64_t ZoneSeconds(std::time_t at) {
    std::tm local{};
    localtime_r(&at, &local);
    return local.tm_gmtoff;
}

const char* const kMonths[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

// Takes pieces off the front of a text.
struct Scanner {
    std::string_view rest;

    bool Take(char c) {
        if (rest.empty() || rest[0] != c) {
            return false;
        }
        rest.remove_prefix(1);
        return true;
    }
    bool TakeAny(std::string_view characters) {
        for (char c : characters) {
            if (Take(c)) {
                return true;
            }
        }
        return false;
    }
    bool Number(int& to, std::size_t mostDigits) {
        std::size_t length = 0;
        while (length < rest.size() && length < mostDigits && rest[length] >= '0' && rest[length] <= '9') {
            length++;
        }
        std::from_chars(rest.data(), rest.data() + length, to);
        rest.remove_prefix(length);
        return length > 0;
    }
};

// Goes on while the device sleeps.
double Uptime() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}
const double programStart = Uptime();

bool holding = false;
DateTime heldNow;
double heldSeconds = 0;
TimeSpan shift;                                  // by Advance while the clock runs
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day))};
    if (year >= 1 && year <= 9999 && date.ok()) {
        ticks = DayTicks(date) + ((hour * 60ll + minute) * 60 + second) * TimeSpan::kSecond;
    }
}

DateTime DateTime::Parse(std::string_view text) {
    while (!text.empty() && (text.front() == ' ' || text.front() == '\t')) {
        text.remove_prefix(1);
    }
    while (!text.empty() && std::string_view(" \t\r\n").find(text.back()) != std::string_view::npos) {
        text.remove_suffix(1);
    }
    Scanner scan{text};
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (!scan.Number(year, 4) || !scan.TakeAny("-/") || !scan.Number(month, 2) || !scan.TakeAny("-/") ||
        !scan.Number(day, 2) || year < 1 || !year_month_day(std::chrono::year(year), std::chrono::month(unsigned(month)),
                                                std::chrono::day(unsigned(day))).ok()) {
        return {};
    }
    std::int64_t fraction = 0;
    if (scan.TakeAny(" T")) {
        if (!scan.Number(hour, 2) || !scan.Take(':') || !scan.Number(minute, 2) ||
            (scan.Take(':') && !scan.Number(second, 2)) || hour > 23 || minute > 59 || second > 59) {
            return {};
        }
        if (scan.Take('.')) {
            std::int64_t unit = TimeSpan::kSecond;
            for (int digit = 0; scan.Number(digit, 1);) {
                unit /= 10;
                fraction += digit * unit;
            }
        }
    }
    DateTime result(year, month, day, hour, minute, second);
    result.ticks += fraction;
    if (scan.rest.empty()) {
        return result;
    }
    int zoneHour = 0, zoneMinute = 0;
    if (!scan.Take('Z')) {
        int sign = scan.Take('+') ? 1 : scan.Take('-') ? -1 : 0;
        if (!sign || !scan.Number(zoneHour, 2)) {
            return {};
        }
        scan.Take(':');
        scan.Number(zoneMinute, 2);
        zoneHour *= sign;
        zoneMinute *= sign;
    }
    if (!scan.rest.empty()) {
        return {};
    }
    result = result - TimeSpan::Minutes(zoneHour * 60 + zoneMinute);
    return result + TimeSpan::Seconds(double(ZoneSeconds((result.ticks - kUnixDays * kDay) / TimeSpan::kSecond)));
}

std::string DateTime::Text() const {
    std::string text = Text("yyyy-MM-dd HH:mm:ss");
    if (std::int64_t fraction = ticks % TimeSpan::kSecond) {
        char digits[24];
        std::snprintf(digits, sizeof digits, ".%07lld", static_cast<long long>(fraction));
        text += digits;
    }
    return text;
}

std::string DateTime::Text(std::string_view format) const {
    std::string text;
    for (std::size_t i = 0; i < format.size();) {
        char kind = format[i];
        std::size_t length = 0;
        while (i + length < format.size() && format[i + length] == kind) {
            length++;
        }
        int value = kind == 'y' ? year() : kind == 'M' ? month() : kind == 'd' ? day() : kind == 'H' ? hour()
                  : kind == 'm' ? minute() : kind == 's' ? second() : -1;
        if (value < 0) {
            text.append(length, kind);
        } else if (kind == 'M' && length == 3) {
            text += kMonths[value - 1];
        } else {
            std::string digits = std::to_string(value);
            text.append(length > digits.size() ? length - digits.size() : 0, '0');
            text += digits;
        }
        i += length;
    }
    return text;
}

int DateTime::year() const { return int(DateOf(ticks).year()); }
int DateTime::month() const { return int(unsigned(DateOf(ticks).month())); }
int DateTime::day() const { return int(unsigned(DateOf(ticks).day())); }
int DateTime::dayOfWeek() const { return int((ticks / kDay + 1) % 7); }
DateTime DateTime::date() const { return DateTime(ticks - ticks % kDay); }

void ReadValue(const Json& from, DateTime& to, Reading&) {
    if (!from.isNull()) {
        to = DateTime::Parse(from.asText());
    }
}
Json WriteValue(DateTime value) { return Json(value.isNever() ? "" : value.Text()); }

namespace Clock {
DateTime Now() {
    if (holding) {
        return heldNow;
    }
    auto now = system_clock::now();
    std::int64_t ticks = duration_cast<std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::kSecond>>>(
        now.time_since_epoch()).count();
    return DateTime(ticks + kUnixDays * kDay + ZoneSeconds(system_clock::to_time_t(now)) * TimeSpan::kSecond) + shift;
}
double realSeconds() {
    return holding ? heldSeconds : Uptime() - programStart + shift.totalSeconds();
}

void Hold(DateTime now) {
    heldSeconds = realSeconds();
    heldNow = now;
    holding = true;
}
void Advance(TimeSpan span) {
    if (holding) {
        heldNow = heldNow + span;
        heldSeconds += span.totalSeconds();
    } else {
        shift = shift + span;
    }
}
void Release() { holding = false; }
bool held() { return holding; }
}

void Stopwatch::Start() {
    if (!runs) {
        since = Clock::realSeconds();
        runs = true;
    }
}
void Stopwatch::Stop() {
    before = elapsed().totalSeconds();
    runs = false;
}
void Stopwatch::Reset() { *this = {}; }
TimeSpan Stopwatch::elapsed() const {
    return TimeSpan::Seconds(before + (runs ? Clock::realSeconds() - since : 0));
}
