#pragma once
#include "game/vehicles/robot/BaseLegMover.h"
#include "game/vehicles/robot/BaseRobotAnimator.h"
#include "game/vehicles/robot/RootMotionController.h"

namespace game {

/// Legs that only walk ahead: they turn towards the wanted direction, on the spot while it lies far off, and the spine
/// is turned back by as much, so that the upper body keeps its heading.
class LegMoverForwardOnly : public BaseLegMover {
public:
    // It walks while less than this many degrees remain to be turned.
    static constexpr float MAX_ANGLE_FOR_ROTATION_WITH_MOVE = 90;
    static constexpr float MAX_ANGLE_FOR_ROTATION_WITH_MOVE_SHORT_DISTANCE = 30; ///< or it would circle its way point
    static constexpr float ROTATION_WITH_MOVE_SHORT_DISTANCE_DETECTION = 15;     ///< metres

    engine::Ref<BaseRobotAnimator> MainRobotAnimator = engine::needed;
    engine::Ref<engine::SceneObject> LegTransform = engine::needed;
    engine::Ref<engine::SceneObject> SpineTransform = engine::needed;
    float rotationSpeed = 60; ///< degrees a second

    void MoveLegs(const glm::vec3& moveDirect, float distanceToWayPoint) override;
    void ShowWalking(bool isWalking) override;
    void RotateTo(const glm::vec3& needDirection, float distanceToWayPoint, float maxStep,
                  bool needRotateSpineInOtherSide);
    void OldRotateTo(const glm::vec3& needDirection, float maxStep, bool needRotateSpineInOtherSide) override;
    void SetMovePercentSpeed(float percent) override;
    /// The turn grows with the square: a faster robot takes tighter bends.
    void SetRotationPercentSpeed(float percent) override;
    void SetRotationSpeed(float degreesPerSecond) override { rotationSpeed = degreesPerSecond; }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(LegMoverForwardOnly, (engine::Component),
                         (MainRobotAnimator, LegTransform, SpineTransform, rotationSpeed), (), ())

private:
    float sotredRotationSpeed = 0; ///< the template's
    float movePercentSpeed = 0;    ///< 1 to 2 once it is set
    engine::Ref<IHaveRootMotionController> mainRobotAnimatorRootMotionController;
};

} // namespace game
