#pragma once
#include <cstdint>
#include <functional>

namespace server {

/// Seconds since 1970.
using ServerClock = std::function<std::int64_t()>;

/// The machine's clock, but when that is set back by up to a day, this one goes on until the server's end: running
/// games have been told when modules come and sales end. `steady` counts seconds from any moment.
ServerClock LastingClock(ServerClock machine, std::function<double()> steady);
ServerClock LastingClock();

inline constexpr std::int64_t DAY = 24 * 60 * 60;

/// The game counts its seconds from 1971.
constexpr std::int64_t GameClock(std::int64_t unixSeconds) { return unixSeconds - 365 * DAY; }
constexpr std::int64_t NextDay(std::int64_t unixSeconds) { return (unixSeconds / DAY + 1) * DAY; }
/// The next Monday, 0:00 UTC; 1970 began on a Thursday.
constexpr std::int64_t EndOfWeek(std::int64_t unixSeconds) {
    return ((unixSeconds / DAY + 3) / 7 + 1) * 7 * DAY - 3 * DAY;
}

} // namespace server
