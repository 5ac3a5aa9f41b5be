#pragma once
#include <string>
#include <string_view>

namespace engine {

/// How a player's actions answer to his keys and controls.
struct InputBehavior {
    static constexpr float MOST_SENSITIVE = 10;

    int id = 0;
    float axisSensitivity = 1; ///< factor of all axes, 0 to 10

    std::string ToXml() const;
    /// False, and nothing changes, when the text is damaged.
    bool FromXml(std::string_view text);
};

} // namespace engine
