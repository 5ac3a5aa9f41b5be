/*
 * Turns keys, mouse movement and input axes into motion for three independent components. One
 * feeds an animator and rotates a body, one steers a robot's visual controller relative to the
 * camera, and one pushes a rigid body with forces in the physics step. The last two share the
 * helper that reads W, A, S and D.
 */
#include "game/tools/trials/ManualDrivers.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/physics/RigidBody.h"
#include "game/input/Input.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"

namespace game {

using namespace engine;

namespace {

/// x from A and D, z from S and W.
Vector3 HeldDirection() {
    // Opposite keys cancel out: A and D together give x = 1 - 1 = 0. The result isn't normalized,
    // so W and D together give (1, 0, 1).
    const auto held = [](Key key) { return DeviceInput::KeyHeld(key) ? 1.0f : 0.0f; };
    return {held(Key::D) - held(Key::A), 0, held(Key::W) - held(Key::S)};
}

} // namespace

bool MechController::FireButtonPressed() const { return Brimvale::Input::GetButtonDown("Fire Primary"); }
float MechController::TurretAxisControl() const { return Brimvale::Input::GetAxis("Turret Rotation"); }
float MechController::XAxisControl() const { return Brimvale::Input::GetAxis("Turn Left/Right"); }
float MechController::YAxisControl() const { return Brimvale::Input::GetAxis("Move Forward/Backward"); }

void MechController::OnFrame() {
    animator->SetFloat("Turn", XAxisControl() * turnSpeed);
    animator->SetFloat("Walk", YAxisControl() * walkSpeed);
    if (const float axis = TurretAxisControl(); std::abs(axis) >= 1e-6f) {
        body->Rotate({0, axis * bodyRotationSpeed * Time::Delta(), 0});
    }
    // A press shifts all three speeds by the same amount: 0.05 is 5 percent of the default walking
    // speed of 1, but 0.05 percent of the default rotation speed of 100.
    for (const auto& [key, change] : {std::pair("Keypad +", 0.05f), std::pair("Keypad -", -0.05f)}) {
        if (!DeviceInput::KeyDown(FindKey(key))) continue;
        walkSpeed += change;
        turnSpeed += change;
        bodyRotationSpeed += change;
    }
}

void InputReader::OnFrame() {
    BaseComponentRobotVisualController& robot = *RobotUnderPlayerControll;
    robot.MoveInDirection(Normalized(CameraTransform->DirectionToWorld(HeldDirection())),
                          std::numeric_limits<float>::max());

    const float turn = std::clamp(DeviceInput::Axis("Mouse X"), -5.0f, 5.0f);
    // The camera gets the single step and the spine the running total, both from the clamped
    // value, so they turn by equal amounts: mouse steps of 8 and -2 add up to 5 - 2 = 3.
    currentCameraDeltaRotation += turn;
    CameraTransform->Rotate({0, turn, 0});
    robot.RotateSpineToValue(currentCameraDeltaRotation);

    if (DeviceInput::KeyDown(Key::Number0)) robot.UseHeadWeapon();
    if (DeviceInput::KeyDown(Key::Number1)) robot.UseLeftWeapon();
    if (DeviceInput::KeyDown(Key::Number2)) robot.UseRightWeapon();
}

void PlayerDebugController::OnCreated() { rigidbody = Object().Get<RigidBody>(); }

void PlayerDebugController::OnPhysicsStep() {
    rigidbody->AddLocalForce(HeldDirection() * moveForceAmount);
    const float turn = DeviceInput::KeyHeld(Key::E) ? 1 : DeviceInput::KeyHeld(Key::Q) ? -1 : 0;
    // Without Q or E the torque opposes the current spin and brakes the body. E wins when both are
    // held.
    rigidbody->AddTorque(turn != 0 ? UP * turn * torqueForceAmount : -rigidbody->AngularVelocity());
    if (DeviceInput::KeyDown(Key::Space)) rigidbody->AddForce(UP * jumpForceAmount, RigidBody::Force::Impulse);
}

} // namespace game
