/*
 * Puts blanks between the words and numbers of a joined ASCII name in one pass.
 */
#include "game/core/EnumExtensions.h"

namespace game {

namespace {
bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
bool IsLetter(char c) { return IsUpper(c) || IsLower(c); }
} // namespace

std::string EnumExtensions::SplitIntoWords(std::string_view name) {
    std::string words;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const char before = i > 0 ? name[i - 1] : 0;
        const char next = i + 1 < name.size() ? name[i + 1] : 0;
        // The last capital of a run starts a word only before a small letter: "HTMLPage" breaks at
        // "P", "HTML" nowhere. The 0 past either end is no letter.
        const bool beginsWord = IsUpper(name[i]) && (!IsUpper(before) || IsLower(next));
        const bool endsLetters = IsLetter(before) && !IsLetter(name[i]);
        if (i > 0 && (beginsWord || endsLetters)) words += ' ';
        words += name[i];
    }
    return words;
}

} // namespace game
