/*
 * Turns floating-point numbers into integers without the undefined result of a cast out of range:
 * each conversion rounds in its own way and leaves the rest to Saturate.
 */
#include "engine/math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {
namespace {

template <class Int>
Int Saturate(double whole) {
    // The smallest value is a power of two and so exact as a double; the largest int64 is not.
    constexpr double LOWEST = static_cast<double>(std::numeric_limits<Int>::min());
    // Not-a-number fails both comparisons below and would reach the cast.
    if (std::isnan(whole)) return 0;
    if (whole < LOWEST) return std::numeric_limits<Int>::min();
    // -LOWEST is the first value beyond the range: 2147483648 for int32, so 2147483647 still
    // passes.
    if (whole >= -LOWEST) return std::numeric_limits<Int>::max();
    return static_cast<Int>(whole);
}

} // namespace

template <class Int>
Int Truncate(double value) {
    return Saturate<Int>(std::trunc(value));
}
template <class Int>
Int Nearest(double value) {
    return Saturate<Int>(std::nearbyint(value));
}
template <class Int>
Int Floor(double value) {
    return Saturate<Int>(std::floor(value));
}
template <class Int>
Int Ceil(double value) {
    return Saturate<Int>(std::ceil(value));
}

// The bodies stand in this file, so other files can link just these two types.
template int32_t Truncate(double);
template int64_t Truncate(double);
template int32_t Nearest(double);
template int64_t Nearest(double);
template int32_t Floor(double);
template int64_t Floor(double);
template int32_t Ceil(double);
template int64_t Ceil(double);

float Asin(float sine) { return std::asin(std::clamp(sine, -1.0f, 1.0f)); }
float Acos(float cosine) { return std::acos(std::clamp(cosine, -1.0f, 1.0f)); }

} // namespace engine
