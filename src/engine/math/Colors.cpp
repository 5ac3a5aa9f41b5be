/*
 * Reads a colour from hexadecimal text, two digits to a channel. It starts from white, so six
 * digits leave the alpha at 1.
 */
#include "engine/math/Colors.h"

#include <charconv>

namespace engine {

std::optional<Color> ParseColor(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    Color color = Colors::WHITE;
    const char* digits = text.data() + 1;
    for (int i = 0; digits < text.data() + text.size(); i++, digits += 2) {
        unsigned char level = 0;
        // A character that is no hex digit stops the reading early, which the returned pointer
        // shows.
        if (std::from_chars(digits, digits + 2, level, 16).ptr != digits + 2) return std::nullopt;
        color[i] = static_cast<float>(level) / 255;
    }
    return color;
}

} // namespace engine
