/*
 * Turns durations in seconds into text, picking units by the thresholds of a minute, an hour and a
 * day. Counts come from integer division, so a remainder is cut off and not rounded. The unit
 * words come from `Localizer`, except in the purely numeric form.
 */
#include "game/core/time/Clock.h"

#include "engine/text/Trim.h"
#include "game/localization/Localizer.h"

namespace game {

// 90061 seconds are 1 day with 3661 left, which gives 1 hour; the last 61 seconds are dropped.
// Below an hour the units are minutes and seconds, so 45 gives 0 minutes and 45 seconds.
std::string Clock::GetTimerString(std::int64_t seconds, bool trimmedResult) {
    struct Part {
        std::int64_t count;
        const char* unit;
    };
    Part larger{}, smaller{};
    if (seconds >= DAY_SECONDS) {
        larger = {seconds / DAY_SECONDS, "TimeDays"};
        smaller = {seconds % DAY_SECONDS / HOUR_SECONDS, "TimeHours"};
    } else if (seconds >= HOUR_SECONDS) {
        larger = {seconds / HOUR_SECONDS, "TimeHours"};
        smaller = {seconds % HOUR_SECONDS / MINUTE_SECONDS, "TimeMinutes"};
    } else {
        larger = {seconds / MINUTE_SECONDS, "TimeMinutes"};
        smaller = {seconds % MINUTE_SECONDS, "TimeSeconds"};
    }
    const auto write = [&](const Part& part) {
        return fmt::format("{}{}{}", part.count, trimmedResult ? " " : "", Localizer::GetText(part.unit));
    };
    if (trimmedResult && smaller.count == 0) return write(larger);
    return write(larger) + " " + write(smaller);
}

std::string Clock::GetTimerStringToKit(std::int64_t seconds) {
    const bool hasDays = seconds >= DAY_SECONDS;
    const bool hasHours = seconds >= HOUR_SECONDS;
    // Below a minute this is 0, and 7199 seconds count as 1 hour.
    const std::int64_t count = seconds / (hasDays ? DAY_SECONDS : hasHours ? HOUR_SECONDS : MINUTE_SECONDS);
    const char* unit = hasDays ? "DaysTitle" : hasHours ? "HoursTitle" : "TimeMinutes";
    return std::string(
        engine::Trimmed(fmt::format("{} {} {}", Localizer::GetText("ForTitle"), count, Localizer::GetText(unit))));
}

// Hours are not carried into days: 90061 gives "25:01:01".
std::string Clock::GetTimerStringHMS(std::int64_t seconds) {
    return fmt::format("{:02}:{:02}:{:02}", seconds / HOUR_SECONDS, seconds % HOUR_SECONDS / MINUTE_SECONDS,
                       seconds % MINUTE_SECONDS);
}

std::string Clock::GetTimerStringChat(std::int64_t seconds) {
    if (seconds < MINUTE_SECONDS) return {};
    if (seconds >= DAY_SECONDS) return "(" + Localizer::GetText("lblChatTimeDays", seconds / DAY_SECONDS) + ")";
    if (seconds >= HOUR_SECONDS) return "(" + Localizer::GetText("lblChatTimeHours", seconds / HOUR_SECONDS) + ")";
    return "(" + Localizer::GetText("lblChatTimeMinutes", seconds / MINUTE_SECONDS) + ")";
}

} // namespace game
