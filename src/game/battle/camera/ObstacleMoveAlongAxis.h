#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/math/Vectors.h"

namespace game {

/// Keeps the camera out of walls: on the line from a point at the robot to its usual place, short of what lies between.
class ObstacleMoveAlongAxis : public engine::Component {
public:
    static constexpr float DISTANCE_FROM_WALL = 0.95f; ///< share of the way to the wall
    static constexpr float SMOOTH_TIME = 0;
    static constexpr float FIND_CAPSULE_RADIUS = 0.3f;
    static constexpr float RORWARD_POINT_SHIFT_FOR_OBSTACLE_FINDING = 0.5f;

    engine::Ref<engine::SceneObject> standartPointOnAxis; ///< the usual place
    engine::Ref<engine::SceneObject> forwardPointOnAxis;  ///< at the robot
    engine::LayerMask hitMask;

    void SetAxisTransforms(engine::SceneObject* standartPoint, engine::SceneObject* forwardPoint);
    void CustomLateTick();
    engine::Vector3 FindAspirationPoint() const;
    void MoveToAspirationPoint();

    BOOST_DESCRIBE_CLASS(ObstacleMoveAlongAxis, (engine::Component), (standartPointOnAxis, forwardPointOnAxis, hitMask),
                         (), ())

private:
    engine::Vector3 acpirationPoint{};
    engine::Vector3 velocity{};
};

} // namespace game
