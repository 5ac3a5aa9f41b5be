#pragma once
#include <cstddef>
#include <string_view>

namespace engine {

/// One character (code point) of a text. An invalid byte counts as a character of its own and reads as U+FFFD.
struct Character {
    std::string_view bytes;
    char32_t code = 0;
};

/// Walks a UTF-8 text character by character: `for (Character character : Characters(text))`.
class Characters {
public:
    class Iterator {
    public:
        using value_type = Character;
        using difference_type = std::ptrdiff_t;

        explicit Iterator(std::string_view rest = {});
        const Character& operator*() const { return current; }
        Iterator& operator++() { return *this = Iterator(rest); }
        Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Iterator& other) const { return current.bytes.data() == other.current.bytes.data(); }

    private:
        Character current;
        std::string_view rest; ///< what follows the current character
    };

    explicit Characters(std::string_view text) : text(text) {}
    Iterator begin() const { return Iterator(text); }
    Iterator end() const { return Iterator(text.substr(text.size())); }

private:
    std::string_view text;
};

std::size_t Length(std::string_view text);                          ///< in characters
std::size_t LengthUtf16(std::string_view text);                     ///< in UTF-16 units: an emoji counts as two
std::string_view Cut(std::string_view text, std::size_t maxLength); ///< the first characters, at most that many
std::string_view DropLast(std::string_view text);                   ///< without the last character

} // namespace engine
