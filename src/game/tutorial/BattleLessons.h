#pragma once
#include "engine/value/Enum.h"

namespace game {

/// What the battle tutorial teaches.
ENUM(BattleLessons, int, greetings = 0, move = 1, turret = 2, throttle = 3, upDown = 4, pickUpBonus = 5, fire = 6,
     useDefense = 7, killEnemies = 8, autoaimingSettings = 9)

} // namespace game
