#pragma once
#include <cstdint>
#include <type_traits>

#include "engine/core/Time.h"

namespace game {

namespace detail {
/// Not-a-number equals itself here.
template <class T>
bool IsSame(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>) {
        if (a != a && b != b) return true;
    }
    return a == b;
}
} // namespace detail

/// A value that knows when it last changed.
template <class T>
struct ValueTimer {
    void SetValue(const T& newValue) {
        if (!detail::IsSame(value, newValue)) lastChanged = engine::Time::Now();
        value = newValue;
    }
    const T& GetValue() const { return value; }
    /// Whether it changed within the last `duration` seconds.
    bool CheckChangedDuring(double duration) const { return engine::Time::Now() - lastChanged <= duration; }

    T value{};
    double lastChanged = 0; ///< game time
};

/// A value that tells whether a new one differs, so that costly work follows real changes only.
template <class T>
class CachedValue {
public:
    CachedValue() = default;
    CachedValue(T value) : lastValue(std::move(value)), isFirstSet(true) {}
    operator const T&() const { return lastValue; }

    /// True also for the first one after the cache was made from a value.
    bool SetAndCheckValueUpdated(const T& value) {
        const bool isUpdated = isFirstSet || !detail::IsSame(value, lastValue);
        lastValue = value;
        isFirstSet = false;
        return isUpdated;
    }

private:
    T lastValue{};
    bool isFirstSet = false;
};

/// A value worked out at most once a frame:
/// `return onGround.IsUpdated() ? onGround.LastValue() : onGround.GetUpdatedValue(FindGround());`
template <class T>
class CachedValueFrame {
public:
    CachedValueFrame() = default;
    CachedValueFrame(T value) : lastValue(std::move(value)), lastFrameUpdated(engine::Time::Frame()) {}
    operator const T&() const { return lastValue; }

    bool IsUpdated() const { return lastFrameUpdated == engine::Time::Frame(); }
    const T& LastValue() const { return lastValue; }
    const T& GetUpdatedValue(T value) {
        *this = CachedValueFrame(std::move(value));
        return lastValue;
    }

private:
    T lastValue{};
    std::int64_t lastFrameUpdated = 0;
};

} // namespace game
