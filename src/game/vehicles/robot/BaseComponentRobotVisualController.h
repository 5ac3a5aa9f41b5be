#pragma once
#include "engine/core/SceneObject.h"
#include "game/vehicles/robot/RobotSpeedContainer.h"

namespace game {

/// The body driver: all that a robot's controller asks of its legs, spine and weapons. Angles are in degrees.
class BaseComponentRobotVisualController : public engine::Component {
public:
    /// Once, at the spawn.
    virtual void Init() {}
    virtual void SetSpeedBorders(const RobotSpeedContainer& robotSpeedContainer) = 0;

    /// One physics step on the owner; no direction stops the legs.
    virtual void MoveInDirection(const glm::vec3& directionForMove, float distanceToWayPoint) = 0;
    /// On a copy, which the stream moves: only the look of the legs.
    virtual void ShowWalking(bool /*isWalking*/) {}
    virtual void FastRotateLegsInDirect(const glm::vec3& needDirection, bool needRotateSpineInOtherSide) = 0;
    virtual void SetMovePercentSpeed(float newMovePercentSpeed) = 0; ///< 100 to 200
    virtual void SetMoveSpeedInMetersPerSeconds(float newMoveSpeedInMetersPerSeconds) = 0;
    virtual void SetLegRotationSpeed(float newRotationSpeed) = 0;

    /// One frame's turn towards this heading, counted from the last reset.
    virtual void RotateSpineToValue(float newDeltaRotate) = 0;
    /// One frame's turn at this share of the spine's speed; gives the angle.
    virtual float RotateSpine(float rotateCoeff) = 0;
    virtual void SetSpineRotationSpeed(float newRotationSpeed) = 0;
    virtual void BindSpineRotationSpeedToCamRotationSpeed(float camRotationSpeed, float percentagesOfCamSpeed) = 0;

    virtual engine::SceneObject* GetWeaponInRightHandShotPoint() const = 0;
    virtual engine::SceneObject* GetWeaponInLeftHandShotPoint() const = 0;
    virtual void UseRightWeapon();
    virtual void UseLeftWeapon();
    virtual void UseHeadWeapon();

    virtual void Death() = 0;
    virtual void ResetAllToDefault() = 0;

    BOOST_DESCRIBE_CLASS(BaseComponentRobotVisualController, (engine::Component), (), (), ())
};

} // namespace game
