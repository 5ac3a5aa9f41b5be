#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The weapon kinds of a robot.
ENUM(UsualWeaponTypes, int, None = 0, Machinegun = 1, GrenadeLauncher = 2, RocketLauncher = 3, GaussGun = 4,
     UniquePowerGun = 5, UniqueMachineGun = 6, UniqueRocketLauncher = 7)

} // namespace game
