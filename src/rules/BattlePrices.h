#pragma once
#include "engine/math/Numbers.h"

namespace rules {

// What a battle sells for gold; each further one costs more. The way back into the battle at once has its price in
// options.json, "hastenPrice".

inline constexpr int BONUS_START_PRICE = 1;   ///< for the first bonus bought after a death
inline constexpr int PROLONG_START_PRICE = 4; ///< for the first prolongation
inline constexpr float BONUS_PRICE_INCREASE_RATIO = 2;
inline constexpr float PROLONG_PRICE_INCREASE_RATIO = 2;

/// After one that has cost `paid`.
inline int NextPrice(int paid, float increaseRatio) {
    return engine::Truncate(static_cast<float>(paid) * increaseRatio);
}

} // namespace rules
