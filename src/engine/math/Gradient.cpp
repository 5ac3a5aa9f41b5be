/*
 * Colour and alpha go through the same straight blend, each among its own keys, and are put
 * together at the end.
 */
#include "engine/math/Gradient.h"

#include <algorithm>

namespace engine {
namespace {

template <class Key, class T>
T Between(const std::vector<Key>& keys, float time, T Key::*value, T none) {
    if (keys.empty()) return none;
    // Finds the first later key, so the keys must be in order of time, and the division below does
    // not meet two equal times.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;
    const Key &a = next[-1], &b = *next;
    return a.*value + (b.*value - a.*value) * ((time - a.time) / (b.time - a.time));
}

} // namespace

Color Gradient::operator()(float time) const {
    Color color = Between(colors, time, &ColorKey::color, Colors::WHITE);
    color.a = Between(alphas, time, &AlphaKey::alpha, 1.0f);
    return color;
}

} // namespace engine
