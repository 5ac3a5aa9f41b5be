#pragma once
#include "engine/render/Material.h"

namespace engine {

/// Air, sky and light that a whole scene shares. A scene sets its own with an `Air`.
struct Atmosphere {
    bool isFoggy = false;
    Color fogColor{0.62f, 0.7f, 0.78f, 1};
    float fogStart = 100; ///< metres from the camera
    float fogEnd = 600;   ///< and beyond: fog alone
    /// Behind everything. `_Color` is the zenith, the horizon has the fog's colour; red of `_MainTex` says where clouds
    /// are, green how bright; `_Rotation` turns them.
    Asset<Material> sky;
    Color ambient{0.51f, 0.56f, 0.64f, 1}; ///< the light from above
    Color bounce{0.3f, 0.31f, 0.33f, 1};   ///< and from below

    /// Of the current App.
    static Atmosphere& Current();

    BOOST_DESCRIBE_CLASS(Atmosphere, (), (isFoggy, fogColor, fogStart, fogEnd, sky, ambient, bounce), (), ())
};

} // namespace engine
