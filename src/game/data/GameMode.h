/*
 * Gives the game modes fixed numbers, with 0 for unknown.
 */
#pragma once
#include "engine/value/Enum.h"

namespace game {

ENUM(GameMode, int, Unknown = 0, Deathmatch = 1, Team = 2)

} // namespace game
