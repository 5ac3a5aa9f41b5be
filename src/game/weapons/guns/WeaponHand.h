#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Where a robot carries a gun.
ENUM(WeaponHand, int, None = 0, Head = 1, Left = 2, Right = 3)

} // namespace game
