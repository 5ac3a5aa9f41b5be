/*
 * Fixes the integer value of each energy block type explicitly.
 */
#pragma once
#include "engine/value/Enum.h"

namespace game::Bodykits {

ENUM(EnergyBlockType, int, None = 0, SmallBlue = 1, SmallGreen = 2, BigBlue = 3, BigGreen = 4)

} // namespace game::Bodykits
