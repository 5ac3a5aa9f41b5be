/*
 * Checks how numbers and prices are written for a culture, how cultures are found by name or
 * currency, and how numbers are written free of any culture. Most tests are tables of a value and
 * its expected text. Rounding works on the decimal digits a reader sees and not on the binary
 * value, a rule shared by plain numbers, patterns and prices.
 */
#include "engine/text/Culture.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Returns a reference, so it can't stop the test with ASSERT. The invariant culture stands in
// after a failure and lets the other rows run.
const Culture& Named(const char* name) {
    const Culture* culture = Culture::Find(name);
    EXPECT_TRUE(culture) << name;
    return culture ? *culture : Culture::Invariant();
}

TEST(CultureTest, WritesNumbersInGroups) {
    struct Row {
        const char* culture;
        Decimal value;
        int decimals;
        const char* text;
    };
    // Names are found whatever their case. Hindi groups three digits and then pairs. The largest
    // integers have more digits than a double can hold, so they must not pass through one. 0.049
    // is rounded once, to 0.0, as going through 0.05 would give 0.1. A negative number that rounds
    // to zero loses its minus.
    const Row rows[] = {
        {"en-US", 1234567, 0, "1,234,567"},
        {"en-us", 999, 0, "999"},
        {"ru-RU", 1234, 0, "1\u00A0234"},
        {"fr-FR", 1234.5, 2, "1\u202F234,50"},
        {"es-ES", 1234, 0, "1.234"}, // the library alone leaves four digits ungrouped
        {"hi-IN", 1234567, 0, "12,34,567"},
        {"ar-EG", 15, 0, "15"},
        {"en-US", -1234567, 0, "-1,234,567"},
        {"en-US", INT64_MIN, 0, "-9,223,372,036,854,775,808"},
        {"en-US", UINT64_MAX, 0, "18,446,744,073,709,551,615"},
        // Halves go away from zero, as the digits show them: 2.675 lies below the half in binary.
        {"en-US", 0.5, 0, "1"},
        {"en-US", 2.5, 0, "3"},
        {"en-US", -2.5, 0, "-3"},
        {"en-US", 2.675, 2, "2.68"},
        {"en-US", 1.005f, 2, "1.01"},
        {"en-US", 999.5, 0, "1,000"},
        {"en-US", 0.049, 1, "0.0"},
        {"en-US", -0.04, 1, "0.0"},
        {"en-US", std::nan(""), 0, "NaN"},
    };
    for (const Row& row : rows) EXPECT_EQ(Named(row.culture).Number(row.value, row.decimals), row.text);
}

TEST(CultureTest, WritesByPattern) {
    struct Row {
        Decimal value;
        const char* pattern;
        const char* text;
    };
    // A 0 always writes a digit, while a # writes none for a zero at the edge, so 0 gives an empty
    // text with "#". Separators appear only between written digits: 5 as "0,000" is 0,005, but
    // -123 as "# ###" has no space. Rounding comes before padding, so 9.96 carries over to 10.0.
    const Row rows[] = {
        {7, "00", "07"},
        {1234, "00", "1234"},
        {0, "0", "0"},
        {0, "#", ""},
        {0.25, "0.#", "0.3"},
        {0.04, "0.#", "0"},
        {12, "0.#", "12"},
        {4.5, "0.00", "4.50"},
        {1.25, "0.0#", "1.25"},
        {0.125, "0.00", "0.13"},
        {0.5, "#.#", ".5"},
        {5, "0,000", "0,005"},
        {12345, "# ###", "12 345"},
        {1234567890, "### ### ### ###", "1 234 567 890"},
        {-123, "# ###", "-123"},
        {9.96, "00.0", "10.0"},
    };
    for (const Row& row : rows)
        EXPECT_EQ(Culture::Invariant().ByPattern(row.value, row.pattern), row.text) << row.pattern;
    EXPECT_EQ(Named("de-DE").ByPattern(0.25, "0.0"), "0,3");
    // A pattern needs at least one digit place and at most one point, and other characters are
    // refused.
    for (const char* bad : {"", " ", ".", "0.0.0", "0x", "%0"})
        EXPECT_FALSE(Culture::Invariant().ByPattern(1, bad)) << bad;
}

