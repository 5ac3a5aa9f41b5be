// What a drone does while it lives. Its beginning: BattleTurretComponent.cpp.
// At whom it shoots: BattleTurret.WhichEnemy.cpp.
#include "game/weapons/drones/BattleTurret.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "game/audio/AudioDispatcher.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/core/scene/Vector3Rotations.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/drones/BattleTurretComponent.h"
#include "game/weapons/drones/BattleTurretMover.h"
#include "game/weapons/guns/WeaponZGM.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"
#include "game/world/effects/EffectMover.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

// Falls back to the vehicle's own position when it has no turret.
Vector3 TurretPointOf(const VehicleController& vehicle) {
    return (vehicle.Turret() ? *vehicle.Turret() : vehicle.Object()).Position();
}

// The damage is cut to a whole number and shared by integer division: 100 over 3 barrels gives 33
// each, 99 in all. There must be at least one barrel, as their count is the divisor. The radius is
// kept squared because `CanCatch` compares squared distances.
BattleTurret::BattleTurret(BattleTurretComponent& component, std::shared_ptr<SearchStrategy> strategy, float damage,
                           float watchRadius)
    : searchStrategy(std::move(strategy)),
      DamagePerBarrel(Truncate(damage) / static_cast<int>(component.barrels.size())),
      component(component),
      sqrWatchRadius(watchRadius * watchRadius) {}

bool BattleTurret::NetworkViewIsMine() const { return component.IsMine(); }
SceneObject& BattleTurret::TurretTransform() const { return component.Object(); }
float BattleTurret::FallingAcceleration() const { return component.fallingAcceleration; }
const Asset<AudioClip>& BattleTurret::DisablingSound() const { return component.disablingSound; }
void BattleTurret::Death() { component.RemoveFromBattle(); }

void BattleTurret::SetTarget(VehicleController* newTarget) {
    // Sends only when the target changes, so repeated calls with the same one cost no traffic.
    // `target` itself is not set here.
    if (target != newTarget) component.CallTargetingRpc(newTarget);
}

// Turns one frame's step towards the point and tells whether the turret now faces it closely
// enough. At a speed of 90 and a frame of 0.02 seconds the step is at most 1.8 degrees, so it has
// to be called again each frame until it returns true.
bool BattleTurret::RotateToPoint(const Vector3& point) {
    SceneObject& turret = TurretTransform();
    const Quaternion wanted = LookRotation(point - turret.Position());
    turret.SetRotation(RotateTowards(turret.Rotation(), wanted, component.rotationSpeed * Time::Delta()));
    return Angle(turret.Rotation(), wanted) < ANGLES_DEGREE_ACCURACY;
}

// `randomLookDirect` is a direction, while `RotateToPoint` wants a point and subtracts the
// position again.
void BattleTurret::ReturnToNormalRotation() { RotateToPoint(TurretTransform().Position() + randomLookDirect); }

// ---- Fire

void BattleTurret::Attack(float distanceToTarget) {
    VehicleController* owner = component.Owner();
    // A shell is fired in its owner's name and with his hit mask, so without him there is no shot.
    if (!owner) return;
    for (const Ref<SceneObject>& barrel : component.barrels) Fire(*barrel, *owner, distanceToTarget);
}

// One barrel's shot: the flash, a pooled shell with this barrel's share of the damage, the sounds,
// and a streak that is attached to the barrel.
void BattleTurret::Fire(SceneObject& barrel, VehicleController& owner, float distanceToTarget) {
    EffectPoolDispatcher::GetFromPool(component.shotFX, barrel.Position(), barrel.Rotation());
    Shell& shell = ShellPoolManager::GetShell(*component.shellTemplate, barrel.Position(), barrel.Rotation());
    shell.Activate(owner, DamagePerBarrel, owner.HitMask(), Shell::NO_VICTIM, GunShellInfo::ShellType::Drone);
    shell.ShootingDistance = Truncate(distanceToTarget);
    SoundSeries{component.shotSounds, component.shotSoundsQuantity, component.shotSoundsInterval,
                WeaponZGM::SHOT_VOLUME}
        .Play(component, &barrel);

    const SceneObject* streak =
        EffectPoolDispatcher::GetFromPool(component.shotFXLong, barrel.Position(), barrel.Rotation(), true, &barrel);
    // The streak may be missing or have no mover; the shot itself does not depend on it.
    if (auto* mover = streak ? streak->Get<EffectMover>() : nullptr) {
        // Aims the streak at a point straight ahead of the barrel, not at the target.
        mover->SetPointForLook(barrel.Position() + barrel.Forward() * DISTANCE_FOR_INTERSECTION_SHELL_EFFECT);
    }
}

// ---- Routines

void BattleTurret::RunAppearingRoutine() { component.Start(Appearing()); }
// Needed to end `LookingAround` and `Hovering`, which loop without an end of their own.
void BattleTurret::StopAllRoutine() { component.StopRoutines(); }

// The drone's first 1.5 seconds: the model is hidden for 1.25, shown for another 0.25, and only
// then do the hovering and `isAppeard` begin.
Routine BattleTurret::Appearing() {
    AudioDispatcher::PlayClipAtPosition(component.launchSound, TurretTransform());
    // The height is 0, so an idle drone looks level.
    randomLookDirect = Normalized(Vector3{Random::Range(-1.0f, 1.0f), 0, Random::Range(-1.0f, 1.0f)});
    // Starts at once, though the model is still hidden; it changes only the direction, and does
    // not turn the drone itself.
    component.Start(LookingAround());
    component.rootVisualModel->SetActive(false); // while the effect of its birth plays
    co_yield Seconds(1.25);
    component.rootVisualModel->SetActive(true);
    co_yield Seconds(0.25);
    component.Start(Hovering());
    isAppeard = true;
}

Routine BattleTurret::LookingAround() {
    while (true) {
        co_yield Seconds(0.8);
        // Each new direction is derived from the last one, so the idle gaze wanders on from where
        // it was.
        randomLookDirect = Vector3Rotations::LasyPotatrOnSharpAngleInXzPlane(randomLookDirect, 0.35f, 0.8f);
    }
}

Routine BattleTurret::Hovering() {
    constexpr float DEPTH = 0.21f;
    // Read once, as the upper end of the movement. The routine must therefore start at rest
    // height; started halfway down, it would take that lower place for the top.
    const float top = TurretTransform().LocalPosition().y;
    float phase = 0;
    while (true) {
        // Wraps round at 1: with a period of 2 seconds, a frame of 0.02 adds 0.01, and 0.995 goes
        // on at 0.005.
        phase = Repeat(phase + Ratio(Time::Delta(), component.movePeriod), 1.0f);
        // A curve value of 0.5 puts the drone 0.105 below the top, and 1 the full 0.21.
        TransformExtensions::SetLocalY(TurretTransform(), Lerp(top, top - DEPTH, component.moveCurve(phase)));
        co_yield NextFrame;
    }
}

// ---- Its end: its time is up, or its owner has been destroyed

void BattleTurretComponent::OnOwnerKilled() { SwitchOffTurret(); }

void BattleTurretComponent::SwitchOffTurret() {
    // `exchange` hands back the old value while setting the flag, so only the first call passes.
    if (std::exchange(isSwitchedOff, true)) return; // its owner may die while it falls
    mover->Disactivate();
    stateController->SwitchOff();
}

} // namespace game
