#pragma once
#include <algorithm>
#include <span>

#include "engine/math/Numbers.h"

namespace rules {

// What a robot's modules cost, by the figures of options.json.

/// In silver, for a level: one of the module's "prices", times its "priceRatio".
inline int ModulePrice(float price, float priceRatio) { return engine::Truncate(price * priceRatio); }

/// In gold, to have a module at once that still needs `minutes`: at the rate of the shortest delivery that takes so
/// long. `times` are the minutes of "inventionTime", `prices` the "speedupPrices" for all of them.
inline int QuickDeliveryPrice(std::span<const float> times, std::span<const float> prices, float minutes) {
    const std::size_t count = std::min(times.size(), prices.size());
    for (std::size_t i = 0; i < count; ++i) {
        const float gold = engine::Ratio(prices[i], times[i]) * minutes;
        if (i + 1 == count) return engine::Nearest(gold);
        if (minutes <= times[i]) return std::max(engine::Ceil(gold), 1);
    }
    return 0;
}

} // namespace rules
