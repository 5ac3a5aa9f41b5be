#pragma once
#include "engine/value/Enum.h"

namespace game {

/// What a pick-up gives, and so where a timed effect came from.
ENUM(BonusType, int, None = 0, Silver = 2, Gold = 3, Experience = 4, Fuel = 5, Reload = 6, Boost = 7, Attack = 8,
     Landmine = 9, Health = 10, GoldRush = 50, MissileShell = 100, ShellEffect = 101, Consumable = 200)

} // namespace game
