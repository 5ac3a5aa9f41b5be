#pragma once
#include <cstdint>
#include <type_traits>

namespace engine {

// Conversions to whole numbers, the only way from a float to an integer in this tree: `Truncate(x)` gives an int32,
// `Truncate<int64_t>(x)` an int64. Out of range saturates, not-a-number gives 0.
template <class Int = int32_t>
Int Truncate(double value);
template <class Int = int32_t>
Int Nearest(double value); ///< halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4
template <class Int = int32_t>
Int Floor(double value);
template <class Int = int32_t>
Int Ceil(double value);

/// a / b as a fraction (two whole numbers too), or 0 when b is 0.
template <class A, class B>
constexpr auto Ratio(A a, B b) {
    using Fraction = std::common_type_t<A, B, float>;
    return b == 0 ? Fraction{0} : static_cast<Fraction>(a) / static_cast<Fraction>(b);
}

// In radians; a sine or cosine that rounding pushed out of -1..1 is clamped.
float Asin(float sine);
float Acos(float cosine);

/// A sum that may run over the end of the type of `a` and then goes on from its other end.
template <class Int>
constexpr Int WrapAdd(Int a, std::type_identity_t<Int> b) {
    using Unsigned = std::make_unsigned_t<Int>;
    return static_cast<Int>(static_cast<Unsigned>(a) + static_cast<Unsigned>(b));
}

} // namespace engine
