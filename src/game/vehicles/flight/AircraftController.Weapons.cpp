/*
 * Chooses targets, fires the gun and runs the missile lock of the aeroplane. A gun shot first
 * claims the weapon, then waits for a pooled shell and sends it off in a direction that leads the
 * target. The lock is a routine that raises MissileAimProgress to 1 frame by frame; a target
 * event, the loss of availability or a launch sets it back to 0. The launch itself arrives as an
 * event, which resets the lock before the missile leaves.
 */
#include "game/vehicles/flight/AircraftController.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Physics.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/minimap/siblings/RadarController.h"
#include "game/battle/ui/sights/IGunSight.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

// ---- Target

float AircraftController::MaxAimDistance() const { return RadarController::MaxVisibleDistance() / AIM_DISTANCE_FACTOR; }

// Works on a copy of the caller's distance and writes it back only when every test has passed, so
// a rejected vehicle leaves the best distance so far untouched.
bool AircraftController::TargetCanBeCaptured(const VehicleController* vehicle, float& checkedSqrTargetDistance) const {
    float sqrDistance = std::min(checkedSqrTargetDistance, MaxAimDistance() * MaxAimDistance());
    if (!MissileCarrier::TargetCanBeCaptured(vehicle, sqrDistance) || AreFriends(this, vehicle)) return false;
    // No hit means a clear line. A hit rules the vehicle out unless the thing hit belongs to that
    // same vehicle.
    const auto hit = Physics::LineCast(Object().Position(), vehicle->Object().Position(), hitMask);
    if (hit && TryGetHitTarget(*hit) != vehicle) return false;
    checkedSqrTargetDistance = sqrDistance;
    return true;
}

// ---- Gun

bool AircraftController::IsRequirePrimaryFire() const {
    return TargetAimed() && !BattleGUI::IsWindowOnScreen() &&
           glm::distance(Object().Position(), aimPointInfo.point) < MaxAimDistance();
}

// Unlike FlightController::PrimaryFire, this does not call ShowReloading.
bool AircraftController::PrimaryFire() {
    if (!TakeGunShot()) return false;
    StartTask(DoPrimaryFireAsync());
    return true;
}

Task<> AircraftController::DoPrimaryFireAsync() {
    const Ref<SceneObject> point = NextShotPoint();
    if (!point) co_return;
    const auto taken = StartTask(ShellPoolManager::GetShell(primaryShellInfo->shellTemplateName, {}, NO_ROTATION));
    co_yield Until(taken);

    Shell& shell = *taken.Result();
    // The direction is worked out after the wait because it may need the shell's own default
    // speed, and because the target has moved on meanwhile.
    const Vector3 direction = IsMine() ? GetLocalShotDirection(*point, shell) : GetCloneShotDirection(*point, shell);
    PrepareShot(shell, *point, *primaryShellInfo);
    shell.SetPositionAndRotation(point->Position(), LookRotation(direction));
    shell.Activate(*this, Attack(), hitMask);
    AudioDispatcher::PlayClipAtPosition(shell.ShotSound(), point->Position());
}

Vector3 AircraftController::GetLocalShotDirection(const SceneObject& point, const Shell& shell) const {
    return DirectionToMeet(Target(), point, shell);
}

/// A copy is not told the owner's target, so it fires at the one that it would capture itself.
Vector3 AircraftController::GetCloneShotDirection(const SceneObject& point, const Shell& shell) const {
    return DirectionToMeet(GetPossibleTarget(), point, shell);
}

Vector3 AircraftController::DirectionToMeet(const VehicleController* victim, const SceneObject& point,
                                            const Shell& shell) const {
    // Without a victim, or with a zero lead from CalculateShotDirection, the shell goes straight
    // out of the barrel, so LookRotation is not given that zero vector.
    if (!victim) return point.Forward();
    const float shellSpeed = data->bulletSpeed > 0 ? data->bulletSpeed : shell.defaultSpeed;
    const Vector3 lead =
        CalculateShotDirection(victim->TargetPoint(), victim->Velocity(), point.Position(), shellSpeed);
    return lead == Vector3(0) ? point.Forward() : lead;
}

