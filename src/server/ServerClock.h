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

} // namespace server
