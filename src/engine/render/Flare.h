#pragma once
#include "engine/render/Renderer.h"

namespace engine {

/// The glare of a lamp: the first tile of a particle material, which keeps its size on the screen at any distance. On
/// the object of a `Light` it is at least as wide as that one's range.
class Flare : public Renderer {
public:
    Flare() { castsShadows = false; }

    float brightness = 1; ///< at 1 it is about half as high as the screen
    Color color = Colors::WHITE;

    Bounds LocalBounds() override { return {Vector3(0), Vector3(1)}; }
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(Flare, (Renderer), (brightness, color), (), ())
};

} // namespace engine
