#pragma once
#include <algorithm>
#include <cmath>
#include <iterator>

namespace game::SafeLinq {

/// Not-a-number orders below every number.
inline constexpr auto IS_BELOW = []<class T>(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>) {
        if (std::isnan(a)) return !std::isnan(b);
    }
    return a < b;
};

/// The default value, such as 0, for an empty collection; among equals the first.
template <class Collection>
auto Max(const Collection& collection) {
    const auto largest = std::max_element(std::begin(collection), std::end(collection), IS_BELOW);
    return largest == std::end(collection) ? std::iter_value_t<decltype(largest)>{} : *largest;
}
template <class Collection>
auto Min(const Collection& collection) {
    const auto smallest = std::min_element(std::begin(collection), std::end(collection), IS_BELOW);
    return smallest == std::end(collection) ? std::iter_value_t<decltype(smallest)>{} : *smallest;
}

} // namespace game::SafeLinq
