#pragma once
#include "engine/value/Enum.h"

namespace game {

/// What a consumable does, as far as its look and the bots care.
ENUM(ConsumableEffectType, int, None = 0, AttackDamage = 1, AttackSpeed = 2, MoveSpeed = 100, HealFull = 200,
     HealPartial = 201, Shield = 300, LandMine = 400)

} // namespace game
