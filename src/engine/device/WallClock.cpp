#include "engine/device/WallClock.h"

#include <chrono>

#include "engine/core/PerApp.h"
#include "engine/core/Time.h"

namespace engine {

namespace {
/// The date at which the App's real time was 0; none: the computer's clock counts.
PerApp<std::optional<Date>> start;
} // namespace

Date WallClock::Utc() {
    if (*start) return (*start)->Plus(Time::RealNow());
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return Date::FromUnix(std::chrono::duration<double>(now).count());
}

void WallClock::Set(const Date& date) { *start = date.Plus(-Time::RealNow()); }

} // namespace engine
