/*
 * Fires shells from the owner's shot point at a fixed interval until its duration is over or the
 * owner dies. OnFrame starts a Shoot task whenever the delay has passed; the task waits for a
 * shell from the pool, then activates it. Shutdown ends the firing and removes the weapon.
 */
#include "game/weapons/super/MachineGun.h"

#include "engine/core/Time.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/WeaponZGM.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

void MachineGun::OnNetworkInstantiate(const MessageInfo& info) {
    SuperWeapon::OnNetworkInstantiate(info);
    if (!CanWork()) return;
    MountOnShotPoint();
    isShooting = true;
    SetNextShotTime();
    After(consumableInfo->duration, On<&MachineGun::Shutdown>(this));
    WatchOwnerDeath();
}

bool MachineGun::IsReloaded() const { return Time::Now() > nextShotTime; }

void MachineGun::SetNextShotTime() { nextShotTime = Time::Now() + shotDelay; }

void MachineGun::OnFrame() {
    if (isShooting && IsReloaded()) StartTask(Shoot());
}

Task<> MachineGun::Shoot() {
    // Decided before the wait, since another shot may raise shotCount in the meantime.
    const bool isFirst = ++shotCount <= FIRST_SHOTS_AMOUNT;
    const Vector3 position = Object().Position();
    // Has to precede the wait: otherwise OnFrame would start another shot in each frame until the
    // shell arrives.
    SetNextShotTime();
    const auto request =
        StartTask(ShellPoolManager::GetShell(shellTemplateName, position, LookRotation(GetShotDirection())));
    co_yield Until(request);

    Shell& shell = *request.Result();
    // Reversing at -5 adds 5, so the shell is never slowed by it.
    shell.AdditionalSpeed = std::abs(owner->CurrentSpeed());
    shell.Activate(*owner, CalcPower(nullptr), owner->HitMask(), Shell::NO_VICTIM, SHELL_TYPE);
    PlayShotEffect(shotEffect);
    PlayAnyOf(isFirst ? firstShotSounds : moreShotSounds, position, WeaponZGM::SHOT_VOLUME);
}

Vector3 MachineGun::GetShotDirection() const {
    // A vehicle that is not the main one takes its direction from the target instead of the
    // owner's aim.
    if (!owner->IsMain()) return GetCloneShotDirection();
    return owner->TargetAimed() ? owner->TargetPosition() - Object().Position() : Object().Forward();
}

Vector3 MachineGun::GetCloneShotDirection() const {
    if (!target) return Object().Forward();
    const Vector3 direction = Normalized(target->Object().Position() - Object().Position());
    // With a limit of 10 degrees, a target 15 degrees off the barrel is not followed and the shot
    // goes straight ahead.
    return Angle(direction, Object().Forward()) < owner->MaxShootAngle() ? direction : Object().Forward();
}

void MachineGun::OnOwnerKilled() {
    if (IsMine()) Shutdown();
}

void MachineGun::Shutdown() {
    isShooting = false;
    // Drops the duration timer, which would otherwise call Shutdown again after the owner's death.
    CancelTimed();
    RemoveFromBattle();
}

} // namespace game
