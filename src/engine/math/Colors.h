#pragma once
#include <glm/vec4.hpp>
#include <optional>
#include <string_view>

namespace engine {

/// Red, green, blue, alpha; 0 to 1, brighter for light. Blended with the `Lerp` of vectors.
using Color = glm::vec4;

namespace Colors {
inline constexpr Color CLEAR{0, 0, 0, 0};
inline constexpr Color BLACK{0, 0, 0, 1};
inline constexpr Color GRAY{0.5f, 0.5f, 0.5f, 1};
inline constexpr Color WHITE{1, 1, 1, 1};
inline constexpr Color RED{1, 0, 0, 1};
inline constexpr Color GREEN{0, 1, 0, 1};
inline constexpr Color BLUE{0, 0, 1, 1};
inline constexpr Color YELLOW{1, 1, 0, 1};
inline constexpr Color CYAN{0, 1, 1, 1};
inline constexpr Color MAGENTA{1, 0, 1, 1};
} // namespace Colors

/// "#RRGGBB" or "#RRGGBBAA" as in HTML; none for any other text.
std::optional<Color> ParseColor(std::string_view text);

} // namespace engine
