#pragma once
#include "engine/core/SceneObject.h"

namespace game {

class VehicleController;

/// Carries a drone after its owner. It starts as a child of the drone and swaps places with it, so that the drone can
/// hover and turn in its own right.
class BaseComponentBattleTurretMover : public engine::Component {
public:
    virtual void Activate(VehicleController& target, engine::SceneObject& objectForMove);
    void UpdateMover();
    /// The drone stays where it is, and the mover becomes its child again.
    void Disactivate();

    BOOST_DESCRIBE_CLASS(BaseComponentBattleTurretMover, (engine::Component), (), (), ())

protected:
    virtual void Move() = 0;

    engine::Ref<VehicleController> target;

private:
    engine::Ref<engine::SceneObject> objectForMove;
    engine::Ref<engine::SceneObject> startParent;
    bool isActive = false;
};

/// The further behind, the faster; when too far, it catches up in one jump.
class ComponentBattleTurretMover : public BaseComponentBattleTurretMover {
public:
    static constexpr float PERCENT_OF_MAX_DISTANCE_AFTER_TELEPORT = 0.8f;

    // Metres a second, for an owner whose speed parameter is 100.
    float minSpeed = 0;
    float maxSpeed = 10;
    float maxDistance = 10; ///< metres

    BOOST_DESCRIBE_CLASS(ComponentBattleTurretMover, (BaseComponentBattleTurretMover),
                         (minSpeed, maxSpeed, maxDistance), (), ())

protected:
    void Move() override;
};

} // namespace game
