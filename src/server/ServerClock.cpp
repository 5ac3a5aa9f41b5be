#include "server/ServerClock.h"

#include <chrono>

namespace server {

ServerClock LastingClock(ServerClock machine, std::function<double()> steady) {
    std::int64_t latest = machine();
    double latestAt = steady();
    return [=]() mutable {
        const std::int64_t now = machine(), own = latest + static_cast<std::int64_t>(steady() - latestAt);
        if (now < own && own - now <= DAY) return own;
        latest = now;
        latestAt = steady();
        return now;
    };
}

ServerClock LastingClock() {
    using namespace std::chrono;
    return LastingClock([] { return system_clock::to_time_t(system_clock::now()); },
                        [] { return duration<double>(steady_clock::now().time_since_epoch()).count(); });
}

} // namespace server
