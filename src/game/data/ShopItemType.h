#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Kinds of things that shops list. `All` leaves consumable kits out.
FLAG_ENUM(ShopItemType, int, None = 0, Vehicle = 1, Module = 2, Pattern = 4, Decal = 8, All = 15, ConsumableKit = 16)

} // namespace game
