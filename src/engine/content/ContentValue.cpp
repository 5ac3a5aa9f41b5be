/*
 * Describes where a value stands in a content file, so that errors can name its line and path, and
 * suggests names for misspelt ones. Each step inwards makes a new ContentValue that points back to
 * the one it came from, and the path is put together from this chain only when it is asked for. An
 * outer value must therefore outlive the inner ones.
 */
#include "engine/content/ContentValue.h"

namespace engine {

ContentValue ContentValue::Inside(std::size_t place) const {
    const bool isTable = value.IsTable();
    ContentValue inner(isTable ? value.AsTable().entry_at(place).second : value.AsList()[place], lines.inside[place],
                       reader);
    inner.outer = this;
    if (isTable) inner.key = value.AsTable().entry_at(place).first;
    inner.place = place;
    return inner;
}

ContentValue ContentValue::With(const Value& other) const {
    ContentValue changed(other, lines, reader);
    changed.outer = outer;
    changed.key = key;
    changed.place = place;
    return changed;
}

std::string ContentValue::Path() const {
    if (!outer) return {};
    std::string path = outer->Path();
    // An index follows its list without a dot, and a key of the top table gets none in front:
    // "pages", "pages[1]", "pages[1].objects".
    if (!outer->value.IsTable()) return path + fmt::format("[{}]", place);
    if (!path.empty()) path += '.';
    return path += key;
}

void ContentValue::UnknownKey(std::string_view kind, const NearestName& nearest) const {
    reader.AddError(lines.line, outer ? outer->Path() : "",
                    fmt::format("no {} \"{}\"{}", kind, key, nearest.Question()));
}

void ContentValue::WrongKind(std::string_view expected) const {
    constexpr std::size_t LONGEST = 40;
    const std::string found = WriteJson(value);
    if (found.size() <= LONGEST) return Error(fmt::format("{} is expected, not {}", expected, found));
    Error(fmt::format("{} is expected, not a {}", expected,
                      value.IsTable()  ? "table"
                      : value.IsList() ? "list"
                                       : "text"));
}

namespace {
/// Letters left out, added, mistaken or swapped with their neighbour.
std::size_t SlipsBetween(std::string_view a, std::string_view b) {
    // slips[i][k] is the fewest slips between the first i letters of a and the first k of b. The
    // edges cost i + k, since one side is empty there.
    std::vector<std::vector<std::size_t>> slips(a.size() + 1, std::vector<std::size_t>(b.size() + 1));
    for (std::size_t i = 0; i <= a.size(); ++i) {
        for (std::size_t k = 0; k <= b.size(); ++k) {
            if (i == 0 || k == 0) {
                slips[i][k] = i + k;
                continue;
            }
            const std::size_t mistaken = slips[i - 1][k - 1] + (a[i - 1] == b[k - 1] ? 0 : 1);
            slips[i][k] = std::min({mistaken, slips[i - 1][k] + 1, slips[i][k - 1] + 1});
            // Two swapped neighbours count as one slip, so "seped" is 1 away from "speed", not 2.
            const bool isSwapped = i > 1 && k > 1 && a[i - 1] == b[k - 2] && a[i - 2] == b[k - 1];
            if (isSwapped) slips[i][k] = std::min(slips[i][k], slips[i - 2][k - 2] + 1);
        }
    }
    return slips.back().back();
}
} // namespace

void NearestName::Consider(std::string_view candidate) {
    // The limit itself is already too far: for "speed" it is 5 / 3 + 1 = 2, so one slip is
    // allowed. Once there is a best candidate, another must be strictly nearer, and of equals the
    // first stays.
    const std::size_t limit = best.empty() ? std::max<std::size_t>(name.size() / 3, 1) + 1 : distance;
    // The difference in length is the least number of slips possible, which spares the table for
    // hopeless candidates.
    const std::size_t apart = std::max(candidate.size(), name.size()) - std::min(candidate.size(), name.size());
    if (apart >= limit) return;
    const std::size_t found = SlipsBetween(name, candidate);
    if (found >= limit) return;
    best = candidate;
    distance = found;
}

std::string NearestName::Question() const {
    return best.empty() ? std::string() : fmt::format("; did you mean \"{}\"?", best);
}

} // namespace engine
