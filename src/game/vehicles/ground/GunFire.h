#pragma once
#include "game/vehicles/VehicleController.h"

/// The steps of a shot that tanks and cars take alike.
namespace game::GunFire {

/// Starts the weapon's reload, and shows that on the player's button. False while it is not ready.
bool TakeShot(VehicleController& vehicle, GunShellInfo::ShellType shellType);
/// The same whether it is ready or not.
void RegisterShot(VehicleController& vehicle, GunShellInfo::ShellType shellType);
/// Tells all players that the vehicle's burst starts or stops.
void AnnounceBurst(const VehicleController& vehicle, EventId startOrStop, GunShellInfo::ShellType shellType);
/// Towards the aimed target; without one, and on copies, as the point looks.
glm::quat ShellRotation(const VehicleController& vehicle, const engine::SceneObject& from);
/// The clip "Shot" of the vehicle's `shootAnimation`, if there is one.
void PlayRecoil(const VehicleController& vehicle);
void Flash(const VehicleController& vehicle, engine::SceneObject& muzzle);

} // namespace game::GunFire
