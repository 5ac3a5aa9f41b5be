#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Walking.h"

namespace engine {

/// For whom the ways are made, metres.
struct NavAgent {
    float radius = 0.6f;
    float height = 2;
    float step = 0.4f;                     ///< highest one that it takes
    float slope = Walking::STEEPEST_SLOPE; ///< steepest one, degrees
    float cellSize = 0.3f;                 ///< width of what the ground is measured in
    float reach = 4;                       ///< how far above or below the ground the ends of a way may lie

    BOOST_DESCRIBE_CLASS(NavAgent, (), (radius, height, step, slope, cellSize, reach), (), ())
};

/// Makes the solid colliders on and below its object the ground on which ways are found: flat parts are walked on, what
/// stands up is in the way. It is measured once, as its scene starts, so that no later frame stalls; what comes or
/// moves afterwards needs a `NavObstacle`.
class NavGround : public Component {
public:
    NavAgent agent;
    /// Along x and z, metres, about `center` in the world: the ground beyond is scenery. Zero: all of it counts.
    Vector2 size{};
    Vector2 center{};
    int priority = 0; ///< a newer ground takes its place unless that has a lower one

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(NavGround, (Component), (agent, size, center, priority), (), ())
};

} // namespace engine
