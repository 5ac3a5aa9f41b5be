#pragma once
#include <concepts>
#include <cstdint>
#include <string>

namespace engine {

/// The decimal digits of a number, as players see them: 0.1 is 0.1, whatever its binary form is.
class Decimal {
public:
    template <std::integral T>
    requires(!std::same_as<T, bool> && !std::same_as<T, char>) Decimal(T value)
        : Decimal(value < 0, value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value)) {}
    Decimal(double value);
    Decimal(float value);

    bool IsFinite() const { return special.empty(); }
    bool IsWhole() const { return IsFinite() && static_cast<int>(digits.size()) <= point; }
    bool IsNegative() const { return negative; } ///< false for zero

    Decimal Rounded(int decimals) const; ///< halves away from zero
    std::string Whole() const;           ///< digits before the decimal point, none for a number below 1
    std::string Fraction() const;        ///< digits after the decimal point, without zeros at the end

private:
    friend std::string Invariant(const Decimal& number);
    Decimal(bool negative, uint64_t magnitude);
    void ReadScientific(const char* begin, const char* end);
    void Trim();

    std::string digits; ///< no zeros at either end; empty for zero
    int point = 0;      ///< how many digits stand before the decimal point; negative: zeros after it
    bool negative = false;
    std::string special; ///< what stands for a value that has no digits: "NaN", "Infinity"
};

/// '.' as the decimal point, no groups, the shortest text that reads back as the same number.
std::string Invariant(const Decimal& number);

} // namespace engine
