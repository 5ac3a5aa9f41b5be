/*
 * Checks dates as seconds since 1970 against calendar parts in a zone, in both directions and at
 * the ends of the range. A zone is given in seconds east of UTC, and it affects parts and weekdays
 * but not Text.
 */
#include "engine/text/Date.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DateTest, ConvertsBothWays) {
    struct Row {
        DateParts parts;
        int zone;
        double unixSeconds;
        const char* utcText;
        int dayOfWeek;
    };
    constexpr int MOSCOW = 3 * 3600;
    // Midnight in Moscow is 21:00 UTC of the day before, so the seconds are 31,536,000 - 10,800.
    // The weekday still belongs to the zone's date, a Friday, 5. The year 1900 was no leap year,
    // unlike 2024.
    const Row rows[] = {
        {{1970, 1, 1}, 0, 0, "1970-01-01 00:00:00", 4},
        {{1971, 1, 1}, 0, 31'536'000, "1971-01-01 00:00:00", 5},
        {{1971, 1, 1}, MOSCOW, 31'536'000 - MOSCOW, "1970-12-31 21:00:00", 5},
        {{2024, 2, 29, 23, 59, 59, 250}, 0, 1709251199.25, "2024-02-29 23:59:59", 4},
        {{1900, 3, 1}, 0, -2203891200, "1900-03-01 00:00:00", 4},
        {{1, 1, 1}, 0, -62135596800, "0001-01-01 00:00:00", 1},
        {{9999, 12, 31, 23, 59, 59, 999}, 0, 253402300799.999, "9999-12-31 23:59:59", 5},
    };
    for (const Row& row : rows) {
        SCOPED_TRACE(row.utcText);
        const Date date(row.parts, row.zone);
        EXPECT_DOUBLE_EQ(date.UnixSeconds(), row.unixSeconds);
        EXPECT_EQ(date, Date::FromUnix(row.unixSeconds));
        EXPECT_EQ(date.Text(), row.utcText);
        EXPECT_EQ(date.Parts(row.zone), row.parts);
        EXPECT_EQ(date.DayOfWeek(row.zone), row.dayOfWeek);
    }
}

TEST(DateTest, DifferencesAndLimits) {
    const Date start({2024, 2, 28});
    // 2024 has a 29 February, so these dates are two days apart.
    EXPECT_EQ(Date({2024, 3, 1}) - start, 2 * 86400);
    // Whole seconds are rounded down and not towards zero, so -0.5 becomes -1.
    EXPECT_EQ(start.Plus(-0.5).WholeUnixSeconds(), start.WholeUnixSeconds() - 1);
    EXPECT_EQ(Date::FromUnix(-0.5).WholeUnixSeconds(), -1);
    EXPECT_LT(start, start.Plus(0.001));
    // Month 14 of 2023 is February 2024, its day 30 is 1 March, and hour 25 moves on to 01:00 on
    // the 2nd.
    EXPECT_EQ(Date({2023, 14, 30, 25}).Text(), "2024-03-02 01:00:00"); // parts beyond their range carry over
    EXPECT_EQ(Date::FromUnix(-INFINITY), Date());
    // Times beyond the range stop at its ends, while NaN gives 1970.
    EXPECT_EQ(Date::FromUnix(1e300).Text(), "9999-12-31 23:59:59");
    EXPECT_EQ(Date::FromUnix(NAN).UnixSeconds(), 0);
}

} // namespace
} // namespace engine
