/*
 * Puts the robot animator interface into effect as writes to one engine animator. Walking is an
 * integer that stays until it is changed, falls, shots and death are triggers, and the reset plays
 * a state directly.
 */
#pragma once
#include "engine/animation/Animator.h"
#include "game/vehicles/robot/BaseRobotAnimator.h"

namespace game {

/// Sets the parameters of a robot's animation graph.
class StandartRobotAnimator : public BaseRobotAnimator {
public:
    engine::Ref<engine::Animator> MainAnimator = engine::needed;

    void MoveForwardOn() override { MainAnimator->SetInt("Walk", 1); }
    void MoveForwardOff() override { MainAnimator->SetInt("Walk", 0); }
    // Leaves Walk as it is, so the speed can be set before, during or after a walk.
    void SetMoveSpeed(float newSpeed) override { MainAnimator->SetFloat("WalkSpeed", newSpeed); }
    void StartFalling() override;
    void EndFalling() override;
    void WeaponUsing(const WeaponZGM& weapon) override;
    void Death() override;
    // Writes neither Walk nor WalkSpeed; both keep their last values.
    void ResetAllToDefault() override { MainAnimator->Play("IDLE"); }

    /// Empty for weapons without a recoil.
    static std::string_view GetAnimatorTriggerKeyByWeapon(const WeaponZGM& weapon);

    BOOST_DESCRIBE_CLASS(StandartRobotAnimator, (engine::Component), (MainAnimator), (), ())
};

} // namespace game
