#pragma once
#include <string_view>

namespace engine {

/// Without the blanks, tabs and line ends around it.
constexpr std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n\f\v";
    const std::size_t first = text.find_first_not_of(BLANKS);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(BLANKS) - first + 1);
}

} // namespace engine
