/*
 * Converts between Unix time, calendar parts and text, with each moment held as whole UTC
 * milliseconds. Results of the constructor, FromUnix and Plus go through Clamped, so they stay
 * between FIRST and LAST. The zone is not stored: it is subtracted when parts become a moment and
 * added again when a moment is shown.
 */
#include "engine/text/Date.h"

#include <chrono>

namespace engine {

using std::chrono::days;
using std::chrono::floor;
using std::chrono::milliseconds;
using std::chrono::seconds;
using std::chrono::sys_days;
using std::chrono::sys_time;

namespace {

// Local time in the type of UTC time, so that the calendar functions of chrono can split it.
sys_time<milliseconds> InZone(int64_t utc, int zone) {
    return sys_time<milliseconds>(milliseconds(utc) + seconds(zone));
}

/// Far more than all dates; keeps sums below the range of an integer.
int64_t ToMilliseconds(double seconds) {
    constexpr double LIMIT = 1e12;
    // NaN counts as 0: FromUnix then gives 1970, and Plus changes nothing. Infinities end at the
    // limit, before llround would leave its range.
    return std::isnan(seconds) ? 0 : std::llround(std::clamp(seconds, -LIMIT, LIMIT) * 1000);
}

} // namespace

Date Date::Clamped(int64_t milliseconds) {
    Date date;
    date.milliseconds = std::clamp(milliseconds, FIRST, LAST);
    return date;
}

Date::Date(const DateParts& parts, int zone) {
    // Months carry into the year: month 13 of 2025 is January 2026, month 0 the December before.
    // The wider integer keeps the subtraction from overflowing.
    const std::chrono::year_month monthStart =
        std::chrono::year(std::clamp(parts.year, 1, 9999)) / std::chrono::January +
        std::chrono::months(int64_t{parts.month} - 1);
    // Counted from the first of the month, so day 0 is the last day of the month before.
    const auto day = sys_days(monthStart / 1) + days(int64_t{parts.day} - 1);
    const auto time = std::chrono::hours(parts.hour) + std::chrono::minutes(parts.minute) +
                      seconds(int64_t{parts.second} - zone) + std::chrono::milliseconds(parts.millisecond);
    *this = Clamped((day.time_since_epoch() + time) / std::chrono::milliseconds(1));
}

Date Date::FromUnix(double seconds) { return Clamped(ToMilliseconds(seconds)); }

double Date::UnixSeconds() const { return static_cast<double>(milliseconds) / 1000; }

// A plain division would round towards zero: -1 ms must give -1, not 0.
int64_t Date::WholeUnixSeconds() const { return floor<seconds>(InZone(milliseconds, 0)).time_since_epoch().count(); }

DateParts Date::Parts(int zone) const {
    const auto time = InZone(milliseconds, zone);
    // Rounding down keeps the clock part from going negative before 1970: -1 ms is 23:59:59.999 on
    // 1969-12-31.
    const auto day = floor<days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss clock(time - day);
    return {int(date.year()),
            static_cast<int>(unsigned(date.month())),
            static_cast<int>(unsigned(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count()),
            static_cast<int>(clock.subseconds().count())};
}

int Date::DayOfWeek(int zone) const {
    return static_cast<int>(std::chrono::weekday(floor<days>(InZone(milliseconds, zone))).c_encoding());
}

std::string Date::Text(int zone) const {
    const DateParts p = Parts(zone);
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", p.year, p.month, p.day, p.hour, p.minute, p.second);
}

Date Date::Plus(double seconds) const { return Clamped(milliseconds + ToMilliseconds(seconds)); }

double Date::operator-(const Date& earlier) const {
    // Subtracted as integers, so nothing is lost before the division.
    return static_cast<double>(milliseconds - earlier.milliseconds) / 1000;
}

} // namespace engine
