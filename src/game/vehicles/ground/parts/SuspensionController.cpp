/*
 * Each frame, turns the body part of the way towards a target taken from the suspension. While
 * TankAnimationController reports a running clip it does nothing, so that the two do not both set
 * the body's rotation.
 */
#include "game/vehicles/ground/parts/SuspensionController.h"

#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/ground/parts/TankAnimationController.h"

namespace game {

using namespace engine;

void SuspensionController::OnCreated() {
    vehicleController = Object().Get<VehicleController>();
    animationController = Object().Get<TankAnimationController>();
    suspension = Object().Child("Suspension");
    body = Object().Child("Body");
}

void SuspensionController::RotateBody() {
    if (animationController && animationController->IsPlaying()) return;
    const Vector3 spin = vehicleController->LocalAngularVelocity();
    const bool isTilted = spin.x >= angularVelocityThreshold || spin.z >= angularVelocityThreshold;
    // The tilt takes suspensionAngle off each of the three angles: with 4, (10, 90, 0) becomes (6,
    // 86, -4).
    const Quaternion requiredBodyRotation =
        isTilted ? FromEuler(suspension->Angles() - suspensionAngle) : suspension->Rotation();
    // Its colliders move with it, so a body at rest is left alone.
    if (NearlyEqual(body->Rotation(), requiredBodyRotation)) return;
    // At 3.5 and a frame of 0.02 seconds, the body covers 0.07 of the remaining way, so it slows
    // as it nears the target.
    body->SetRotation(Nlerp(body->Rotation(), requiredBodyRotation, suspensionSpeed * Time::Delta()));
}

} // namespace game
