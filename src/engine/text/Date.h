#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// A date and time of day as a calendar and a clock show it.
struct DateParts {
    int year = 1, month = 1, day = 1; ///< month and day from 1
    int hour = 0, minute = 0, second = 0, millisecond = 0;

    bool operator==(const DateParts&) const = default;
};

/// A moment from the year 1 to 9999, to the millisecond. Today's calendar rules hold for all years. The zone is seconds
/// ahead of UTC: 10800 for Moscow.
class Date {
public:
    Date() = default;                                    ///< the smallest date: 0001-01-01 00:00 UTC
    explicit Date(const DateParts& parts, int zone = 0); ///< days and hours beyond their range carry over
    static Date FromUnix(double seconds);                ///< seconds since 1970-01-01 00:00 UTC

    double UnixSeconds() const;
    int64_t WholeUnixSeconds() const; ///< rounded down
    DateParts Parts(int zone = 0) const;
    int DayOfWeek(int zone = 0) const;    ///< 0 is Sunday
    std::string Text(int zone = 0) const; ///< "2026-08-03 14:05:00"

    Date Plus(double seconds) const;             ///< stops at the first and the last date
    double operator-(const Date& earlier) const; ///< in seconds
    auto operator<=>(const Date&) const = default;

private:
    static Date Clamped(int64_t milliseconds);
    static constexpr int64_t FIRST = -62'135'596'800'000;
    static constexpr int64_t LAST = 253'402'300'799'999;

    int64_t milliseconds = FIRST; ///< since 1970-01-01 00:00 UTC
};

} // namespace engine
