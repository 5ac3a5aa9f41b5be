// A gun that is not reloaded or too hot does not fire. How much each shot heats it, and how fast it cools, stands in
// the robot's own file, as content/gathmor/vehicles/01_ZGM_battle.json; the rate of fire in options.json, "baseROF".
#include "game/weapons/guns/Weapon.h"

#include "engine/core/Time.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

bool Weapon::IsOverheat() const {
    if (!vehicleController->IsMain() || HeatingProgress + vehicleController->GetHeating(shellType) <= 1) return false;
    Dispatcher::Send(EventId::WeaponOverheated, EventInfo_I(static_cast<int>(shellType)));
    return true;
}

float Weapon::ReloadingTimeSeconds() const {
    const float rate = vehicleController->GetROF(shellType);
    return rate > 0 ? FIRE_RATE_SECONDS / rate : INFINITY;
}

float Weapon::ReloadRemainingSeconds() const {
    return ReloadingProgress == 1 ? 0 : ReloadingTimeSeconds() * (1 - ReloadingProgress);
}

void Weapon::UpdateReloadingProgress() {
    const float dt = Time::Delta();
    HeatingProgress = std::clamp(HeatingProgress - vehicleController->GetCooling(shellType) * dt, 0.0f, 1.0f);
    if (IsReloaded) return;
    ReloadingProgress += dt / ReloadingTimeSeconds();
    if (ReloadingProgress < 1) return;
    IsReloaded = true;
    if (vehicleController->IsMain())
        Dispatcher::Send(EventId::WeaponReloaded, EventInfo_I(static_cast<int>(shellType)));
}

void Weapon::RegisterShot() {
    IsReloaded = false;
    ReloadingProgress = 0;
    HeatingProgress += vehicleController->GetHeating(shellType);
}

void Weapon::InstantReload() {
    ReloadingProgress = 1;
    HeatingProgress = 0;
}

} // namespace game
