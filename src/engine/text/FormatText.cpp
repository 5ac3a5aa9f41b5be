/*
 * Fills the numbered items of a format with text or numbers written for a culture. `Fill` does the
 * work in one pass from left to right and notes the first broken and the first missing item
 * instead of stopping. The two public functions differ only in what they make of those notes:
 * `FormatText` returns the text anyway and logs a broken item, `TryFormatText` returns an error
 * without text.
 */
#include "engine/text/FormatText.h"

#include <charconv>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/PerApp.h"

namespace engine {

namespace {

/// A label may fill the same broken format every frame.
PerApp<std::set<std::string, std::less<>>> loggedFormats;

/// The whole text as a number from 0 to `limit`.
std::optional<int> ReadCount(std::string_view text, int limit) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must reach the end of the text, so "0,5" and " 0" are refused; "-1" is read but
    // fails the range check below.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return {};
    return number >= 0 && number <= limit ? std::optional(number) : std::nullopt;
}

/// A number by the part of an item after the colon; none when that part means nothing.
std::optional<std::string> WriteNumber(const Culture& culture, const Decimal& number, std::string_view style) {
    if (style.empty()) return Invariant(number);
    // Clearing this bit turns 'd' (0x64) into 'D' (0x44). Pattern characters such as '0' and '#'
    // land below 'A', so they go to `ByPattern` on the next line.
    const char letter = style.front() & ~0x20; // upper case
    if (letter < 'A' || letter > 'Z') return culture.ByPattern(number, style);

    constexpr int MOST_DIGITS = 99;
    constexpr int USUAL_DECIMALS = 2;
    const std::optional<int> given = ReadCount(style.substr(1), MOST_DIGITS);
    // A letter alone uses the defaults below; a rest that isn't a count from 0 to 99, as in "Dx"
    // or "D100", makes the item broken.
    if (!given && style.size() > 1) return {};
    const int decimals = given.value_or(USUAL_DECIMALS);
    switch (letter) {
        // Currency takes no digit count, so "C2" counts as broken.
        case 'C': return given ? std::nullopt : std::optional(culture.Currency(number));
        case 'D':
            if (!number.IsWhole()) return {};
            // The count becomes that many zeros: "D2" gives the pattern "00". "D" and "D0" both
            // give "0", since an empty pattern would ask for no digit.
            return culture.ByPattern(number, std::string(std::max(given.value_or(1), 1), '0'));
        case 'F': return culture.ByPattern(number, "0." + std::string(decimals, '0'));
        case 'N': return culture.Number(number, decimals);
        default: return {};
    }
}

struct Outcome {
    std::string text;
    std::string missing; ///< the first item without an argument
    std::string broken;  ///< the first item that cannot be read
};

// Each round copies the plain text up to the next brace, then takes a doubled brace, a stray brace
// or a whole item off the front. For "{0:D2}" the inner part is "0:D2", the index 0 and the style
// "D2".
Outcome Fill(const Culture& culture, std::string_view format, std::span<const FormatArgument> arguments) {
    Outcome outcome;
    const auto copyBroken = [&](std::string_view item) {
        outcome.text += item;
        if (outcome.broken.empty()) outcome.broken = item;
    };
    while (!format.empty()) {
        const std::size_t brace = std::min(format.find_first_of("{}"), format.size());
        outcome.text += format.substr(0, brace);
        format.remove_prefix(brace);
        if (format.empty()) break;

        // Doubled braces are tested before items, so "{{0}}" becomes "{0}" and no argument is
        // looked up.
        if (format.size() > 1 && format[1] == format[0]) {
            outcome.text += format[0];
            format.remove_prefix(2);
            continue;
        }
        const std::size_t end = format.find_first_of("{}", 1);
        // Only the one brace is given up, so reading goes on right behind it: in "{a{0}" the first
        // brace is copied and "{0}" is still filled.
        if (format[0] == '}' || end == std::string_view::npos || format[end] == '{') {
            copyBroken(format.substr(0, 1));
            format.remove_prefix(1);
            continue;
        }
        const std::string_view item = format.substr(0, end + 1);
        format.remove_prefix(item.size());

        const std::string_view inner = item.substr(1, item.size() - 2);
        const std::size_t colon = std::min(inner.find(':'), inner.size());
        const std::optional<int> index = ReadCount(inner.substr(0, colon), 1'000'000);
        if (!index) {
            copyBroken(item);
        } else if (*index >= static_cast<int>(arguments.size())) {
            // Nothing is added to the text here, unlike for a broken item.
            if (outcome.missing.empty()) outcome.missing = item;
        } else if (const std::string* text = arguments[*index].Text()) {
            // Text ignores the style, so "{0:D2}" with the text "7" stays "7".
            outcome.text += *text;
        } else {
            // Without a colon, `colon` is the length of `inner`; the limit keeps `substr` from
            // throwing and yields an empty style.
            const std::string_view style = inner.substr(std::min(colon + 1, inner.size()));
            const auto number = WriteNumber(culture, *arguments[*index].Number(), style);
            number ? void(outcome.text += *number) : copyBroken(item);
        }
    }
    return outcome;
}

} // namespace

std::string FormatText(const Culture& culture, std::string_view format, std::span<const FormatArgument> arguments) {
    Outcome outcome = Fill(culture, format, arguments);
    // `emplace` runs only for a broken format and reports whether it is new to the set, which is
    // what limits the warning to one per format.
    if (!outcome.broken.empty() && loggedFormats->emplace(format).second)
        Log::Warning("Cannot read \"{}\" in the format \"{}\"", outcome.broken, format);
    return std::move(outcome.text);
}

FormattedText TryFormatText(const Culture& culture, std::string_view format,
                            std::span<const FormatArgument> arguments) {
    Outcome outcome = Fill(culture, format, arguments);
    // When a format has both kinds of problem, the broken item is the one reported.
    if (!outcome.broken.empty()) return {{}, fmt::format("cannot read \"{}\"", outcome.broken)};
    if (!outcome.missing.empty()) return {{}, fmt::format("no argument for \"{}\"", outcome.missing)};
    return {std::move(outcome.text), {}};
}

} // namespace engine
