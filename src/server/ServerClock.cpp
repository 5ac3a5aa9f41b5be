/*
 * Wraps a machine's clock so that a small step back doesn't show, by counting on from the last
 * reading accepted.
 */
#include "server/ServerClock.h"

#include <chrono>
#include <cmath>

namespace server {

ServerClock LastingClock(ServerClock machine, std::function<double()> steady) {
    UnixSecond latest = machine();
    double latestAt = steady();
    return [=]() mutable {
        // If the machine said 5000 and ten steady seconds later says 4400, `own` is 5010 and is
        // returned. `latest` and `latestAt` stay as they are then, so cut fractions don't add up.
        const UnixSecond now = machine(), own = latest + std::trunc(steady() - latestAt);
        if (now < own && own - now <= DAY) return own;
        latest = now;
        latestAt = steady();
        return now;
    };
}

ServerClock LastingClock() {
    using namespace std::chrono;
    return LastingClock([] { return UnixSecond(system_clock::to_time_t(system_clock::now())); },
                        [] { return duration<double>(steady_clock::now().time_since_epoch()).count(); });
}

} // namespace server
