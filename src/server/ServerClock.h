#pragma once
#include <cstdint>
#include <functional>

namespace server {

/// Seconds since 1970.
using ServerClock = std::function<std::int64_t()>;

inline constexpr std::int64_t DAY = 24 * 60 * 60;

/// The game counts its seconds from 1971.
constexpr std::int64_t GameClock(std::int64_t unixSeconds) { return unixSeconds - 365 * DAY; }
constexpr std::int64_t NextDay(std::int64_t unixSeconds) { return (unixSeconds / DAY + 1) * DAY; }
/// The next Monday, 0:00 UTC; 1970 began on a Thursday.
constexpr std::int64_t EndOfWeek(std::int64_t unixSeconds) {
    return ((unixSeconds / DAY + 3) / 7 + 1) * 7 * DAY - 3 * DAY;
}

} // namespace server