TEST(CultureTest, FindsCulturesByNameAndCurrency) {
    // The culture reports its full name, with the script that the short name leaves out.
    EXPECT_EQ(Named("zh-CN").Name(), "zh-Hans-CN");
    EXPECT_EQ(Named("ru_RU").IsoCurrency(), "RUB");
    // A known language with a region it isn't listed for is no culture either, and must not fall
    // back to a similar one.
    for (const char* unknown : {"Error", "", "en-RU", "xx-YY", "%s%n"}) EXPECT_FALSE(Culture::Find(unknown)) << unknown;

    // A currency used in several countries still gives one fixed culture, such as de-DE for EUR.
    // Codes may be in lower case, but the trailing space below is refused.
    const std::pair<const char*, const char*> rows[] = {
        {"RUB", "ru-RU"}, {"usd", "en-US"}, {"EUR", "de-DE"}, {"JPY", "ja-JP"}, {"KRW", "ko-KR"}, {"CNY", "zh-Hans-CN"},
        {"VND", "vi-VN"}, {"UAH", "uk-UA"}, {"GBP", "en-GB"}, {"CHF", "de-CH"}, {"INR", "hi-IN"},
    };
    for (const auto& [code, name] : rows) {
        const Culture* culture = Culture::ForCurrency(code);
        ASSERT_TRUE(culture) << code;
        EXPECT_EQ(culture->Name(), name);
    }
    for (const char* unknown : {"XYZ", "", "RUB ", "XXX"}) EXPECT_FALSE(Culture::ForCurrency(unknown)) << unknown;
}

TEST(CultureTest, WritesPrices) {
    // Prices round halves away from zero as well: 1234.565 ends in 57. The number of decimals
    // depends on the currency, so the yen has none.
    EXPECT_EQ(Named("en-US").Currency(1234.565), "$1,234.57");
    EXPECT_EQ(Named("en-US").Currency(0.125), "$0.13");
    EXPECT_EQ(Named("en-US").Currency(-3), "-$3.00");
    EXPECT_EQ(Named("ru-RU").Currency(1234.5), "1\u00A0234,50\u00A0₽");
    EXPECT_EQ(Named("ja-JP").Currency(120), "￥120");
    EXPECT_EQ(Named("es-ES").Currency(1234), "1.234,00\u00A0€");
}

TEST(DecimalTest, InvariantReadsBackTheSame) {
    // A float is written with the digits that suffice for a float, so 0.1f isn't spelled out as
    // the nearby double. Zero has no sign, and exponents have a sign and at least two digits.
    const std::pair<Decimal, const char*> rows[] = {
        {0, "0"},
        {-0.0, "0"},
        {0.1f, "0.1"},
        {0.1, "0.1"},
        {-12.5, "-12.5"},
        {100000.0, "100000"},
        {1e21, "1E+21"},
        {1.5e-7, "1.5E-07"},
        {0.0001, "0.0001"},
        {INT64_MIN, "-9223372036854775808"},
        {16777216.0f, "16777216"},
        {1.0 / 3, "0.3333333333333333"},
        {-INFINITY, "-Infinity"},
    };
    for (const auto& [value, text] : rows) EXPECT_EQ(Invariant(value), text);
    // Includes the smallest and the largest double. Reading the text must give exactly the same
    // number, so the comparison has no tolerance.
    for (const double value : {5e-324, 1.7976931348623157e308, 123456789012345680.0, 0.00012345678901234567}) {
        EXPECT_EQ(std::strtod(Invariant(value).c_str(), nullptr), value);
    }
}

} // namespace
} // namespace engine
