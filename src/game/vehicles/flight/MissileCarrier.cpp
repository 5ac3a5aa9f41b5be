/*
 * Picks a target ahead of the gun and launches missiles. Aiming runs the range and angle test on
 * the current target, then on all vehicles, and leaves the result in aimPointInfo, which later
 * points the missile. Firing is split in two: UseSecondaryWeapon only sends an event, the subclass
 * receives it in OnSecondaryWeaponUsed, and Launch turns it into a shell. The limits for aiming
 * are cached once the base class has finished its setup.
 */
#include "game/vehicles/flight/MissileCarrier.h"

#include "engine/audio/AudioSource.h"
#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

// Until the base setup ends, sqrMaxAimDistance is 0, so no vehicle at a distance can be captured.
// The limits are stored as a square and a cosine to spare a root and an arc cosine per vehicle: 25
// degrees becomes about 0.906.
Task<> MissileCarrier::OnNetworkInstantiate(MessageInfo info) {
    subscriptions.Add(EventId::SecondaryWeaponUsed, On<&MissileCarrier::OnSecondaryWeaponUsed>(this));
    const auto setUp = StartTask(FlightController::OnNetworkInstantiate(info));
    co_yield Until(setUp);
    sqrMaxAimDistance = MaxAimDistance() * MaxAimDistance();
    minAimAngleCos = std::cos(MaxShootAngle() * RADIANS_PER_DEGREE);
}

// May return null, so callers must check. The source is handed back without being started here.
AudioSource* MissileCarrier::AddCockpitLoop(const Asset<AudioClip>& clip) {
    AudioSource* source = AudioDispatcher::CreateAudioSource(Object(), AudioDispatcher::Channel::Master);
    if (!source) return nullptr;
    source->clip = clip;
    source->loop = true;
    source->volume = Settings::SoundVolume();
    source->spatialBlend = 0;
    source->maxDistance = DEFAULT_SOUND_DISTANCE;
    return source;
}

void MissileCarrier::SetEngineAudio() {
    if (IsMain()) engineAudio = AddCockpitLoop(engineSound);
}

// ---- Target

void MissileCarrier::Aiming() {
    float sqrDistance = sqrMaxAimDistance;
    // A failed check leaves sqrDistance untouched, so the search still starts with the full range.
    VehicleController* found = TargetCanBeCaptured(Target(), sqrDistance) ? Target() : FindNearestTarget(sqrDistance);
    if (!found) return ResetGunsight();

    aimPointInfo = {.point = found->Object().Position(), .target = found};
    SetTargetPosition(aimPointInfo.point);
    // Must be read before SetTarget, after which the two would be equal and TargetAimed would not
    // be sent.
    const bool isNew = found != Target();
    if (isNew) ResetGunsight();
    if (!IsBot()) {
        BattleGUI::ShowGunSightForWorld(aimPointInfo.point, std::sqrt(sqrDistance));
        found->SetIsMarked(true); // each time: it can't be marked while it is set up
    }
    if (!isNew) return;

    SetTarget(found);
    Dispatcher::Send(EventId::TargetAimed, EventInfo_IIB(PlayerId(), found->PlayerId(), true));
}

// Accepts null, so Target() can be passed unchecked. The limit shrinks only on success; a vehicle
// exactly at the limit still passes.
bool MissileCarrier::TargetCanBeCaptured(const VehicleController* vehicle, float& checkedSqrTargetDistance) const {
    if (!vehicle || vehicle == this || !vehicle->IsAvailable() || !ShotPoint()) return false;
    const Vector3 way = vehicle->Object().Position() - Object().Position();
    const float sqrDistance = glm::dot(way, way);
    if (sqrDistance > checkedSqrTargetDistance) return false;
    // Both vectors have length 1, so the dot product is the cosine of the angle between them; a
    // smaller cosine means a wider angle.
    if (glm::dot(ShotPoint()->Forward(), Normalized(way)) < minAimAngleCos) return false;
    checkedSqrTargetDistance = sqrDistance;
    return true;
}

VehicleController* MissileCarrier::FindNearestTarget(float& sqrDistance) const {
    VehicleController* nearest = nullptr;
    // Each capture tightens the limit, so the last one to pass is the nearest. With vehicles at
    // 300, 500 and 200 m the limit goes to 90000, the second fails with 250000, and the third wins
    // with 40000.
    for (const auto& [playerId, vehicle] : *BattleController::allVehicles) {
        if (TargetCanBeCaptured(vehicle.Get(), sqrDistance)) nearest = vehicle.Get();
    }
    return nearest;
}

VehicleController* MissileCarrier::GetPossibleTarget() const {
    // A copy, because the search shrinks it; the cached range must stay whole.
    float sqrDistance = sqrMaxAimDistance;
    return FindNearestTarget(sqrDistance);
}

// ---- Missiles

void MissileCarrier::UseSecondaryWeapon(ShellType shellType) {
    Dispatcher::Send(EventId::SecondaryWeaponUsed,
                     EventInfo_IIIV(PlayerId(), static_cast<int>(shellType), TargetId(), AimPointLocalToTarget()),
                     Dispatcher::EventTargetType::ToAll);
}

void MissileCarrier::Launch(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) {
    Weapon* weapon = GetWeapon(shellType);
    if (!weapon) return;
    MarkActivity();
    // Counted before the shell is fetched, so the shot is registered even if no launch point is
    // found.
    weapon->RegisterShot();
    StartTask(DoSecondaryFireAsync(shellType, targetId, aimPointLocalToTarget));
}

SceneObject* MissileCarrier::NextLaunchPoint(ShellType) {
    return NextPoint(rocketLaunchPoints, currentRocketLaunchPointIndex);
}

Task<> MissileCarrier::DoSecondaryFireAsync(ShellType shellType, int targetId, Vector3 aimPointLocalToTarget) {
    const Ref<SceneObject> point = NextLaunchPoint(shellType);
    if (!point) co_return;
    // Taken before the wait for the pool, so the shell keeps the direction of the moment of
    // firing.
    const Quaternion rotation = TargetAimed() ? RotationTowards(*point, aimPointInfo.point) : point->Rotation();
    const GunShellInfo shellInfo = GunShellInfo::GetShellInfoForType(shellType);
    const auto taken = StartTask(ShellPoolManager::GetShell(shellInfo.shellTemplateName, point->Position(), rotation));
    co_yield Until(taken);

    Shell& shell = *taken.Result();
    PrepareShot(shell, *point, shellInfo);
    shell.SetAimPoint(aimPointLocalToTarget);
    shell.Activate(*this, RocketAttack(), hitMask, targetId, shellType);
    AudioDispatcher::PlayClipAtPosition(shell.ShotSound(), point->Position());
}

} // namespace game
