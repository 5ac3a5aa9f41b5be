#pragma once
#include "engine/render/Frustum.h"
#include "engine/render/Shader.h"

namespace engine {

struct Lighting;

/// What gets into one picture, the camera's or the sun's, and in how much detail.
class View {
public:
    /// `height`: of the picture, in pixels.
    static View OfCamera(const Lighting& lighting, int height);
    /// Once the shadow map has placed its square.
    static View OfSun(const Lighting& lighting);

    bool IsOfSun() const { return isOfSun; }
    const Frustum& Space() const { return isOfSun ? sunFrustum : cameraFrustum; }
    /// The sun's view shows only what may throw a shadow into the camera's.
    bool Shows(const Bounds& box) const;
    /// Whether what the coarse form of a mesh lacks is too small here to be missed at this quality level.
    bool IsCoarseEnough(const Bounds& box, const Matrix4& place, Shader::Surface surface) const;

private:
    View(const Lighting& lighting, bool isOfSun, float height);

    bool isOfSun;
    Frustum cameraFrustum;
    Frustum sunFrustum;
    Vector3 longestShadow;
    Vector4 pixelSize; ///< its product with a point gives the metres that a pixel spans there
    float missablePixels;
};

} // namespace engine
