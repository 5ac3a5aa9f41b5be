/*
 * Keeps the player's armour and weapon bars up to date in two ways. Armour is redrawn by Refresh
 * when the bus reports the vehicle's appearance, a health change or a respawn, while reloading is
 * read anew each frame through the virtual ShowWeapons. The helicopter variant replaces only that
 * last step.
 */
#include "game/battle/ui/SelfTankProgressBars.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

void SelfTankProgressBars::OnCreated() {
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&SelfTankProgressBars::Refresh>(this));
    Dispatcher::Subscribe(EventId::TankHealthChanged, On<&SelfTankProgressBars::OnTankHealthChanged>(this));
    Dispatcher::Subscribe(EventId::TankRespawned, On<&SelfTankProgressBars::OnTankRespawned>(this), 1);
}

void SelfTankProgressBars::OnFrame() {
    // Without a vehicle the bars keep their last values.
    if (VehicleController* vehicle = BattleController::MyVehicle()) ShowWeapons(*vehicle);
}

void SelfTankProgressBars::ShowWeapons(VehicleController& vehicle) {
    weaponReloadProgressBar->SetPercentage(vehicle.WeaponReloadingProgress());
}

void SelfTankProgressBars::Refresh() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle) return;
    armorProgressBar->SetPercentage(Ratio(vehicle->Armor(), vehicle->MaxArmor()));
    // Armour below 0 is written as 0, so a hit that leaves -20 doesn't show a negative number.
    if (lblArmor) lblArmor->SetText(MiscTools::GetCultureSpecificFormatOfNumber(std::max(vehicle->Armor(), 0)));
}

void SelfTankProgressBars::OnTankHealthChanged(EventId /*id*/, const EventInfo* info) {
    // The event concerns any vehicle; int1 says whose it is, and those of others are ignored.
    if (As<EventInfo_II>(info).int1 == BattleController::MyPlayerId()) Refresh();
}

void SelfTankProgressBars::OnTankRespawned(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == BattleController::MyPlayerId()) Refresh();
}

void SelfHelicopterProgressBars::ShowWeapons(VehicleController& vehicle) {
    const auto show = [&](ProgressBar& bar, GunShellInfo::ShellType shellType) {
        // A vehicle without this weapon leaves the bar as it was.
        if (const Weapon* weapon = vehicle.GetWeapon(shellType)) bar.SetPercentage(weapon->ReloadingProgress);
    };
    // The inherited bar serves the missile here, as the base version isn't called.
    show(*weaponReloadProgressBar, GunShellInfo::ShellType::Missile_SACLOS);
    show(*ircmReloadProgressBar, GunShellInfo::ShellType::IRCM);
}

} // namespace game
