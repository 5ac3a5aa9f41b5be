#pragma once
#include <algorithm>

#include "engine/math/Numbers.h"

namespace rules {

/// What is left of a price in silver or gold.
inline int DiscountedAmount(int amount, int percent) {
    const float factor = 1 + static_cast<float>(percent) / -100;
    return std::max(engine::Truncate(static_cast<float>(amount) * factor), 0);
}

} // namespace rules
