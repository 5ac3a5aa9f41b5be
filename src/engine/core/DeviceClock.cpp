/*
 * Keeps for each App the UTC moment at which Time::RealNow() was zero and adds the current
 * RealNow() when asked, so the system clock is read once. The zone is kept as a name, and
 * LocalOffset looks up its rules on each call.
 */
#include "engine/core/DeviceClock.h"

#include <unicode/timezone.h>

#include <chrono>
#include <memory>

#include "engine/core/App.h"

namespace engine {

namespace {

std::string DeviceZone() {
    const std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::detectHostTimeZone());
    icu::UnicodeString id;
    std::string name;
    return zone->getID(id).toUTF8String(name);
}

struct ClockState {
    ClockState() = default;
    ClockState(const ClockState&) = delete; // reads the device anew for each App

    Date atStart =
        Date::FromUnix(std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count())
            .Plus(-Time::RealNow());
    std::string zone = DeviceZone();
};

PerApp<ClockState> device;

} // namespace

Date DeviceClock::Utc() { return device->atStart.Plus(Time::RealNow()); }
void DeviceClock::SetUtc(const Date& now) { device->atStart = now.Plus(-Time::RealNow()); }

const std::string& DeviceClock::TimeZone() { return device->zone; }
void DeviceClock::SetTimeZone(std::string name) { device->zone = std::move(name); }

int DeviceClock::LocalOffset(const Date& utc) {
    const std::unique_ptr<icu::TimeZone> zone(
        icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(device->zone)));
    std::int32_t raw = 0;
    std::int32_t summer = 0;
    UErrorCode status = U_ZERO_ERROR;
    // ICU takes and gives milliseconds; false says that the date is UTC. One hour raw and one of
    // summer time give (3600000 + 3600000) / 1000 = 7200.
    zone->getOffset(utc.UnixSeconds() * 1000, false, raw, summer, status);
    return (raw + summer) / 1000;
}

} // namespace engine
