#pragma once
#include "engine/value/Enum.h"

namespace game {

/// How a finger on the free screen turns the turret: by its distance sideways, by its speed sideways, by its distance
/// in both directions, or by its distance up and down.
ENUM(TypeJoystick, int, floatingX = 0, speed = 1, floating = 2, floatingY = 3)

} // namespace game
