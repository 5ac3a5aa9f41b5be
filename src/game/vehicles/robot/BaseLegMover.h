#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// Turns a robot's legs and switches its walk. Angles are in degrees.
class BaseLegMover : public engine::Component {
public:
    /// One physics step.
    virtual void MoveLegs(const glm::vec3& moveDirect, float distanceToWayPoint) = 0;
    /// Only the walk clip, at the set speed.
    virtual void ShowWalking(bool isWalking) = 0;
    virtual void OldRotateTo(const glm::vec3& needDirection, float maxStep, bool needRotateSpineInOtherSide) = 0;
    virtual void SetMovePercentSpeed(float percent) = 0;
    virtual void SetRotationPercentSpeed(float percent) = 0;
    virtual void SetRotationSpeed(float degreesPerSecond) = 0;
};

} // namespace game
