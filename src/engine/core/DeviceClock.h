#pragma once
#include <string>

#include "engine/text/Date.h"

namespace engine {

/// The device's clock and time zone, which the player may have set wrong. It runs on while the app is paused.
struct DeviceClock {
    static Date Utc();
    static int LocalOffset(const Date& utc); ///< seconds ahead of UTC at that moment
    static const std::string& TimeZone();    ///< "Europe/Moscow"

    // For tests.
    static void SetUtc(const Date& now);
    static void SetTimeZone(std::string name);
};

} // namespace engine
