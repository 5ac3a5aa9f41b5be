#pragma once
#include <array>
#include <string_view>

namespace engine {

/// How much the player's device is asked to draw, in four levels.
class Quality {
public:
    static constexpr std::array<std::string_view, 4> NAMES{"lowQuality", "mediumQuality", "highQuality",
                                                           "ultraQuality"};

    static int Level();
    /// Clamped to 0..3. The shadow distance becomes that of the level.
    static void SetLevel(int level);
    static const std::array<std::string_view, 4>& Names() { return NAMES; }

    static float ShadowDistance(); ///< metres
    static void SetShadowDistance(float metres);

private:
    static constexpr std::array<float, 4> SHADOW_DISTANCES{0, 80, 110, 150};
    static constexpr int FIRST_LEVEL = 1; ///< what a machine without a graphics card manages

    int level = FIRST_LEVEL;
    float shadowDistance = SHADOW_DISTANCES[FIRST_LEVEL];
};

} // namespace engine
