#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/value/Value.h"

namespace game {

// The one rule by which the game turns a JSON value into a number, a truth or a text: numbers from their text too,
// fractions to the nearest whole number with halves to the even one, true as 1. None where that is impossible; a JSON
// null is left to the caller.

std::optional<std::int64_t> ToInteger(const engine::Value& value);
std::optional<int> ToInt(const engine::Value& value);
std::optional<double> ToReal(const engine::Value& value);
std::optional<bool> ToBool(const engine::Value& value);
/// Up to 15 significant digits; "True" and "False". None for objects and arrays.
std::optional<std::string> ToText(const engine::Value& value);

/// "12", with sign and blanks around.
std::optional<std::int64_t> ParseInteger(std::string_view text);
/// "1,234.5e3": commas are allowed before the point.
std::optional<double> ParseReal(std::string_view text);

} // namespace game
