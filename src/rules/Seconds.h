#pragma once
#include <compare>
#include <cstdint>
#include <type_traits>

#include "engine/math/Numbers.h"
#include "engine/value/Value.h"

namespace rules {

/// A moment on one of the two clocks of game and server, which lie 365 days apart. Moments of different clocks don't
/// mix.
template <class Epoch>
struct Second {
    Second() = default;
    template <class Number>
    requires std::is_arithmetic_v<Number>
    constexpr explicit Second(Number seconds) : seconds(static_cast<double>(seconds)) {}

    explicit Second(const engine::Value& stored) : seconds(stored.AsDouble()) {}
    /// As the server stores and sends it.
    operator engine::Value() const { return Whole(); }

    std::int64_t Whole() const { return engine::Floor<std::int64_t>(seconds); }

    friend auto operator<=>(const Second&, const Second&) = default;
    friend constexpr double operator-(Second later, Second earlier) { return later.seconds - earlier.seconds; }
    friend constexpr Second operator+(Second moment, double seconds) { return Second(moment.seconds + seconds); }
    friend constexpr Second operator-(Second moment, double seconds) { return Second(moment.seconds - seconds); }

    double seconds = 0;
};

/// Since 1970: all times but those below, also in profile and battles.
using UnixSecond = Second<struct UnixEpoch>;
/// Since 1971: stamps of saves and battles, visits, and ends of deliveries, rents, super weapons and the wheel's pause.
using ClockSecond = Second<struct ClockEpoch>;

constexpr double TIME_BUGFIX_1970_SECONDS = 31'536'000; ///< the Unix second with which the clock begins

constexpr UnixSecond ToUnix(ClockSecond moment) { return UnixSecond(moment.seconds + TIME_BUGFIX_1970_SECONDS); }
constexpr ClockSecond ToClock(UnixSecond moment) { return ClockSecond(moment.seconds - TIME_BUGFIX_1970_SECONDS); }

} // namespace rules
