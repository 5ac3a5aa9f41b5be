#pragma once
#include "engine/render/Material.h"

namespace engine {

/// Air, sky and light that a whole scene shares. Each scene sets its own.
struct Atmosphere {
    bool isFoggy = false;
    Color fogColor{0.62f, 0.7f, 0.78f, 1};
    float fogStart = 100; ///< metres from the camera
    float fogEnd = 600;   ///< and beyond: fog alone
    Asset<Material> sky;
    Color ambient{0.42f, 0.46f, 0.52f, 1};

    /// Of the current App.
    static Atmosphere& Current();

    BOOST_DESCRIBE_CLASS(Atmosphere, (), (isFoggy, fogColor, fogStart, fogEnd, sky, ambient), (), ())
};

} // namespace engine
