#pragma once
#include "engine/display/Lighting.h"

namespace engine {

/// What the sun sees of a square ahead of the camera. Reach, size and softness follow the quality level.
class ShadowMap {
public:
    static constexpr int TEXTURE_UNIT = 2;
    static constexpr float DEPTH = 250; ///< metres towards the sun and away from it

    /// What is drawn from now until `End` goes into the map, as seen through `lighting.toShadow`.
    void Begin(const Camera& camera, Lighting& lighting);
    /// Hands the map to the programs. Where they draw is the caller's to set.
    void End() const;

private:
    void Resize(int newSide);

    GLuint frame = 0;
    GLuint depths = 0;
    int side = 0;
};

} // namespace engine
