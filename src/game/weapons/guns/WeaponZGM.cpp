/*
 * Turns a robot's order to fire into a shell, a muzzle effect and a sound. Init has to come first,
 * since it finds the vehicle from which each shot takes its aim point, damage and hit mask.
 * Without a vehicle or a shell template a shot still sounds but sends nothing off.
 */
#include "game/weapons/guns/WeaponZGM.h"

#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/effects/PlayableEffectBase.h"

namespace game {

using namespace engine;

void WeaponZGM::Init() {
    ownerVehicle = Object().GetAbove<VehicleController>();
    if (!ownerVehicle) return;
    if (hand == WeaponHand::Left) ownerVehicle->SetLeftWeaponType(type);
    if (hand == WeaponHand::Right) ownerVehicle->SetRightWeaponType(type);
}

void WeaponZGM::Shot() {
    CreateAndActivateShell();
    PlayShotSounds();
    if (PlayableEffectForShoot) PlayableEffectForShoot->PlayEffect();
}

void WeaponZGM::CreateAndActivateShell() {
    if (!ShellOrigin || !ownerVehicle) return;
    const Vector3 muzzle = shotPoint->Position();
    // Aimed from the muzzle, not along the barrel, so the shell's line passes through the aim
    // point.
    const Quaternion aim = LookRotation(ownerVehicle->TargetPosition() - muzzle, shotPoint->Up());
    Shell& shell = ShellPoolManager::GetShell(*ShellOrigin, muzzle, aim);
    shell.Activate(*ownerVehicle, ownerVehicle->Attack(), ownerVehicle->HitMask());
    // Asked only after Activate, which sets the owner and hit mask this test reads.
    if (shell.IsInsideSomeCollider()) {
        shell.ForceExplosionWithColliderMarkAndShellParams();
    } else {
        DrawVisualEffectAfterShot();
    }
}

void WeaponZGM::DrawVisualEffectAfterShot() { PlayAtMuzzle(ShotVisualEffect); }

void WeaponZGM::PlayAtMuzzle(const Template<SceneObject>& effect) const {
    EffectPoolDispatcher::GetFromPool(effect, shotPoint->Position(), shotPoint->Rotation(), true, shotPoint.Get(),
                                      true);
}

void WeaponZGM::PlayShotSounds() { PlayShotSound(); }

void WeaponZGM::PlayShotSound() const { PlayAnyOf(ShotSounds, shotPoint->Position(), SHOT_VOLUME); }

} // namespace game
