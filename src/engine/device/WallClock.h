#pragma once
#include "engine/text/Date.h"

namespace engine {

/// The device's own date, which may be wrong and may jump.
struct WallClock {
    static Date Utc();
    /// From here on the device shows this date; it goes on with the App's real time.
    static void Set(const Date& date);
};

} // namespace engine