// Solves |way * k + targetVelocity| = shellSpeed for k, the inverse of the flight time. Take a
// target 100 m ahead that recedes at 10 m/s, and a shell of 50 m/s: the discriminant is 1000² +
// 2400 * 10000 = 25000000, its root 5000, and k = (5000 - 1000) / 10000 = 0.4, a flight of 2.5 s.
// The result is 100 * 0.4 + 10 = 50 m/s.
Vector3 AircraftController::CalculateShotDirection(const Vector3& targetPosition, const Vector3& targetVelocity,
                                                   const Vector3& shotPosition, float shellSpeed) {
    const Vector3 way = targetPosition - shotPosition;
    const float sqrDistance = glm::dot(way, way);
    const float receding = glm::dot(way, targetVelocity);
    const float discriminant =
        receding * receding - (glm::dot(targetVelocity, targetVelocity) - shellSpeed * shellSpeed) * sqrDistance;
    // Stops a negative value from reaching the square root. A target exactly at the shot position
    // also ends here, since its discriminant is 0, and so the division below never sees a zero
    // distance.
    if (discriminant < 0.1f) {
        Log::Error("Shell isn't fast enough!");
        return {};
    }
    // Of the two solutions the larger one is the earlier meeting.
    const float inverseFlightTime = Ratio(std::sqrt(discriminant) - receding, sqrDistance);
    // A k of zero or less would mean a meeting in the past or never.
    if (inverseFlightTime < 0.0001f) {
        Log::Error("Shell can't reach the target!");
        return {};
    }
    return way * inverseFlightTime + targetVelocity;
}

// ---- Missile lock

float AircraftController::MissileAimingDuration() const { return GameManager::MissileAimingDuration(); }

// Clamp01 in MissileGuidance ends the climb at 1, so a tiny tolerance is enough.
bool AircraftController::IsAimedSACLOSMissile() const { return std::abs(MissileAimProgress - 1) < 0.000001f; }

void AircraftController::SetRocketGuidanceAudio() {
    if (IsMain()) rocketGuidanceAudio = AddCockpitLoop(rocketGuidanceSound);
}

void AircraftController::OnTargetAimed(EventId, const EventInfo* info) {
    if (As<EventInfo_IIB>(info).int1 == PlayerId()) RestartRocketGuidance();
}

void AircraftController::ApplyAvailability() {
    MissileCarrier::ApplyAvailability();
    if (!isAvailable) RestartRocketGuidance();
}

// Brings the lock back to zero, and starts a new one only if the aircraft is available and has a
// target. ApplyAvailability relies on this: with isAvailable false the call merely cancels.
void AircraftController::RestartRocketGuidance() {
    if (!IsMine() || !BattleGUI::HasInstance()) return;
    SetMissileAimProgress(0);
    // The old routine has to stop before a new one starts, or both would add to the same progress
    // and the lock would fill too fast.
    std::exchange(missileGuidanceRoutine, {}).Stop();
    if (rocketGuidanceAudio) rocketGuidanceAudio->Stop();
    Dispatcher::Send(EventId::SACLOSAimed, EventInfo_IB(PlayerId(), false));
    if (isAvailable && TargetAimed()) missileGuidanceRoutine = Start(MissileGuidance());
}

Routine AircraftController::MissileGuidance() {
    while (MissileAimProgress < 1) {
        // The step is a share of the whole duration: with 2 s to aim, a frame of 0.02 s adds 0.01.
        SetMissileAimProgress(Clamp01(MissileAimProgress + Time::Delta() / MissileAimingDuration()));
        co_yield NextFrame;
    }
    Dispatcher::Send(EventId::SACLOSAimed, EventInfo_IB(PlayerId(), true));
    if (rocketGuidanceAudio) rocketGuidanceAudio->Play();
}

void AircraftController::SetMissileAimProgress(float progress) {
    // Stored before the early return, so a bot keeps its progress although it has no bar to show
    // it.
    MissileAimProgress = progress;
    const BattleGUI* screen = BattleGUI::Instance();
    if (IsBot() || !screen || !screen->iGunSight) return;
    if (IProgressBar* bar = screen->iGunSight->TargetLockedProgressBar()) bar->SetPercentage(progress);
}

// ---- Missile launch

bool AircraftController::IsRequireSecondaryFire() const {
    return IsAimedSACLOSMissile() && FireButtonPressed() && !BattleGUI::IsWindowOnScreen();
}

void AircraftController::OnSecondaryWeaponUsed(EventId, const EventInfo* info) {
    const auto& launch = As<EventInfo_IIIV>(info);
    if (launch.int1 != PlayerId()) return;
    // The next missile needs a full lock again. On copies this call returns at once, and only the
    // launch below takes effect.
    RestartRocketGuidance();
    SecondaryFire(static_cast<ShellType>(launch.int2), launch.int3, launch.vector);
}

/// The time of the lock limits its missiles, not their reload.
void AircraftController::SecondaryFire(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) {
    ShowReloading(shellType);
    Launch(shellType, targetId, aimPointLocalToTarget);
}

} // namespace game
