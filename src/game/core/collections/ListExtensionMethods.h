#pragma once
#include <vector>

#include "engine/random/Random.h"

namespace game::ListExtensionMethods {

/// The last element takes its place.
template <class T>
void EraseSwap(std::vector<T>& list, std::size_t index) {
    std::swap(list.at(index), list.back());
    list.pop_back();
}

/// One draw from the layer's random numbers for each place, in order: scattered scenery relies on it.
template <class T>
void Shuffle(std::vector<T>& list) {
    const int count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) {
        const int drawn = engine::Random::Range(i, count);
        std::swap(list[static_cast<std::size_t>(i)], list[static_cast<std::size_t>(drawn)]);
    }
}

} // namespace game::ListExtensionMethods
