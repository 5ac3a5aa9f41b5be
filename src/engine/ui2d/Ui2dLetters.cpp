/*
 * Turns a text into measured, coloured letters and divides them into lines. The constructor takes
 * out the colour codes and measures; `BreakLines` then walks through the letters, remembering the
 * last place where a line may end, and `AddLastLine` closes each paragraph. Lines are index ranges
 * into `letters` and hold only while that stays unchanged. A text without letters has no lines.
 */
#include "engine/ui2d/Ui2dLetters.h"

#include "engine/text/Utf8.h"

namespace engine {

namespace {

constexpr std::size_t CODE_LENGTH = 10;  ///< "^C" and eight digits
constexpr char32_t FIRST_ASIAN = 0x2E80; ///< from here on a line may end behind any character but Hangul

// A line never begins with one of these nor ends with one of those, whatever blanks lie between.
constexpr std::u32string_view CLOSING =
    U"!%),.:;?]}»”’…–—、。〉》」』】〕！％），．：；？］｝"
    U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー々・";
constexpr std::u32string_view OPENING = U"([{«〈《「『【〔（［｛¡¿";

bool IsOneOf(std::u32string_view set, char32_t character) { return set.find(character) != set.npos; }
bool IsHangul(char32_t character) { return character >= 0xAC00 && character <= 0xD7A3; }

std::optional<Color> ColorCode(std::string_view text) {
    if (text.size() < CODE_LENGTH || text.substr(0, 2) != "^C") return std::nullopt;
    // "^CFF0000FF" is parsed as "#FF0000FF". Where no colour comes out, the caret is drawn like
    // any other character.
    return ParseColor("#" + std::string(text.substr(2, CODE_LENGTH - 2)));
}

} // namespace

Ui2dLetters::Ui2dLetters(std::string_view text, Ui2dFont& font, const Options& options)
    : lineHeight(font.LineHeight()) {
    Color color = Colors::WHITE;
    // No character takes less than a byte, so this is enough room.
    letters.reserve(text.size());
    while (!text.empty()) {
        if (options.inlineStyling && text.front() == '^') {
            if (const auto newColor = ColorCode(text)) {
                color = *newColor;
                text.remove_prefix(CODE_LENGTH);
                continue;
            }
        }
        // Tested behind the colour codes, which don't count towards the limit; line breaks do.
        if (options.characterLimit > 0 && letters.size() >= static_cast<std::size_t>(options.characterLimit)) break;
        const Character character = *Characters(text).begin();
        text.remove_prefix(character.bytes.size());
        letters.push_back({character.code, character.code == '\n' ? 0 : font.Advance(character.code), color});
    }
    if (!letters.empty()) BreakLines(options.wrapWidth);
}

bool Ui2dLetters::MayEndBehind(std::size_t i) const {
    const char32_t character = letters[i].character;
    // Latin text and Hangul break at blanks only, other Asian text behind each character that the
    // signs around it allow.
    if (character != ' ' && (character < FIRST_ASIAN || IsHangul(character))) return false;
    // Blanks are skipped both ways to find the signs that would be parted: in "( a" the blank is
    // no place to break, because the bracket before it would end the line.
    std::size_t last = i;
    while (last > 0 && letters[last].character == ' ') --last;
    std::size_t next = i + 1;
    while (next < letters.size() && letters[next].character == ' ') ++next;
    return !IsOneOf(OPENING, letters[last].character) &&
           (next == letters.size() || !IsOneOf(CLOSING, letters[next].character));
}

void Ui2dLetters::BreakLines(float wrapWidth) {
    std::size_t paragraph = 0;
    std::size_t begin = 0;
    std::size_t behindWord = 0; ///< where the line can end
    float width = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        if (letter.character == '\n') {
            // `begin` lies beyond `paragraph` once a line of this paragraph has been wrapped. The
            // line break itself belongs to no line.
            AddLastLine(begin, i, begin > paragraph);
            paragraph = begin = behindWord = i + 1;
            width = 0;
            continue;
        }
        // A blank hangs over the end of the line.
        if (wrapWidth > 0 && letter.character != ' ' && i > begin && width + letter.advance > wrapWidth) {
            // With letters 10 wide and a width of 50, "aaa bbb" overflows at the second b: the
            // line ends behind the blank, and the next begins with the first b, at width 10. A
            // word without such a place is cut before the letter that overflows; `i > begin`
            // leaves each line at least one.
            const std::size_t end = behindWord > begin ? behindWord : i;
            AddLine(begin, end, true);
            begin = end;
            width = 0;
            // Letters behind the break were already passed and now count for the new line.
            for (std::size_t k = begin; k < i; ++k) width += letters[k].advance;
        }
        width += letter.advance;
        if (wrapWidth > 0 && MayEndBehind(i)) behindWord = i + 1;
    }
    AddLastLine(begin, letters.size(), begin > paragraph);
}

/// No Asian letter stands alone there: the one before it comes along.
void Ui2dLetters::AddLastLine(std::size_t begin, std::size_t end, bool hasLineBefore) {
    const auto isSign = [](char32_t character) { return character == ' ' || IsOneOf(CLOSING, character); };
    std::size_t behindLetter = begin + 1;
    while (behindLetter < end && isSign(letters[behindLetter].character)) ++behindLetter;
    // For an empty line `behindLetter` is already past `end`, so `letters[begin]` isn't read
    // there.
    if (hasLineBefore && behindLetter == end && letters[begin].character >= FIRST_ASIAN) {
        const std::size_t lineBefore = lines.back().begin;
        // Goes back to the nearest place where the line before may end. If there is none behind
        // its first letter, both lines stay as they are.
        std::size_t earlier = begin - 1;
        while (earlier > lineBefore && !MayEndBehind(earlier - 1)) --earlier;
        if (earlier > lineBefore) {
            lines.pop_back();
            AddLine(lineBefore, earlier, true);
            begin = earlier;
        }
    }
    AddLine(begin, end, false);
}

// Wrapped lines lose the blanks at their end, so these don't widen the text; the last line of a
// paragraph keeps them.
void Ui2dLetters::AddLine(std::size_t begin, std::size_t end, bool isWrapped) {
    while (isWrapped && end > begin && letters[end - 1].character == ' ') --end;
    float width = 0;
    for (std::size_t i = begin; i < end; ++i) width += letters[i].advance;
    lines.push_back({begin, end, width});
}

Vector2 Ui2dLetters::Size() const {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    return {width, lineHeight * static_cast<float>(lines.size())};
}

} // namespace engine
