#include "server/PlayerText.h"

#include <unicode/uchar.h>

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
    constexpr char32_t EMPTY_BRAILLE = U'\u2800';
    for (const engine::Character character : engine::Characters(text)) {
        const auto code = static_cast<UChar32>(character.code);
        const bool isUnseen = u_isUWhiteSpace(code) || u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
        if (!isUnseen && character.code != EMPTY_BRAILLE) return false;
    }
    return true;
}

} // namespace server
