/*
 * Flies the helicopter: sticks, device tilt or slider become smoothed axes, which set velocity and
 * attitude directly. A move works out the horizontal velocity, turns the hull, sets the climb and
 * then lets obstacles cut the result. The Advance methods are no plain reads: each call moves its
 * axis one step on, so a call added or removed changes the inertia. Outside the zone a routine
 * pushes the vehicle back.
 */
#include "game/vehicles/flight/HelicopterController.h"

#include "engine/input/DeviceInput.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/random/Random.h"
#include "game/battle/map/Map.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Vector3Extensions.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/Input.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/vehicles/flight/parts/HelicopterAnimationController.h"

namespace game {

using namespace engine;

namespace {

constexpr float STRAFING_TILT = 0.5f; ///< of the device, in g
// The edge of the map stops it just as the ground does.
constexpr std::uint32_t OBSTACLE_LAYERS = Layers::Bit(Layers::Terrain) | Layers::Bit(Layers::OutOfMap);

} // namespace

Task<> HelicopterController::OnNetworkInstantiate(MessageInfo info) {
    // Subscribed before the wait, so that events during the set-up are not missed. The handlers
    // therefore have to cope with an unfinished vehicle.
    SubscribeWeapons();
    subscriptions.Add(EventId::TankHealthChanged, On<&HelicopterController::SetDamageEffects>(this));
    subscriptions.Add(EventId::VehicleCrashing, On<&HelicopterController::OnVehicleCrashing>(this));
    const auto setUp = StartTask(MissileCarrier::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    if (!isInitialized) co_return;

    // Must come before the effects, which compare this level with HIGH_QUALITY.
    qualityLevel = QualityLevel();
    SetWeaponAudio();
    SetDamageEffects();
    AssignEnvironmentEffects();
    Start(Shaking());
}

void HelicopterController::OnFrame() {
    if (!isInitialized) return;
    // Names VehicleController, so an OnFrame() of a class in between would be passed over.
    VehicleController::OnFrame();
    if (!isAvailable) return;

    if (IsMain()) {
        MoveStaticGunsight();
        UpdateOwnSpeed();
        UpdateOwnWeapons();
    } else {
        FollowStreamedSpeed();
        // No buttons are read here; `burst`, which the messages switch, keeps the gun firing.
        if (burst) PrimaryFire();
    }
}

void HelicopterController::OnPhysicsStep() {
    SetWaterEffects();
    MissileCarrier::OnPhysicsStep();
}

// ---- Axes

float HelicopterController::YAxisControl() const {
    if (BattleGUI::IsWindowOnScreen()) return 0;
    if (IsSteeredByTilt()) return GetAccelerometerValForScreenDimmension(false);
    return Brimvale::Input::GetAxis("Move Forward/Backward");
}

float HelicopterController::XAxisAltControl() const {
    if (BattleGUI::IsWindowOnScreen()) return 0;
    // A stick that is moved wins over the tilt. A tilt of 0.5 or less counts as none, 0.6 gives
    // 0.6 at once, and 1.4 is cut to 1.
    if (const float stick = Brimvale::Input::GetAxis("Strafe Left/Right"); stick != 0) return stick;
    const float tilt = DeviceInput::Acceleration().x;
    return std::abs(tilt) > STRAFING_TILT ? std::clamp(tilt, -1.f, 1.f) : 0;
}

float HelicopterController::YAxisAltControl() const {
    if (BattleGUI::IsWindowOnScreen()) return 0;
    const float stick = Brimvale::Input::GetAxis("Move Up/Down");
    // The slider counts only while the stick is at rest.
    return stick == 0 && *ProfileInfo::isSliderControl ? *ThrottleLevel::Value : stick;
}

// An axis that falls back towards zero uses the plain step; one that grows or changes sides has it
// multiplied by INERTION_MULTIPLIER. So 0.8 to 0.3 is plain, while 0.3 to 0.8 and 0.5 to -0.5 are
// multiplied.
float HelicopterController::Accelerate(float oldSpeed, float newSpeed, float step, float inertionRatio) {
    const bool diesDown = (0 <= newSpeed && newSpeed < oldSpeed) || (oldSpeed < newSpeed && newSpeed <= 0);
    return MoveTowards(oldSpeed, newSpeed, (diesDown ? 1 : INERTION_MULTIPLIER) * inertionRatio * step);
}

float HelicopterController::AdvanceTurn() {
    const float step = acceleration * Time::StepDelta();
    return xAxisAcceleration = Accelerate(xAxisAcceleration, XAxisControl(), step, rotationInertionRatio);
}

float HelicopterController::AdvanceForward() {
    const float step = acceleration * Time::StepDelta();
    return yAxisAcceleration = Accelerate(yAxisAcceleration, YAxisControl(), step, zInertionRatio);
}

float HelicopterController::AdvanceStrafe() {
    const float step = acceleration * Time::StepDelta();
    return xAxisAltAcceleration = Accelerate(xAxisAltAcceleration, XAxisAltControl(), step, xInertionRatio);
}

float HelicopterController::AdvanceClimb() {
    const float step = acceleration * yAccelerationRatio * Time::StepDelta();
    // A crash takes the stick away, and what is left of the climb dies down at the plain rate.
    const float stick = IsCrashing() ? 0 : YAxisAltControl();
    return yAxisAltAcceleration = Accelerate(yAxisAltAcceleration, stick, step, yInertionRatio);
}

/// For rotors, engine noise and camera: not the speed at which it moves.
void HelicopterController::UpdateOwnSpeed() {
    // The strongest axis counts, not the sum: 0.2, -0.7 and 0.5 give 0.7. Turning is left out.
    const auto largest = [](float a, float b, float c) { return std::max({std::abs(a), std::abs(b), std::abs(c)}); };
    requiredSpeed = MaxSpeed() * largest(YAxisControl(), YAxisAltControl(), XAxisAltControl());
    currentSpeed = MaxSpeed() * largest(AdvanceForward(), AdvanceClimb(), AdvanceStrafe());
}

// ---- Flight

void HelicopterController::MovePlayerOrOurBot() {
    // Stands before the owner check so that it runs for copies too.
    animationController->Receive();
    if (!IsMine()) return;
    if (XAxisControl() + XAxisAltControl() + YAxisControl() + YAxisAltControl() != 0) MarkActivity();

    Vector3 requiredLocalVelocity = LocalVelocity();
    requiredLocalVelocity.x = xSpeedRatio * MaxSpeed() * AdvanceStrafe();
    requiredLocalVelocity.z = zSpeedRatio * MaxSpeed() * AdvanceForward();
    // Converted before UpdateAttitude() turns the object, so it still uses the attitude of the
    // previous move.
    Vector3 velocity = Object().DirectionToWorld(requiredLocalVelocity);
    UpdateAttitude();
    // Replaces the vertical part in world axes; otherwise a dipped nose would turn forward flight
    // into a descent.
    velocity.y = ySpeedRatio * MaxSpeed() * AdvanceClimb();
    rb->SetVelocity(velocity);

    SetEngineNoise(std::abs(AccelerationProgress()));
    // Reads the velocity back from the body, so it has to follow SetVelocity().
    KeepOffObstacles();
    StoreVehiclePosition();
}

/// The nose dips into the flight, and it leans into strafing and turns.
void HelicopterController::UpdateAttitude() {
    using Vector3Extensions::GetHorizontalIdentity;
    const Vector3 right = GetHorizontalIdentity(Object().Right());
    const Vector3 down = -Vector3Extensions::GetVerticalIdentity(Object().Up());

    // Starts from the levelled heading, so the dip is set afresh from the axis and does not add up
    // from one move to the next.
    Vector3 forward = GetHorizontalIdentity(Object().Forward()) + down * maxInclineRatio * AdvanceForward();
    const float turn = AdvanceTurn();
    const float heading = Sign(AdvanceForward());
    // In reverse the two signs cancel, -1 * -1 = 1, and the nose follows the stick as in forward
    // flight. With `isInvert` set the product is -1, and it turns the other way.
    const bool keepsSense = Sign(AdvanceForward()) > 0 || *ProfileInfo::isInvert;
    forward += right * turn * heading * (keepsSense ? 1.f : -1.f);

    const float strafe = AdvanceStrafe();
    const Vector3 up = UP + right * maxInclineRatio * (strafe + AdvanceTurn() * rotationInclineRatio);
    // Covers only the share `inclineSmooth` of the way at each call, so the hull eases into its
    // tilt.
    Object().SetRotation(Nlerp(Object().Rotation(), LookRotation(forward, up), inclineSmooth));
}

void HelicopterController::KeepOffObstacles() {
    const auto probe = [&](const Vector3& direction) {
        return Physics::RayCast(Object().Position(), Normalized(direction), minDistanceToObstacle, OBSTACLE_LAYERS);
    };
    Vector3 velocity = rb->Velocity();
    // Only the part along the wall remains: (10, 0, 5) against a normal of (-1, 0, 0) becomes (0,
    // 0, 5).
    if (const auto wall = probe(ProjectOnPlane(velocity, UP))) velocity = ProjectOnPlane(velocity, wall->normal);
    // Comes after the wall, because a sloping one can turn level flight into a climb: (10, 0, 0)
    // against a normal of (-0.71, 0.71, 0) gives about (5, 5, 0). Descending stays possible.
    if (probe(UP)) velocity.y = std::min(velocity.y, 0.f);
    rb->SetVelocity(velocity);
}

Routine HelicopterController::Shaking() {
    const auto within = [](float range) { return Random::Range(-range, range); };
    while (true) {
        const Vector3 tremble{within(xShakingVelocity), within(shakingVelocity), within(shakingVelocity)};
        // Added to the present spin, so that what a collision gave the body is kept.
        if (!rb->isKinematic) rb->SetAngularVelocity(rb->AngularVelocity() + tremble);
        co_yield NextPhysicsStep;
    }
}

// ---- The edge of the map

Routine HelicopterController::CheckOutOfMap() { co_return; }

// Ends at once inside the zone or on a map without one; otherwise it pushes in each frame until
// the position is within the bounds.
Routine HelicopterController::RotateToMapCenter() {
    while (Map::OutOfMapCol() && !Map::OutOfMapCol()->Bounds().Contains(Object().Position())) {
        const Vector3 way = worldMapCenterDirection;
        // Above the zone it is only pushed down and not turned, even when it is beyond a side as
        // well.
        if (Object().Position().y > Map::OutOfMapCol()->Bounds().Max().y) {
            rb->AddForce(-UP * backToMapForceValue);
        } else {
            // The push takes the one world axis with the longer way: (0.3, 0, -0.9) gives
            // -FORWARD. The turn uses the full direction.
            const Vector3 axis = std::abs(way.z) > std::abs(way.x) ? FORWARD * Sign(way.z) : RIGHT * Sign(way.x);
            rb->AddForce(axis * backToMapForceValue);
            TurnTowards(way);
        }
        co_yield NextFrame;
    }
}

} // namespace game
