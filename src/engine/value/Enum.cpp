/*
 * Translates enumeration values to names and back with a table made from the source text of the
 * list and its computed values. Text and values must have the same order, as they are paired by
 * position. The names are views into that text, so it has to outlive the table. Flags are taken
 * apart and put together here, one entry at a time.
 */
#include "engine/value/Enum.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "engine/text/Trim.h"

namespace engine {

namespace {

bool SameWithoutCase(std::string_view a, std::string_view b) {
    // Only A to Z are folded; other bytes must be equal.
    auto lower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

/// Cuts off what stands before the next comma that is not inside brackets.
std::string_view TakeEntry(std::string_view& list) {
    int depth = 0;
    size_t end = 0;
    for (; end < list.size() && (list[end] != ',' || depth > 0); ++end) {
        if (list[end] == '(') ++depth;
        if (list[end] == ')') --depth;
    }
    std::string_view entry = list.substr(0, end);
    // No comma follows the last entry, so the cut is limited to what is left.
    list.remove_prefix(std::min(end + 1, list.size()));
    return entry;
}

} // namespace

EnumTable::EnumTable(std::string_view list, std::span<const int64_t> values, bool isFlags) : isFlags(isFlags) {
    for (int64_t value : values) {
        std::string_view entry = TakeEntry(list);
        // Without a '=' `find` gives npos, and the whole entry is the name.
        entries.emplace_back(Trimmed(entry.substr(0, entry.find('='))), value);
    }
}

std::string EnumTable::NameOf(int64_t value) const {
    // Of several names for one value the first written wins.
    for (const auto& [name, known] : entries)
        if (known == value) return std::string(name);
    if (!isFlags || value == 0) return fmt::to_string(value);

    // The largest parts first, so that a name for several flags wins over their own; printed in rising order.
    auto parts = entries;
    // Compared as unsigned, so that a flag in the top bit, negative as int64_t, still comes first.
    std::ranges::stable_sort(parts, std::ranges::greater(), [](const auto& part) { return uint64_t(part.second); });
    std::string names;
    int64_t rest = value;
    for (const auto& [name, flag] : parts) {
        // With Left 1, Right 2, Both 3 and Top 4, the value 7 gives Top, then Both, and prints
        // "Both, Top".
        if (flag == 0 || (rest & flag) != flag) continue;
        rest &= ~flag;
        names = names.empty() ? std::string(name) : fmt::format("{}, {}", name, names);
    }
    // A bit without a name turns the whole value into its number.
    return rest == 0 ? names : fmt::to_string(value);
}

std::optional<int64_t> EnumTable::Parse(std::string_view text, EnumParsing parsing) const {
    if (!isFlags) return ParseOne(text, parsing);
    int64_t sum = 0;
    do {
        // Runs at least once, so an empty text fails instead of giving 0.
        auto flag = ParseOne(TakeEntry(text), parsing);
        if (!flag) return std::nullopt;
        sum |= *flag;
    } while (!text.empty());
    return sum;
}

std::optional<int64_t> EnumTable::ParseOne(std::string_view text, EnumParsing parsing) const {
    text = Trimmed(text);
    // Exact names go first, so that names differing only in case stay distinct.
    for (const auto& [name, value] : entries)
        if (name == text) return value;
    if (parsing.anyCase)
        for (const auto& [name, value] : entries)
            if (SameWithoutCase(name, text)) return value;
    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text: "12x" is refused.
    if (parsing.numbers && error == std::errc() && end == text.data() + text.size()) return number;
    return std::nullopt;
}

} // namespace engine
