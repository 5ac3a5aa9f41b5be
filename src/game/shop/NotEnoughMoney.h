#pragma once
#include "game/data/Price.h"

namespace game {

/// False after opening the bank on the tab of the money that the player lacks. With `isSpoken` the voice says so.
bool CanPayElseOpenBank(const Price& price, bool isSpoken);

} // namespace game
