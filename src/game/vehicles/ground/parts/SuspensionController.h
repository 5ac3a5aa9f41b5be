#pragma once
#include "engine/core/SceneObject.h"

namespace game {

class TankAnimationController;
class VehicleController;

/// Lets a vehicle's "Body" sway after its "Suspension" while no clip moves it.
class SuspensionController : public engine::Component {
public:
    float suspensionAngle = 4;    ///< degrees of tilt
    float suspensionSpeed = 3.5f; ///< share of the way, a second
    /// Radians a second of pitch or roll from which it tilts; only positive ones count.
    float angularVelocityThreshold = 0.5f;

    void RotateBody();

    void OnCreated() override;
    void OnFrame() override { RotateBody(); }

    BOOST_DESCRIBE_CLASS(SuspensionController, (engine::Component),
                         (suspensionAngle, suspensionSpeed, angularVelocityThreshold), (), ())

private:
    engine::Ref<VehicleController> vehicleController;
    engine::Ref<TankAnimationController> animationController;
    engine::Ref<engine::SceneObject> suspension, body;
};

} // namespace game
