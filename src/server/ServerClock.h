#pragma once
#include <cstdint>
#include <functional>

#include "rules/Seconds.h"

namespace server {

using rules::ClockSecond;
using rules::UnixSecond;

using ServerClock = std::function<UnixSecond()>; ///< whole

/// The machine's clock, but when that is set back by up to a day, this one goes on until the server's end: running
/// games have been told when modules come and sales end. `steady` counts seconds from any moment.
ServerClock LastingClock(ServerClock machine, std::function<double()> steady);
ServerClock LastingClock();

inline constexpr std::int64_t DAY = 24 * 60 * 60;

} // namespace server
