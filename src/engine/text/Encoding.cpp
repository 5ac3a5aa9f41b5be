/*
 * Turns bytes into text that fits in addresses or Base64 and back. Each function builds a new
 * string; of the two decoders, `UrlDecode` keeps what it can't read, while `FromBase64` gives up
 * on the whole text.
 */
#include "engine/text/Encoding.h"

#include <openssl/evp.h>

#include <charconv>

namespace engine {

namespace {

bool IsUnreserved(char c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '-' || c == '_' ||
           c == '.' || c == '~';
}

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

} // namespace

std::string UrlEncode(std::string_view text) {
    constexpr std::string_view HEX = "0123456789ABCDEF";
    std::string result;
    result.reserve(text.size());
    for (const char c : text) {
        if (IsUnreserved(c)) {
            result += c;
        } else {
            const auto byte = static_cast<unsigned char>(c);
            // The high four bits come first: '/' is 0x2F and becomes "%2F". The unsigned byte
            // keeps the index within 0 to 15 for bytes above 127 too.
            result += {'%', HEX[byte >> 4], HEX[byte & 15]};
        }
    }
    return result;
}

std::string UrlDecode(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        // Both digits must be read, or the '%' is copied alone: "%4G" stops after one digit and
        // stays as it is.
        if (text[i] == '%' && text.size() - i > 2 &&
            std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr == &text[i + 1] + 2) {
            result += static_cast<char>(byte);
            i += 2;
        } else {
            result += text[i] == '+' ? ' ' : text[i];
        }
    }
    return result;
}

std::string Base64(std::string_view bytes) {
    std::string result((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library adds a zero at the end
    // Four bytes reserve (4 + 2) / 3 * 4 + 1 = 9 characters; the library returns 8, which cuts off
    // its closing zero.
    result.resize(EVP_EncodeBlock(Bytes(result), Bytes(bytes), static_cast<int>(bytes.size())));
    return result;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string code(text);
    std::erase_if(code, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    // The library takes '=' anywhere and counts it as a zero byte.
    const std::size_t end = std::min(code.find_last_not_of('=') + 1, code.size());
    const std::size_t padding = code.size() - end;
    // A '=' before `end` stands inside the data, so "A=BC" is refused here.
    if (code.size() % 4 != 0 || padding > 2 || code.find('=') < end) return {};

    std::string bytes(code.size() / 4 * 3, '\0');
    const int length = EVP_DecodeBlock(Bytes(bytes), Bytes(std::string_view(code)), static_cast<int>(code.size()));
    if (length != static_cast<int>(bytes.size())) return {};
    // The decoder writes three bytes for every four characters: "TQ==" gives three, and the
    // padding of 2 leaves one.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

} // namespace engine
