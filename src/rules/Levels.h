#pragma once
#include <algorithm>
#include <cmath>

#include "engine/math/Numbers.h"

namespace rules {

inline constexpr int HIGHEST_LEVEL = 50;
inline constexpr int ACCOUNT_MANAGEMENT_MIN_LEVEL = 4; ///< for the account page, and to found or join a clan

/// From 1. Every second level takes twice the experience.
inline int LevelForExperience(double experience) {
    return std::clamp(engine::Truncate((std::log((experience + 500) / 1000) / std::log(2.0) + 1) * 2), 1,
                      HIGHEST_LEVEL);
}

/// With which the level begins. The sum is cut to a whole one: level 3 and every second after it take one point more.
inline int ExperienceForLevel(int level) {
    return level < 2 ? 0 : engine::Truncate(std::pow(2.0, level * 0.5 - 1) * 1000) - 500;
}

// What reaching a level brings besides a full tank. The factors stand in options.json: "levelUpAwardCoeffSilver" and
// "levelUpAwardCoeffGold".

constexpr int SilverForLevel(int level, int factor) { return level * factor; }
inline int GoldForLevel(int level, float factor) { return engine::Ceil(static_cast<float>(level) * factor); }

} // namespace rules
