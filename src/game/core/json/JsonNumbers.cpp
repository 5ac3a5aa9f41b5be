/*
 * Converts loosely typed JSON values to integers, reals, bools and text, and gives nothing when a
 * value does not fit. The To functions go by the kind of the value; the numeric ones hand text to
 * ParseInteger or ParseReal, which trim it and accept it only as a whole.
 */
#include "game/core/json/JsonNumbers.h"

#include <charconv>

#include "engine/math/Numbers.h"
#include "engine/text/Compare.h"
#include "engine/text/Trim.h"

namespace game {

using namespace engine;

namespace {

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    // from_chars knows no leading plus. "+-5" keeps its plus and so fails, instead of passing as
    // -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops at the first character that doesn't fit: "12abc" would give 12 without the
    // look at `end`.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

} // namespace

std::optional<std::int64_t> ParseInteger(std::string_view text) { return ParseWhole<std::int64_t>(Trimmed(text)); }

std::optional<double> ParseReal(std::string_view text) {
    std::string digits(Trimmed(text));
    const auto point = digits.find_first_of(".eE");
    // Drops commas only before the point or exponent: "1,234.5" becomes "1234.5", while "1.2,3"
    // keeps its comma and is refused.
    digits.erase(std::remove(digits.begin(), point == std::string::npos ? digits.end() : digits.begin() + point, ','),
                 point == std::string::npos ? digits.end() : digits.begin() + point);
    const auto number = ParseWhole<double>(digits);
    // from_chars also reads "inf" and "nan", which are not wanted here.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<std::int64_t> ToInteger(const Value& value) {
    // Comes before the way through double, which can't hold every integer above 2^53 exactly.
    if (value.IsInteger()) return value.AsInt64();
    if (value.IsText()) return ParseInteger(value.AsText());
    if (value.Kind() == ValueKind::Bool) return value.AsBool() ? 1 : 0;
    if (!value.IsNumber()) return std::nullopt;
    const double real = value.AsDouble();
    // Stays just below 2^63, about 9.22e18, where the conversion would overflow. Written as a
    // negation so that NaN is refused too.
    if (!(std::abs(real) < 9.2e18)) return std::nullopt;
    return Nearest<std::int64_t>(real);
}

std::optional<int> ToInt(const Value& value) {
    const auto wide = ToInteger(value);
    // 3000000000 fits 64 bits but not an int, and gives nothing rather than a wrapped number.
    return wide && std::in_range<int>(*wide) ? std::optional(static_cast<int>(*wide)) : std::nullopt;
}

std::optional<double> ToReal(const Value& value) {
    if (value.IsNumber()) return value.AsDouble();
    if (value.IsText()) return ParseReal(value.AsText());
    if (value.Kind() == ValueKind::Bool) return value.AsBool() ? 1 : 0;
    return std::nullopt;
}

std::optional<bool> ToBool(const Value& value) {
    if (value.Kind() == ValueKind::Bool) return value.AsBool();
    if (value.IsNumber()) return value.AsDouble() != 0;
    if (!value.IsText()) return std::nullopt;
    // Only the two words count in text: "1" gives nothing, though the number 1 gives true.
    const std::string_view text = Trimmed(value.AsText());
    if (EqualsIgnoreCase(text, "true")) return true;
    if (EqualsIgnoreCase(text, "false")) return false;
    return std::nullopt;
}

std::optional<std::string> ToText(const Value& value) {
    if (value.IsText()) return value.AsText();
    if (value.Kind() == ValueKind::Bool) return value.AsBool() ? "True" : "False";
    if (value.IsInteger()) return std::to_string(value.AsInt64());
    // Fifteen digits hide the rounding of doubles: 0.1 + 0.2 gives "0.3". Integers are handled
    // above, as long ones would lose digits here.
    if (value.IsNumber()) return fmt::format("{:.15G}", value.AsDouble());
    return std::nullopt;
}

} // namespace game
