#pragma once
#include "engine/display/ShaderProgram.h"
#include "engine/render/Atmosphere.h"

namespace engine {

class Camera;
class Rendering;

/// Light and air as one camera sees them in one frame.
struct Lighting {
    Lighting(const Camera& camera, const Rendering& scene);

    /// Hands its values to the program in use.
    void Tell(const ShaderProgram& program) const;

    const Rendering& scene;
    Matrix4 toClip;
    Vector3 eye;
    Quaternion sunRotation;
    Vector3 sunColor{1};
    bool sunCastsShadows = false;

    // Set by the shadow map once it is drawn.
    int shadowSamples = 0; ///< for each pixel; 0: there are no shadows
    Matrix4 toShadow{1};
    Vector2 shadowTexel{0}; ///< in metres, and as a part of the map
};

} // namespace engine
