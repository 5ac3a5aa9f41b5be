/*
 * Compares UTF-8 text by a culture's sorting rules, by plain bytes, or character by character
 * without regard to case.
 */
#include "engine/text/Compare.h"

#include <unicode/uchar.h>

#include "engine/text/Utf8.h"

namespace engine {

int Compare(std::string_view a, std::string_view b, const Culture& culture) { return culture.Compare(a, b); }

// Bytes compare as unsigned, and in UTF-8 that gives the order of the character codes.
int CompareOrdinal(std::string_view a, std::string_view b) { return a.compare(b); }

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    const auto same = [](const Character& x, const Character& y) {
        if (x.bytes == y.bytes) return true;
        // Two different invalid bytes both read as U+FFFD.
        return x.code != 0xFFFD && u_foldCase(x.code, U_FOLD_CASE_DEFAULT) == u_foldCase(y.code, U_FOLD_CASE_DEFAULT);
    };
    return std::ranges::equal(Characters(a), Characters(b), same);
}

} // namespace engine
