// Dates, chance and numbers as texts.
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

#include <gtest/gtest.h>

#include <ctime>
#include <set>

TEST(DateTime, ReadsWhatServersSend) {
    setenv("TZ", "Asia/Tokyo", 1);
    tzset();
    const DateTime full(2024, 5, 1, 13, 7, 45);
    struct Case { const char* text; DateTime expected; };
    for (auto& [text, expected] : std::initializer_list<Case>{
             {"2024-05-01 13:07:45", full},
             {" 2024/5/1 13:07:45\n", full},
             {"2024-05-01T13:07:45", full},
             {"2024-05-01T04:07:45Z", full},
             {"2024-05-01T04:07:45.000+00:00", full},
             {"2024-05-01T06:07:45+0200", full},
             {"2024/5/1 9:05", DateTime(2024, 5, 1, 9, 5)},
             {"2024-02-29", DateTime(2024, 2, 29)},
             {"2024-05-01 13:07:45.25", full + TimeSpan::Seconds(0.25)},
             {"2023-02-29", {}}, {"2024-13-01", {}}, {"2024-05-01 24:00:00", {}}, {"2024-05-01 13", {}},
             {"2024-05-01 13:07:45 or so", {}}, {"0000-00-00 00:00:00", {}}, {"", {}}, {"soon", {}}}) {
        EXPECT_EQ(DateTime::Parse(text).Text(), expected.Text()) << text;
    }
    EXPECT_TRUE(DateTime::Parse("never").isNever());
}

TEST(DateTime, IsWrittenInTheFormsThatTheGameUses) {
    const DateTime date(2024, 5, 1, 9, 7, 45);
    EXPECT_EQ(date.Text("yyyy-MM-dd-HH-mm-ss"), "2024-05-01-09-07-45");
    EXPECT_EQ(date.Text("yyy/M/d H:mm"), "2024/5/1 9:07");
    EXPECT_EQ(date.Text("MMM/d/yyy H:mm"), "May/1/2024 9:07");
    EXPECT_EQ(date.dayOfWeek(), 3);
    EXPECT_EQ(date.date(), DateTime(2024, 5, 1));
    EXPECT_EQ(DateTime(1970, 1, 1).ticks, 621355968000000000);

    const DateTime precise(date.ticks + 1234567);
    EXPECT_EQ(DateTime::Parse(precise.Text()), precise);
    EXPECT_EQ(DateTime::Parse(DateTime().Text()), DateTime());
}

TEST(Clock, HeldMovesOnlyWhenTold) {
    Clock::Hold(DateTime(2024, 12, 31, 23, 59, 59));
    const double before = Clock::realSeconds();
    Stopwatch watch;
    watch.Start();
    Clock::Advance(TimeSpan::Hours(26.5));
    watch.Stop();
    Clock::Advance(TimeSpan::Seconds(5));
    EXPECT_EQ(Clock::Now().Text(), "2025-01-02 02:30:04");
    EXPECT_DOUBLE_EQ(Clock::realSeconds() - before, 26.5 * 3600 + 5);
    EXPECT_EQ(watch.elapsed().days(), 1);
    EXPECT_EQ(watch.elapsed().hours(), 2);
    EXPECT_EQ(watch.elapsed().minutes(), 30);
    EXPECT_DOUBLE_EQ(watch.elapsed().totalHours(), 26.5);
    Clock::Release();
    EXPECT_GT(Clock::Now(), DateTime(2024, 1, 1));
}

TEST(Random, StaysInItsRangeAndRepeats) {
    Random::Seed(7);
    std::set<int> seen;
    float least = 9, most = -9;
    for (int i = 0; i < 2000; i++) {
        seen.insert(Random::Range(-2, 3));
        float real = Random::Range(-1.5f, 0.1f);
        least = std::min(least, real);
        most = std::max(most, real);
    }
    EXPECT_EQ(seen, (std::set<int>{-2, -1, 0, 1, 2}));
    EXPECT_GE(least, -1.5f);
    EXPECT_LT(least, -1.49f);
    EXPECT_LE(most, 0.1f);
    EXPECT_EQ(Random::Range(5, 5), 5);
    EXPECT_EQ(Random::Range(5, 2), 5);
    EXPECT_LE(Random::Range(INT_MIN, INT_MAX), INT_MAX - 1);

    Random::Seed(7);
    std::string guid = Random::Guid();
    Random::Seed(7);
    EXPECT_EQ(Random::Guid(), guid);
    EXPECT_NE(Random::Guid(), guid);
    EXPECT_EQ(guid.size(), 36u);
    EXPECT_EQ(guid.find_first_not_of("0123456789abcdef-"), std::string::npos);
}

TEST(Numbers, AreWrittenTheSameEverywhere) {
    EXPECT_EQ(NumberText(12.3f), "12.3");
    EXPECT_EQ(NumberText(0.1f + 0.2f), "0.3");
    EXPECT_EQ(NumberText(100000.0f), "100000");
    EXPECT_EQ(NumberText(-0.0f), "0");
    EXPECT_EQ(NumberText(7, 3), "007");
    EXPECT_EQ(NumberText(-7, 2), "-07");
    EXPECT_EQ(NumberText(1234, 2), "1234");
    EXPECT_EQ(AmountText(999), "999");
    EXPECT_EQ(AmountText(-999), "-999");
    EXPECT_EQ(AmountText(1234567), "1,234,567");
    EXPECT_EQ(AmountText(-12480), "-12,480");
}

TEST(Numbers, AreReadStrictly) {
    struct Case { const char* text; std::optional<int> expected; };
    for (auto& [text, expected] : std::initializer_list<Case>{
             {"12", 12}, {" -3\n", -3}, {"+4", 4}, {"007", 7}, {"-2147483648", INT_MIN}, {"2147483648", {}}, {"", {}},
             {" ", {}}, {"+", {}}, {"+-4", {}}, {"1.0", {}}, {"1 2", {}}, {"0x1", {}}}) {
        EXPECT_EQ(ReadInt(text), expected) << '"' << text << '"';
    }
    EXPECT_EQ(ReadFloat(" 1.5 "), 1.5f);
    EXPECT_FALSE(ReadFloat("nan"));
    EXPECT_EQ(RoundToInt(2.5f), 2);
    EXPECT_EQ(RoundToInt(-3.5f), -4);
    EXPECT_EQ(RoundAwayFromZero(2.5f), 3);
    EXPECT_EQ(Lerp(2.0f, 4.0f, 1.5f), 4.0f);
}
