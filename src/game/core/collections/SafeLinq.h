#pragma once
#include <algorithm>
#include <iterator>

namespace game::SafeLinq {

/// The default value, such as 0, for an empty collection; among equals the first.
template <class Collection>
auto Max(const Collection& collection) {
    const auto largest = std::max_element(std::begin(collection), std::end(collection));
    return largest == std::end(collection) ? std::iter_value_t<decltype(largest)>{} : *largest;
}
template <class Collection>
auto Min(const Collection& collection) {
    const auto smallest = std::min_element(std::begin(collection), std::end(collection));
    return smallest == std::end(collection) ? std::iter_value_t<decltype(smallest)>{} : *smallest;
}

} // namespace game::SafeLinq
