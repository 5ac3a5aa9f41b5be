#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "server/ServerClock.h"

namespace server {

/// Lets each key do something so many times at once, and from then on once in each interval.
class Throttle {
public:
    Throttle(int atOnce, std::int64_t intervalSeconds) : atOnce(atOnce), interval(intervalSeconds) {}

    /// Counts the attempt, if it is allowed.
    bool Allows(const std::string& key, UnixSecond now) {
        const UnixSecond latest = now + atOnce * interval;
        if (now >= nextSweep || nextSweep > now + interval) { // or the clock was ahead, and has been set back
            std::erase_if(restedAt, [&](const auto& entry) { return entry.second <= now || entry.second > latest; });
            nextSweep = now + interval;
        }
        UnixSecond& rested = restedAt[key];
        const UnixSecond next = std::max(rested, now) + interval;
        if (next > latest) return false;
        rested = next;
        return true;
    }

private:
    int atOnce;
    std::int64_t interval;
    UnixSecond nextSweep;
    std::map<std::string, UnixSecond> restedAt; ///< from when the key has all its attempts again
};

} // namespace server
