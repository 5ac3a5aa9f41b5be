#pragma once
#include "engine/core/Component.h"

namespace engine {
class Animator;
class RigidBody;
} // namespace engine

// Three ways for a developer to move a model by hand, outside a battle.
namespace game {

class BaseComponentRobotVisualController;

/// Sets the parameters "Walk" and "Turn" of an animator by the player's actions. The keypad's plus and minus change its
/// speeds.
class MechController : public engine::Component {
public:
    float walkSpeed = 1;
    float turnSpeed = 1;
    float bodyRotationSpeed = 100; ///< degrees a second
    engine::Ref<engine::SceneObject> body = engine::needed;
    engine::Ref<engine::Animator> animator = engine::needed;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(MechController, (engine::Component), (walkSpeed, turnSpeed, bodyRotationSpeed, body, animator),
                         (), ())

protected:
    virtual bool FireButtonPressed() const;
    virtual float TurretAxisControl() const;
    virtual float XAxisControl() const;
    virtual float YAxisControl() const;
};

/// Walks a robot by W, A, S and D, turns camera and spine by the mouse, and fires by 0, 1 and 2.
class InputReader : public engine::Component {
public:
    engine::Ref<engine::SceneObject> CameraTransform = engine::needed;
    engine::Ref<BaseComponentRobotVisualController> RobotUnderPlayerControll; ///< or a `BareRobot` beside it sets it

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(InputReader, (engine::Component), (CameraTransform, RobotUnderPlayerControll), (), ())

private:
    float currentCameraDeltaRotation = 0; ///< degrees
};

/// Pushes the body beside it by W, A, S and D, turns it by Q and E, and lets it jump by the space bar.
class PlayerDebugController : public engine::Component {
public:
    float moveForceAmount = 50;
    float torqueForceAmount = 0.25f;
    float jumpForceAmount = 500;

    void OnCreated() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(PlayerDebugController, (engine::Component),
                         (moveForceAmount, torqueForceAmount, jumpForceAmount), (), ())

private:
    engine::Ref<engine::RigidBody> rigidbody;
};

} // namespace game
