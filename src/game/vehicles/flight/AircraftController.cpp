/*
 * Drives the aeroplane through two loops. OnFrame updates the speed and the weapons, while
 * MovePlayerOrOurBot, called once a physics step, turns the sticks into velocity, torque and bank.
 * When the sticks allow it and the nose is near the horizon, a routine levels the wings. All of
 * this waits for OnNetworkInstantiate to finish the set-up.
 */
#include "game/vehicles/flight/AircraftController.h"

#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "game/core/scene/Vector3Extensions.h"
#include "game/vehicles/flight/parts/AircraftAnimationController.h"
#include "game/vehicles/flight/parts/VehicleEffectsControllerZEM.h"

namespace game {

using namespace engine;

namespace {

constexpr float COLLISION_PUSH = 200; ///< metres a second, for one physics step

} // namespace

Task<> AircraftController::OnNetworkInstantiate(MessageInfo info) {
    const auto setUp = StartTask(MissileCarrier::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    if (!isInitialized) co_return;
    SetRocketGuidanceAudio();
    effectsController = Object().Get<VehicleEffectsControllerZEM>();
}

void AircraftController::OnFrame() {
    if (!FlyByThrottle()) return;
    if (IsMain() && effectsController) effectsController->UpdateEffects(accelerationDirection);
    if (IsMine() && IsRequireSecondaryFire()) UseSecondaryWeapon(ShellType::Missile_SACLOS);
    if (burst) PrimaryFire();
}

void AircraftController::MovePlayerOrOurBot() {
    // Placed before the return, so copies and unavailable aircraft are animated too.
    if (animationController) animationController->Receive();
    if (!IsMine() || !isAvailable) return;

    const float turn = XAxisControl();
    const float pitch = YAxisControl();
    if (turn != 0 || pitch != 0) MarkActivity();

    FlyAlongHull();
    StopIfFlyingBackwards();
    // A full turn gives a torque of 1, as the factor only decides whether the stick counts as
    // held; a full pitch gives 1 * 2 = 2.
    Steer(UP, IsHeld(turn * horizontalTorqueAcceleration), turn, torqueBrake);
    Steer(RIGHT, IsHeld(pitch), pitch * verticalTorqueAcceleration, torqueBrake);
    // The minus sign banks against the sign of the turn: a turn of 1 aims at -70 degrees, and the
    // first step from level covers 3% of that, 2.1 degrees.
    Bank(-turn * maxInclineAngle, inclineSmooth);
    SetEngineNoise(std::abs(AccelerationProgress()));
    UpdateStabilization(turn, pitch);
    StoreVehiclePosition();
}

/// The sticks count with their sign: it also levels its wings in a left turn.
void AircraftController::UpdateStabilization(float turn, float pitch) {
    const Vector3 nose = Object().Forward();
    const float angleToHorizon = Angle(nose, Vector3Extensions::GetHorizontalIdentity(nose));
    const bool isWanted = turn < StabilizationInputThreshold() && pitch < StabilizationInputThreshold() &&
                          angleToHorizon < std::abs(minUnstabilizedAngle);
    // Goes on only when the wish changes; otherwise each physics step would start one more
    // routine.
    if (std::exchange(stabilization, isWanted) == isWanted) return;
    if (isWanted) {
        stabilizationRoutine = Start(Stabilization());
    } else {
        stabilizationRoutine.Stop();
    }
}

Routine AircraftController::Stabilization() {
    co_yield Seconds(stabilizationDelay);
    while (stabilization) {
        // Looking along the present nose keeps the heading and takes out only the roll.
        TurnTowards(Object().Forward());
        co_yield NextFrame;
    }
}

void AircraftController::CollisionReaction(const Contact& contact) {
    if (!rb || contact.points.empty()) return;
    const ContactPoint& touch = contact.points.front();
    rb->AddForceAt(touch.normal * COLLISION_PUSH, touch.point, RigidBody::Force::VelocityChange);
}

} // namespace game
