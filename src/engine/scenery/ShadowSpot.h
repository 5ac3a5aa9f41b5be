#pragma once
#include "engine/render/Renderer.h"

namespace engine {

/// A dark spot on the terrain below its object, for the quality level that has no shadows. It shows the first tile of
/// its material's picture.
class ShadowSpot : public Renderer {
public:
    ShadowSpot() { castsShadows = false; }

    float width = 9; ///< metres, with the soft rim

    Bounds LocalBounds() override { return {Vector3(0), Vector3(width / 2)}; }
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(ShadowSpot, (Renderer), (width), (), ())
};

} // namespace engine
