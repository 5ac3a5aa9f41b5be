/*
 * Holds the parts of a shot that do not depend on the kind of vehicle and keeps no state of its
 * own: it works on the vehicle it is given and on that vehicle's weapon. TakeShot comes first,
 * since its answer tells the caller whether to go on to the shell, the recoil and the flash.
 */
#include "game/vehicles/ground/GunFire.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Rotations.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/events/EventInfo.h"
#include "game/weapons/guns/Weapon.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

bool GunFire::TakeShot(VehicleController& vehicle, GunShellInfo::ShellType shellType) {
    // Comes before the readiness check, so an attempt that is refused counts as activity too.
    vehicle.MarkActivity();
    const Weapon* weapon = vehicle.GetWeapon(shellType);
    if (!weapon || !weapon->IsReady()) return false;
    RegisterShot(vehicle, shellType);
    return true;
}

void GunFire::RegisterShot(VehicleController& vehicle, GunShellInfo::ShellType shellType) {
    if (FireButtonBase* button = vehicle.IsMain() ? BattleGUI::FireButton(shellType) : nullptr)
        button->SimulateReloading();
    if (Weapon* weapon = vehicle.GetWeapon(shellType)) weapon->RegisterShot();
}

void GunFire::AnnounceBurst(const VehicleController& vehicle, EventId startOrStop, GunShellInfo::ShellType shellType) {
    // The player id must stay the first number: receivers such as ShellTankController compare it
    // with their own to pick out their vehicle.
    Dispatcher::Send(startOrStop, EventInfo_II(vehicle.PlayerId(), static_cast<int>(shellType)),
                     Dispatcher::EventTargetType::ToAll);
}

Quaternion GunFire::ShellRotation(const VehicleController& vehicle, const SceneObject& from) {
    if (!vehicle.IsMine() || !vehicle.TargetAimed()) return from.Rotation();
    return LookRotation(vehicle.TargetPosition() - from.Position(), from.Up());
}

void GunFire::PlayRecoil(const VehicleController& vehicle) {
    if (vehicle.shootAnimation && vehicle.shootAnimation->Has("Shot")) vehicle.shootAnimation->Play("Shot");
}

void GunFire::Flash(const VehicleController& vehicle, SceneObject& muzzle) {
    EffectPoolDispatcher::GetFromPool(vehicle.shotTemplate, muzzle.Position(), muzzle.Rotation(), true, &muzzle);
}

} // namespace game
