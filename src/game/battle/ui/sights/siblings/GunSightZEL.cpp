/*
 * Recolours two parts of a sight in answer to battle events, with no work per frame. The first
 * class lights its frame when a launch is called for and the guided weapon is ready, and dims it
 * once the player has fired. The second hides its mark while the player has a target. They share
 * no state, and each filters for the player where the event carries an id.
 */
#include "game/battle/ui/sights/siblings/GunSightZEL.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

void GunSightZEL::OnCreated() {
    Dispatcher::Subscribe(EventId::SecondaryWeaponUsed, On<&GunSightZEL::OnSecondaryWeaponUsed>(this));
    Dispatcher::Subscribe(EventId::SACLOSLaunchRequired, On<&GunSightZEL::OnSACLOSLaunchRequired>(this));
    sprMissileAimed->color = missileAimedInactiveColor;
}

void GunSightZEL::OnSACLOSLaunchRequired(EventId /*id*/, const EventInfo* info) {
    launchRequired = As<EventInfo_B>(info).bool1;
    VehicleController* vehicle = BattleController::MyVehicle();
    // Without a vehicle the weapon is null and the frame takes the inactive colour, whatever the
    // event says.
    Weapon* weapon = vehicle ? vehicle->GetWeapon(GunShellInfo::ShellType::Missile_SACLOS) : nullptr;
    sprMissileAimed->color =
        launchRequired && weapon && weapon->IsReady() ? missileAimedActiveColor : missileAimedInactiveColor;
}

void GunSightZEL::OnSecondaryWeaponUsed(EventId /*id*/, const EventInfo* info) {
    const auto& use = As<EventInfo_IIIV>(info);
    // Shots of other players, and the player's own shots with other shells, leave the colour
    // alone.
    if (use.int1 == BattleController::MyPlayerId() &&
        use.int2 == static_cast<int>(GunShellInfo::ShellType::Missile_SACLOS))
        sprMissileAimed->color = missileAimedInactiveColor;
}

void StaticGunSightZEL::OnCreated() {
    Dispatcher::Subscribe(EventId::TargetAimed, On<&StaticGunSightZEL::OnTargetAimed>(this));
}

void StaticGunSightZEL::OnTargetAimed(EventId /*id*/, const EventInfo* info) {
    const auto& aim = As<EventInfo_IIB>(info);
    if (aim.int1 != BattleController::MyPlayerId()) return;
    sprStaticGunSight->color = aim.bool1 ? inactiveColor : activeColor;
    // Colour and visibility change together: with a target the mark is inactive and hidden,
    // without one active and shown.
    sprStaticGunSight->Object().SetActive(!aim.bool1);
}

} // namespace game
