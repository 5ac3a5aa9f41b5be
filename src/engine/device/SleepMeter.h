#pragma once
#include <chrono>
#include <optional>

namespace engine {

/// How long the machine slept: what the clock that goes on in its sleep has gained on the one that stands still. A slow
/// frame is no sleep.
class SleepMeter {
public:
    using Nanoseconds = std::chrono::nanoseconds;

    /// Since the last call. The clock that goes on is read first: a program that is held up between the two readings
    /// has not slept.
    Nanoseconds Take(Nanoseconds goingOn, Nanoseconds standing) {
        constexpr Nanoseconds SHORTEST = std::chrono::milliseconds(100); // the readings are never quite at one time
        const Nanoseconds lead = goingOn - standing;
        if (!known) known = lead;
        return lead - *known < SHORTEST ? Nanoseconds(0) : lead - *std::exchange(known, lead);
    }

private:
    std::optional<Nanoseconds> known; ///< lead of the one over the other
};

} // namespace engine
