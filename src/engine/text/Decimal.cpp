/*
 * Holds a number as text digits and the place of its point, so that rounding and printing work in
 * decimal without binary errors. The value is 0.digits times ten to the power of `point`: 1234.5
 * is "12345" with point 4. Finite values pass through Trim after construction and rounding, which
 * leaves one form for each value. NaN and the infinities are kept as a name in `special`.
 */
#include "engine/text/Decimal.h"

#include <charconv>

namespace engine {

namespace {

template <class T>
std::string SpecialName(T value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    return {};
}

} // namespace

Decimal::Decimal(bool negative, uint64_t magnitude) : digits(std::to_string(magnitude)), negative(negative) {
    point = static_cast<int>(digits.size());
    Trim();
}

Decimal::Decimal(double value) : special(SpecialName(value)) {
    char text[32];
    // Without a precision to_chars writes the fewest digits that read back as the same value, so
    // 0.1 is held as the one digit 1.
    if (IsFinite()) ReadScientific(text, std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr);
}

// Apart from the double, since 0.1f widened first would show digits such as 0.10000000149.
Decimal::Decimal(float value) : special(SpecialName(value)) {
    char text[32];
    if (IsFinite()) ReadScientific(text, std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr);
}

/// Reads the form "-1.234e+05".
void Decimal::ReadScientific(const char* begin, const char* end) {
    negative = *begin == '-';
    const char* exponent = std::find(begin, end, 'e');
    std::copy_if(begin, exponent, std::back_inserter(digits), [](char c) { return c >= '0' && c <= '9'; });
    // from_chars accepts a minus but no plus.
    if (*++exponent == '+') ++exponent;
    std::from_chars(exponent, end, point);
    // The exponent counts from behind the first digit, `point` from before it: "1.234e+05" gives
    // "1234" with point 6.
    ++point;
    Trim();
}

void Decimal::Trim() {
    // When all digits are zeros, npos + 1 is 0 and everything is erased.
    digits.erase(digits.find_last_not_of('0') + 1);
    const std::size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
    digits.erase(0, zeros);
    point -= static_cast<int>(zeros);
    // Zero has no sign and no place, so -0.0 prints as "0".
    if (digits.empty()) point = 0, negative = false;
}

Decimal Decimal::Rounded(int decimals) const {
    Decimal result = *this;
    // How many digits stay. Below 0 even the first digit lies past the place that decides, so the
    // result is zero.
    const int kept = point + decimals;
    if (kept >= static_cast<int>(digits.size())) return result;
    if (kept < 0) {
        result.digits.clear();
    } else {
        const bool up = digits[kept] >= '5';
        // The zero in front catches the carry and ends the loop below: 9.96 to one decimal goes
        // from "099" to "100" and is trimmed to "1" with point 2, which is 10.
        result.digits = "0" + digits.substr(0, kept);
        ++result.point;
        if (up) {
            std::size_t i = result.digits.size() - 1;
            while (result.digits[i] == '9') result.digits[i--] = '0';
            ++result.digits[i];
        }
    }
    result.Trim();
    return result;
}

std::string Decimal::Whole() const {
    if (point <= 0) return {};
    std::string whole = digits.substr(0, point);
    // Puts back the zeros that Trim cut: "15" with point 4 is 1500.
    whole.resize(point, '0');
    return whole;
}

std::string Decimal::Fraction() const {
    if (point >= static_cast<int>(digits.size())) return {};
    // 0.005 is "5" with point -2, which gives "005".
    return point >= 0 ? digits.substr(point) : std::string(-point, '0') + digits;
}

std::string Invariant(const Decimal& number) {
    if (!number.IsFinite()) return number.special;
    const std::string sign = number.negative ? "-" : "";
    constexpr int LONGEST_WHOLE = 20; // every 64-bit integer is written in full
    constexpr int MOST_ZEROS = 4;
    // 0.00001 has point -4 and is written in full; 0.000001 has -5 and becomes "1E-06". Zero has
    // point 0, so there is a first digit to take below.
    if (number.point > LONGEST_WHOLE || number.point < -MOST_ZEROS) {
        const std::string more = number.digits.size() > 1 ? "." + number.digits.substr(1) : "";
        return fmt::format("{}{}{}E{:+03}", sign, number.digits[0], more, number.point - 1);
    }
    const std::string whole = number.Whole();
    const std::string fraction = number.Fraction();
    return sign + (whole.empty() ? "0" : whole) + (fraction.empty() ? "" : "." + fraction);
}

} // namespace engine
