#include "engine/ui2d/Ui2dLetters.h"

#include "engine/text/Utf8.h"

namespace engine {

namespace {

constexpr std::size_t CODE_LENGTH = 10;  ///< "^C" and eight digits
constexpr char32_t FIRST_ASIAN = 0x2E80; ///< from here on a line may end behind any character

std::optional<Color> ColorCode(std::string_view text) {
    if (text.size() < CODE_LENGTH || text.substr(0, 2) != "^C") return std::nullopt;
    return ParseColor("#" + std::string(text.substr(2, CODE_LENGTH - 2)));
}

} // namespace

Ui2dLetters::Ui2dLetters(std::string_view text, Ui2dFont& font, const Options& options)
    : lineHeight(font.LineHeight()) {
    Color color = Colors::WHITE;
    letters.reserve(text.size());
    while (!text.empty()) {
        if (options.inlineStyling && text.front() == '^') {
            if (const auto newColor = ColorCode(text)) {
                color = *newColor;
                text.remove_prefix(CODE_LENGTH);
                continue;
            }
        }
        if (options.characterLimit > 0 && letters.size() >= static_cast<std::size_t>(options.characterLimit)) break;
        const Character character = *Characters(text).begin();
        text.remove_prefix(character.bytes.size());
        letters.push_back({character.code, character.code == '\n' ? 0 : font.Advance(character.code), color});
    }
    if (!letters.empty()) BreakLines(options.wrapWidth);
}

void Ui2dLetters::BreakLines(float wrapWidth) {
    std::size_t begin = 0;
    std::size_t behindWord = 0; ///< where the line can end
    float width = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        if (letter.character == '\n') {
            AddLine(begin, i, false);
            begin = behindWord = i + 1;
            width = 0;
            continue;
        }
        // A blank hangs over the end of the line.
        if (wrapWidth > 0 && letter.character != ' ' && i > begin && width + letter.advance > wrapWidth) {
            const std::size_t end = behindWord > begin ? behindWord : i;
            AddLine(begin, end, true);
            begin = end;
            width = 0;
            for (std::size_t k = begin; k < i; ++k) width += letters[k].advance;
        }
        width += letter.advance;
        if (letter.character == ' ' || letter.character >= FIRST_ASIAN) behindWord = i + 1;
    }
    AddLine(begin, letters.size(), false);
}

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
