/*
 * Flies the spaceship, sets up its effects and turns it away from walls. MovePlayerOrOurBot sets
 * the velocity first, then corrects it after a contact, then turns and banks the hull. Contacts
 * reach it only through lastCollisionTime. Levelling and avoiding walls are routines that span
 * frames, each guarded by a flag against a second run.
 */
#include "game/vehicles/flight/SpaceshipController.h"

#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Renderer.h"
#include "game/core/events/EventInfo.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

// Metres ahead of its nose: from where it turns away, and how far the way must then be free.
constexpr float MIN_OBSTACLE_DISTANCE = 60;
constexpr float MAX_OBSTACLE_DISTANCE = 185;
// Multiplies stabilizationSpeed, so it turns from a wall faster than that speed alone would give.
constexpr float OBSTACLE_STABILIZATION_QUALIFIER = 1.55f;
constexpr float MAX_OBSTACLE_STABILIZATION_DURATION = 1; ///< seconds
constexpr float MAX_OBSTACLE_STABILIZATION_DELAY = 2;    ///< seconds before the next one
constexpr float COLLISION_RESOLVE_TIME = 0.33f;          ///< seconds after a contact
constexpr float COLLISION_RESOLVE_ACCELERATION = 0.2f;   ///< share of its speed

} // namespace

Task<> SpaceshipController::OnNetworkInstantiate(MessageInfo info) {
    const auto setUp = StartTask(FlightController::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    if (!isInitialized) co_return;

    if (const SceneObject* mesh = BodyMeshTransform()) {
        // Without a mesh or renderer length stays 0, and obstacle distances then count from the
        // ship's middle.
        if (auto* renderer = mesh->GetBelow<Renderer>(true)) length = renderer->LocalBounds().extents.z;
    }
    // Order matters: CollectEffects reads the quality, and the two calls after it use the lists it
    // fills.
    qualityLevel = QualityLevel();
    CollectEffects();
    DrawEngineJets();
    CheckSpeedEffect(1);
    landminePoint = Object().FindBelow("Mine_point");
}

void SpaceshipController::OnTankRespawned(EventId eventId, const EventInfo* info) {
    FlightController::OnTankRespawned(eventId, info);
    // The event names the player who respawned; other ships must not replay their spawn effect.
    if (As<EventInfo_I>(info).int1 != PlayerId()) return;
    CheckSpeedEffect(1);
    DrawEngineJets();
    // An earlier run still fading would otherwise set the same alphas as the new one.
    spawnEffectRoutine.Stop();
    spawnEffectRoutine = Start(SpawnEffect());
}

Vector3 SpaceshipController::GetConsumableInstantiatePosition(const std::string& templateName) const {
    if (templateName == "Landmine" && landminePoint) return landminePoint->Position();
    return FlightController::GetConsumableInstantiatePosition(templateName);
}

// ---- Flight

void SpaceshipController::OnFrame() {
    if (!FlyByThrottle()) return;
    if (IsMine()) CheckSpeedEffect(accelerationDirection);
    if (IsSpeedChanging()) DrawEngineJets();
}

void SpaceshipController::MovePlayerOrOurBot() {
    if (!IsMine() || !isAvailable) return;
    const float turn = XAxisControl();
    const float pitch = YAxisControl();
    if (turn != 0 || pitch != 0) MarkActivity();

    FlyAlongHull();
    // OnContactLasting renews the time while touching, so the help goes on for 0.33 s after the
    // last contact. Before the first contact the time is minus infinity, and this is false.
    const bool isCollidedRecently = Time::Now() - lastCollisionTime < COLLISION_RESOLVE_TIME;
    if (isCollidedRecently && IsHeld(pitch)) { // helps it off what it scrapes along
        // Only the sign of the pitch counts, not how far the stick is moved. At speed 50 the push
        // is 10, down the hull's own vertical for positive pitch and up for negative.
        const float push = currentSpeed * COLLISION_RESOLVE_ACCELERATION * Sign(pitch);
        rb->SetVelocity(rb->Velocity() - shipTransform->Up() * push);
    }
    StopIfFlyingBackwards();
    Steer(UP, IsHeld(turn), turn * torqueAcceleration, torqueBrake);
    Steer(RIGHT, IsHeld(pitch), pitch * torqueAcceleration, torqueBrake);
    // Banks against the sign of the turn: with maxInclineAngle 70, a turn of 0.5 asks for -35
    // degrees.
    Bank(-turn * maxInclineAngle, inclineSmooth);
    StoreVehiclePosition();
}

Routine SpaceshipController::Stabilization() {
    // The exchange sets the flag and returns its old value, so a second routine leaves without
    // clearing the flag of the first.
    if (std::exchange(isStabilizing, true)) co_return;
    Quaternion level = NO_ROTATION;
    do {
        // Worked out anew each frame, as the turn itself may shift the forward direction.
        level = LookRotation(Object().Forward());
        TurnTowards(Object().Forward());
        co_yield NextFrame;
    } while (!NearlyEqual(Object().Rotation(), level));
    isStabilizing = false;
}

// ---- Obstacles

void SpaceshipController::OnContactBegan(const Contact& contact) {
    if (contact.points.empty()) return;
    EffectPoolDispatcher::GetFromPool(sparksEffectTemplate, contact.points.front().point, NO_ROTATION);
}

void SpaceshipController::OnContactLasting(const Contact&) { lastCollisionTime = Time::Now(); }

std::optional<RayHit> SpaceshipController::ObstacleWithin(float distance) const {
    // The ray starts at the ship's middle, so length is added to measure from the nose: with
    // length 10, a distance of 60 casts 70.
    return Physics::RayCast(shipTransform->Position(), shipTransform->Forward(), length + distance, hitMask);
}

// The pause counts from the end of the last manoeuvre. The time starts at minus infinity, so the
// first one is never held back.
void SpaceshipController::GetAroundObstacle() {
    if (isGettingAroundObstacle || Time::Now() - lastObstacleStabilizationTime < MAX_OBSTACLE_STABILIZATION_DELAY)
        return;
    if (const auto wall = ObstacleWithin(MIN_OBSTACLE_DISTANCE)) Start(GettingAroundObstacle(wall->normal));
}

Routine SpaceshipController::GettingAroundObstacle(Vector3 wallNormal) {
    isGettingAroundObstacle = true;
    // Starts with a wall within 60 m but ends only when 185 m are free, so it doesn't stop right
    // at the threshold and start over. It steers by the normal of the first hit throughout, even
    // if the ray later meets another surface.
    for (float duration = 0; ObstacleWithin(MAX_OBSTACLE_DISTANCE);) {
        const float step = stabilizationSpeed * OBSTACLE_STABILIZATION_QUALIFIER * Time::Delta();
        Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(wallNormal), step));
        duration += Time::Delta();
        // Gives up after a second even if the way is still blocked; the break still reaches the
        // lines that clear the flag and start the pause.
        if (duration > MAX_OBSTACLE_STABILIZATION_DURATION) break;
        co_yield NextFrame;
    }
    isGettingAroundObstacle = false;
    lastObstacleStabilizationTime = Time::Now();
}

} // namespace game
