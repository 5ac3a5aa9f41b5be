#include "server/PlayerText.h"

#include <algorithm>
#include <utility>

#include "engine/text/Utf8.h"

namespace server {

bool IsPlainLine(std::string_view text, std::size_t longest) {
    constexpr std::pair<char32_t, char32_t> REFUSED[] = {
        {0, 0x1F},        {0x7F, 0x9F},     // controls
        {0x200B, 0x200B}, {0x200E, 0x200F}, // no width; the joiners between them belong to some scripts
        {0x2028, 0x202E}, {0x2060, 0x206F}, // line ends and directions
        {0xFEFF, 0xFEFF}, {0xFFFD, 0xFFFD}, // the last is what a broken byte reads as
    };
    std::size_t length = 0;
    for (const engine::Character character : engine::Characters(text)) {
        const auto holds = [&](const auto& range) {
            return character.code >= range.first && character.code <= range.second;
        };
        if (++length > longest || std::ranges::any_of(REFUSED, holds)) return false;
    }
    return true;
}

bool IsBlank(std::string_view text) {
    // Spaces of all widths, line breaks, joiners, and the fillers of Hangul and Braille.
    constexpr std::u32string_view UNSEEN =
        U" \t\n\r\u00A0\u00AD\u115F\u1160\u1680\u180E\u202F\u205F\u2800\u3000\u3164\uFFA0";
    for (const engine::Character character : engine::Characters(text)) {
        const char32_t code = character.code;
        if (UNSEEN.find(code) == UNSEEN.npos && (code < 0x2000 || code > 0x200D)) return false;
    }
    return true;
}

} // namespace server
