#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The picture of a running effect on the battle screen.
ENUM(IEIcon, int, None = 0, Bonus_Attack = 1, Bonus_ROF = 2, Boost = 3, Landmine = 4, Missile = 5)

} // namespace game
