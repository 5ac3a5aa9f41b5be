#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The size of a robot, by which its steps and landings sound.
ENUM(VehicleClass, int, None = 0, Small = 1, Medium = 2, Big = 3, Fighter = 4)

} // namespace game
