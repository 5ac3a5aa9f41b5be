/*
 * Passes each command for a robot's body to the part that does it: the legs, the spine, the weapon
 * generator or the animator. Init comes first, as it fills the weapon slots that the shot points
 * and the Use methods read. The speed borders must follow before a speed in metres a second is
 * set, while percentages work without them. Apart from the weapons and the borders it holds no
 * state of its own.
 */
#pragma once
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/vehicles/robot/BaseComponentWeaponController.h"
#include "game/vehicles/robot/BaseLegMover.h"
#include "game/vehicles/robot/BaseRobotAnimator.h"
#include "game/vehicles/robot/BaseSpineMover.h"

namespace game {

/// The body driver of all robots: it hands the work on to four parts that a template may replace one by one.
class StandartRobotVisualController : public BaseComponentRobotVisualController {
public:
    // The methods below use these four parts without a null check, so a template has to fill in
    // all of them.
    engine::Ref<BaseLegMover> LegMover = engine::needed;
    engine::Ref<BaseSpineMover> SpineMover = engine::needed;
    engine::Ref<BaseComponentWeaponController> WeaponGenerator = engine::needed;
    engine::Ref<BaseRobotAnimator> RobotAnimator = engine::needed;

    void Init() override { CreateWeapons(); }
    void SetSpeedBorders(const RobotSpeedContainer& robotSpeedContainer) override {
        // Keeps a copy, so a later change of the speed table does not reach this robot until the
        // borders are set again.
        speedContainer = robotSpeedContainer;
    }

    void MoveInDirection(const glm::vec3& directionForMove, float distanceToWayPoint) override {
        LegMover->MoveLegs(directionForMove, distanceToWayPoint);
    }
    void ShowWalking(bool isWalking) override { LegMover->ShowWalking(isWalking); }
    void FastRotateLegsInDirect(const glm::vec3& needDirection, bool needRotateSpineInOtherSide) override {
        LegMover->OldRotateTo(needDirection, INFINITY, needRotateSpineInOtherSide);
    }
    // Takes the percentage as it is, without the borders; 100 is the walk clip at its normal pace.
    void SetMovePercentSpeed(float newMovePercentSpeed) override;
    void SetMoveSpeedInMetersPerSeconds(float newMoveSpeedInMetersPerSeconds) override;
    void SetLegRotationSpeed(float newRotationSpeed) override { LegMover->SetRotationSpeed(newRotationSpeed); }

    // With StandartSpineMover the value is the angle to reach, not a step, and one call goes only
    // as far as the turning speed allows in a frame. It has to be called again until the spine is
    // there.
    void RotateSpineToValue(float newDeltaRotate) override { SpineMover->RotationToValue(newDeltaRotate); }
    // Takes a share of the full turning speed, with the sign as the direction, and returns what
    // the spine mover reports as turned.
    float RotateSpine(float rotateCoeff) override { return SpineMover->RotateOnProcentOfMaxRotationSpeed(rotateCoeff); }
    // Sets the same speed as BindSpineRotationSpeedToCamRotationSpeed, so the later call of the
    // two wins.
    void SetSpineRotationSpeed(float newRotationSpeed) override { SpineMover->SetRotationSpeed(newRotationSpeed); }
    void BindSpineRotationSpeedToCamRotationSpeed(float camRotationSpeed, float percentagesOfCamSpeed) override;

    engine::SceneObject* GetWeaponInRightHandShotPoint() const override;
    engine::SceneObject* GetWeaponInLeftHandShotPoint() const override;
    void UseRightWeapon() override { UseTheWeapon(rightWeapon.Get()); }
    void UseLeftWeapon() override { UseTheWeapon(leftWeapon.Get()); }
    void UseHeadWeapon() override { UseTheWeapon(headWeapon.Get()); }

    void Death() override { RobotAnimator->Death(); }
    void ResetAllToDefault() override;

    BOOST_DESCRIBE_CLASS(StandartRobotVisualController, (engine::Component),
                         (LegMover, SpineMover, WeaponGenerator, RobotAnimator), (), ())

private:
    void CreateWeapons();
    void UseTheWeapon(WeaponZGM* weapon);

    // Empty until Init, and afterwards wherever the generator gave no weapon for that place.
    engine::Ref<WeaponZGM> headWeapon, rightWeapon, leftWeapon;
    std::optional<RobotSpeedContainer> speedContainer; ///< none until the borders are set
};

} // namespace game
