/*
 * Checks texts with numbered items such as {0:F2}, filled without a culture or with one.
 * FormatText always gives a text and copies items it can't read, while TryFormatText reports them
 * as an error.
 */
#include "engine/text/FormatText.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(FormatTextTest, FillsItems) {
    // D counts digits without the sign, so -7 becomes -007. F alone means two decimals, and 2.345
    // gives 2.35 because halves go away from zero. Doubled braces stand for one, so {{{0}}} is a
    // brace, the item and a brace. An item without an argument is left empty here.
    const std::pair<std::string, const char*> rows[] = {
        {FormatText("no items"), "no items"},
        {FormatText("{0} hit {1}", "Ann", std::string("Bob")), "Ann hit Bob"},
        {FormatText("{1}{0}{1}", 1, 2), "212"},
        {FormatText("{0:0}:{1:00}", 12, 5), "12:05"},
        {FormatText("{0:D2}_{1:D2}", 7, 123), "07_123"},
        {FormatText("{0:D3}", -7), "-007"},
        {FormatText("{0:F2} {0:f0} {0:F}", 2.345), "2.35 2 2.35"},
        {FormatText("{0:N0} {0:N1}", 1234567.85), "1,234,568 1,234,567.9"},
        {FormatText("{0:0.#}", 0.25f), "0.3"},
        {FormatText("{0} {1}", 0.1f, 1e-9), "0.1 1E-09"},
        {FormatText("{0} {1}", true, false), "True False"},
        {FormatText("{0:N0}", "text stays"), "text stays"},
        {FormatText("{{0}} {{{0}}}", 5), "{0} {5}"},
        {FormatText("[{1}]", "only one"), "[]"},
        {FormatText("[{0}]", static_cast<const char*>(nullptr)), "[]"},
    };
    for (const auto& [text, expected] : rows) EXPECT_EQ(text, expected);

    // With a culture given, the arguments come as an array.
    const FormatArgument price[] = {1234.5};
    EXPECT_EQ(FormatText(*Culture::Find("en-US"), "Buy for {0:C}", price), "Buy for $1,234.50");
    EXPECT_EQ(FormatText(*Culture::Find("de-DE"), "{0:N2}", price), "1.234,50");
}

TEST(FormatTextTest, CopiesBrokenItems) {
    // The argument 1.5 is there for each, so it's the item's form or its fit for this number that
    // fails.
    for (const char* format : {"{", "}", "{0", "0}", "{}", "{name}", "{-1}", "{0:Q}", "{0:D}", "{0:F999}", "{0:N-1}",
                               "{0:%}", "{99999999999999999999}", "{0,5}", "{ {", "{0 }", "100% {sure} %s %n"}) {
        EXPECT_EQ(FormatText(format, 1.5), format);
        EXPECT_FALSE(TryFormatText(format, 1.5)) << format;
    }
    // One broken item doesn't keep the others from being filled.
    EXPECT_EQ(FormatText("{x}{0}", 5), "{x}5");
}

TEST(FormatTextTest, TryReportsWhatDoesNotFit) {
    EXPECT_EQ(TryFormatText("-{0}%", 30).text, "-30%");
    const FormattedText missing = TryFormatText("{0} {1}", 30);
    // The first item could be filled, yet no part of the text is given. FormatText would leave the
    // gap empty instead.
    EXPECT_EQ(missing.text, "");
    EXPECT_EQ(missing.error, "no argument for \"{1}\"");
}

} // namespace
} // namespace engine
