/*
 * Derives a camouflage's ids from the digits at the ends of its name; ServerId takes ParsedId's
 * result and strips the vehicle from it.
 */
#include "game/data/catalogue/PatternEntity.h"

#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameData.h"

namespace game {

namespace {

constexpr const char* DIGITS = "0123456789";

std::optional<int> ParseId(std::string_view digits) {
    const auto number = ParseInteger(digits);
    // Keeps the combined id within an int: with a factor of 1000, the largest is 999,999 * 1000 +
    // 999,999 = 1,000,998,999.
    const bool fits = number && *number < 1'000'000;
    return fits ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

} // namespace

std::optional<int> PatternEntity::ParsedId() const {
    // In a name of digits alone nothing is found, and npos + 1 wraps to 0, so the whole name is
    // the number.
    const auto number = ParseId(std::string_view(name).substr(name.find_last_not_of(DIGITS) + 1));
    if (!IsUniquePattern || !number) return number;
    const auto vehicle = ParseId(std::string_view(name).substr(0, name.find_first_not_of(DIGITS)));
    if (!vehicle) return std::nullopt;
    // A unique "07_camo_12" gives 12 * 1000 + 7 = 12007, from which ServerId makes 12000. This
    // works only while vehicle ids stay below the factor.
    return *number * GameData::UNIQUE_PATTERNS_ID_START_FROM + *vehicle;
}

std::optional<int> PatternEntity::ServerId() const {
    const auto id = ParsedId();
    return id && IsUniquePattern ? *id - *id % GameData::UNIQUE_PATTERNS_ID_START_FROM : id;
}

} // namespace game
