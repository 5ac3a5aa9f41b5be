#pragma once
#include <cstdint>
#include <string>

#include "engine/text/Date.h"
#include "rules/Seconds.h"

namespace game {

using rules::ClockSecond;
using rules::UnixSecond;

/// Unix seconds as dates, and durations as players read them.
class Clock {
public:
    static constexpr int MINUTE_SECONDS = 60;
    static constexpr int HOUR_SECONDS = 3'600;
    static constexpr int DAY_SECONDS = 86'400;
    static constexpr int MONTH_SECONDS = 2'592'000; ///< 30 days
    static constexpr int YEAR_SECONDS = 31'536'000; ///< 365 days

    static engine::Date UnixTimeStampToDateTime(double seconds) { return engine::Date::FromUnix(seconds); }
    static double DateTimeToUnixTimeStamp(const engine::Date& date) {
        return static_cast<double>(date.WholeUnixSeconds());
    }

    /// Two units: "1d 1h". Trimmed: "1 d 1 h", and a smaller unit of 0 is left out.
    static std::string GetTimerString(std::int64_t seconds, bool trimmedResult);
    /// "for 3 days": the largest unit alone.
    static std::string GetTimerStringToKit(std::int64_t seconds);
    /// "01:02:05"
    static std::string GetTimerStringHMS(std::int64_t seconds);
    /// The age of a chat line in brackets; empty below a minute.
    static std::string GetTimerStringChat(std::int64_t seconds);
};

} // namespace game
