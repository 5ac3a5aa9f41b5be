#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The upgradable parts of every vehicle.
ENUM(ModuleType, int, None = 0, Cannon = 1, Reloader = 2, Armor = 3, Engine = 4, Tracks = 5)

} // namespace game
