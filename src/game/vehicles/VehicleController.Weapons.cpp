/*
 * Keeps the vehicle's weapons by shell type, follows their reloading and answers questions about
 * its target. MakeWeapons fills the container during the spawn; before that GetWeapon gives null
 * and the progress is 0. With an aiming controller, target and hit point come from it, otherwise
 * from the vehicle's own fields. ResetGunsight clears both sources.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/events/Dispatcher.h"
#include "game/weapons/aiming/IAimingController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

namespace {

// Only reports the mismatch; the setters store the new type regardless. An empty other hand is
// accepted, so the first hand to be armed gives no message.
void WarnOfUnequalHands(UsualWeaponTypes newType, UsualWeaponTypes otherHand) {
    if (otherHand != UsualWeaponTypes::None && otherHand != newType) {
        Log::Error("Базовые оружия робота имеют разный тип (логика скриптов к этому не готова)");
    }
}

} // namespace

void VehicleController::SetRightWeaponType(UsualWeaponTypes weaponType) {
    WarnOfUnequalHands(weaponType, LeftWeaponType);
    RightWeaponType = weaponType;
}

void VehicleController::SetLeftWeaponType(UsualWeaponTypes weaponType) {
    WarnOfUnequalHands(weaponType, RightWeaponType);
    LeftWeaponType = weaponType;
}

Weapon* VehicleController::GetWeapon(ShellType shellType) {
    // An empty container means the spawn has not made the weapons yet, which is no error and is
    // not logged.
    if (weapons.empty()) return nullptr;
    if (shellType == ShellType::Missile_Med && !weapons.contains(shellType)) {
        weapons[shellType] = std::make_shared<Weapon>(*this, shellType); // only cars fire it
    }
    if (weapons.contains(shellType)) return weapons[shellType].get();
    Log::Error("[VehicleController] No weapon for the shellType {}", NameOf(shellType));
    return nullptr;
}

float VehicleController::GetROF(ShellType shellType) const {
    switch (shellType) {
        case ShellType::Usual: return ROF();
        case ShellType::Missile_Med:
        case ShellType::Missile_SACLOS: return DEFAULT_ROCKET_FIRE_RATE;
        case ShellType::IRCM: return IRCMROF();
        default: Log::Error("[VehicleController] No rate of fire for the shellType {}", NameOf(shellType)); return 0;
    }
}

float VehicleController::WeaponReloadingProgress() const {
    const auto found = weapons.find(ShellType::Usual);
    if (found == weapons.end()) return 0;
    const Weapon& weapon = *found->second;
    // A heated gun shows how far it has cooled: HeatingProgress 0.3 gives 0.7. Both branches thus
    // rise towards 1 as the gun becomes ready.
    return GetHeating(ShellType::Usual) > 0.001f ? 1 - weapon.HeatingProgress : weapon.ReloadingProgress;
}

void VehicleController::UpdateWeapons() {
    const auto isFresh = [](const Weapon& weapon) { return weapon.IsReloaded && weapon.HeatingProgress < 0.01f; };
    for (std::size_t i = 0; i < weapons.size(); ++i) { // by place: who hears of a reload may ask for a new weapon
        // The reference is to the Weapon held by the shared pointer, not to the container's entry,
        // so it stays valid if the container grows during the update.
        Weapon& weapon = *weapons.entry_at(i).second;
        const bool wasFresh = isFresh(weapon);
        weapon.UpdateReloadingProgress();
        // The sound marks the step from not ready to ready. A reloaded gun at heat 0.02 is not
        // fresh yet; once it falls below 0.01 the sound plays once.
        if (!wasFresh && isFresh(weapon)) PlayWeaponReloadSound(RightWeaponType);
    }
}

SceneObject* VehicleController::GetShotPoint(const BattleItem&) const { return ShotPoint(); }

// ---- Aim

void VehicleController::Aiming() {
    if (aimingController) aimingController->Aiming();
}

VehicleController* VehicleController::Target() const {
    return aimingController ? aimingController->Target() : target.Get();
}
// Without an aimed target the id is -1, as 0 is what PlayerId gives for a vehicle without data.
int VehicleController::TargetId() const { return TargetAimed() ? Target()->PlayerId() : -1; }
bool VehicleController::IsTargetVisibleForHead() const {
    return aimingController && aimingController->IsHeadSeeTarget();
}

Vector3 VehicleController::TargetPosition() const {
    return aimingController ? aimingController->HitInTargetPosition() : targetPosition;
}

// Kept in the target's own space, the point moves and turns with the target. Without a target it
// is the zero vector.
Vector3 VehicleController::AimPointLocalToTarget() const {
    return TargetAimed() ? Target()->Object().PointToLocal(TargetPosition()) : Vector3();
}

void VehicleController::ResetGunsight() {
    // Read before anything is cleared, because the mark and the event below still need the former
    // target. With no target the call has no effect and sends no event.
    VehicleController* former = Target();
    if (!former) return;
    if (!IsBot()) {
        BattleGUI::HideGunSight();
        former->SetIsMarked(false);
    }
    target = nullptr;
    if (aimingController) aimingController->SetTarget(nullptr);
    Dispatcher::Send(EventId::TargetAimed, EventInfo_IIB(PlayerId(), former->PlayerId(), false));
}

} // namespace game
