/*
 * Decodes UTF-8 one code point at a time and counts or cuts by those steps. `Cut` and `DropLast`
 * return views into the caller's bytes, so those must outlive the result.
 */
#include "engine/text/Utf8.h"

#include <unicode/utf8.h>

namespace engine {

Characters::Iterator::Iterator(std::string_view text) {
    int32_t length = 0;
    UChar32 code = 0;
    if (!text.empty()) {
        // A code point takes at most four bytes; the limit also keeps the size within 32 bits.
        U8_NEXT(text.data(), length, static_cast<int32_t>(std::min<std::size_t>(text.size(), 4)), code);
        // The macro may have passed several bytes of a broken sequence; going back to one lets the
        // next step look at each of them.
        if (code < 0) length = 1;
    }
    // At the end of the text this is an empty view at the end address, which is what equals
    // `Characters::end()`.
    current = {text.substr(0, length), code < 0 ? U'\uFFFD' : static_cast<char32_t>(code)};
    rest = text.substr(length);
}

std::size_t Length(std::string_view text) {
    std::size_t length = 0;
    for ([[maybe_unused]] const Character& character : Characters(text)) ++length;
    return length;
}

std::size_t LengthUtf16(std::string_view text) {
    std::size_t length = 0;
    for (const Character& character : Characters(text)) length += character.code > 0xFFFF ? 2 : 1;
    return length;
}

std::string_view Cut(std::string_view text, std::size_t maxLength) {
    std::size_t bytes = 0;
    for (const Character& character : Characters(text)) {
        if (maxLength-- == 0) break;
        bytes += character.bytes.size();
    }
    return text.substr(0, bytes);
}

std::string_view DropLast(std::string_view text) {
    std::size_t last = 0;
    for (const Character& character : Characters(text)) last = character.bytes.size();
    return text.substr(0, text.size() - last);
}

} // namespace engine
