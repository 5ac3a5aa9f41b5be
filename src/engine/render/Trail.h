#pragma once
#include <deque>

#include "engine/render/Renderer.h"

namespace engine {

/// A band that its object draws behind itself.
class Trail : public Renderer {
public:
    Trail() { castsShadows = false; }

    float time = 1; ///< seconds until a piece is gone
    float width = 0.2f;
    Color color = Colors::WHITE;
    float growth = 1;   ///< last width by first width
    int tile = 0;       ///< of the material's picture, as for particles; its right edge is at the object
    float additive = 0; ///< 0 covers what is behind it, 1 only adds its light

    void Clear() { points.clear(); }

    Bounds LocalBounds() override { return {Vector3(0), Vector3(width / 2)}; }
    Bounds WorldBounds() override;
    void Draw(DrawList& list) override;
    void OnLateFrame() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Trail, (Renderer), (time, width, color, growth, tile, additive), (), ())

private:
    struct Point {
        Vector3 place;
        double since;
    };
    std::deque<Point> points; ///< oldest first
};

} // namespace engine
