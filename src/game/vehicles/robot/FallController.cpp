/*
 * Pulls a robot down when terrain is too far below it and sounds its landing. Each physics step
 * first looks for the ground, on owner and copies alike, so a copy can play the sound too. Only
 * the owner then changes the velocity and shifts the robot. The highest point since the last
 * contact links the steps of one fall.
 */
#include "game/vehicles/robot/FallController.h"

#include "engine/physics/Physics.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/robot/HardCodeVolumeCoeffs.h"
#include "game/audio/robot/LandingSoundsLibrary.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

constexpr float FASTEST_RISE = 0.05f; ///< metres a second
constexpr float SLOWEST_FALL = 2;
constexpr float HEARD_FALL = 2; ///< metres; on a steep slope the feet lose the ground for less

} // namespace

void FallController::OnCreated() {
    if (!vehicleController) vehicleController = Object().GetAbove<VehicleController>();
    const SceneObject& robot = vehicleController->Object();
    if (!rigidbody) rigidbody = robot.Get<RigidBody>();
    if (!mainBodyCollider) {
        if (const SceneObject* components = robot.FindBelow("Components"))
            mainBodyCollider = components->Get<SphereCollider>();
    }
}

void FallController::OnPhysicsStep() {
    // A dead robot stands still, and its colliders no longer stop it.
    if (!vehicleController->IsAvailable()) return highest.reset();
    LookForGround();
    if (!vehicleController->IsMine()) return;
    Vector3 velocity = rigidbody->Velocity();
    if (velocity.y > FASTEST_RISE) velocity.y = 0;
    // In the air a rise of 3 has just become 0 and now becomes -2, while a fall of -5 stays.
    if (isInAir) velocity.y = std::min(-SLOWEST_FALL, velocity.y);
    if (velocity != rigidbody->Velocity()) rigidbody->SetVelocity(velocity);
    if (isInAir) FastShiftDown();
}

void FallController::LookForGround() {
    const float height = Object().Position().y;
    const bool wasInAir = std::exchange(isInAir, CheckGroundIsFarEnough());
    if (isInAir) {
        // Without an earlier contact there is no height to raise, so the first drop lands
        // silently.
        if (highest) highest = std::max(*highest, height);
        return;
    }
    // From 12 m down to 9.5 m is 2.5 m and is heard; down to 10.5 m is not.
    if (wasInAir && highest && *highest - height >= HEARD_FALL) PlayLandingSound();
    highest = height;
}

bool FallController::CheckGroundIsFarEnough() const {
    const Vector3 high = mainBodyCollider->Object().Position() + mainBodyCollider->Center();
    // The capsule reaches down from the body's centre and looks for terrain only, so standing on
    // other objects counts as being in the air.
    return !Physics::CheckCapsule(high, high - groundFindingDistance * UP,
                                  mainBodyCollider->Radius() * COLLIDER_FOR_FINDING_SCALE,
                                  Layers::Bit(Layers::Terrain));
}

void FallController::FastShiftDown() {
    // This shift comes on top of the velocity, and in world axes, so a tilted robot still goes
    // straight down.
    vehicleController->Object().Translate(-UP * (FAST_FALL_COEFF * Time::FixedDelta()), Transform::Axes::World);
}

void FallController::PlayLandingSound() {
    if (!landingSoundsLibrary) return;
    AudioDispatcher::PlayClipAtPosition(
        landingSoundsLibrary->GetClipForPlayingByVehicleClass(vehicleController->VehicleClass), Object().Position(),
        HardCodeVolumeCoeffs::FALL_VOLUME_COEFF, &Object());
}

} // namespace game
