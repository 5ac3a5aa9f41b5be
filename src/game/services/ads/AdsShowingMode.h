#pragma once
#include "engine/value/Enum.h"

namespace game {

/// The moments at which an advertisement may come.
FLAG_ENUM(AdsShowingMode, int, Nowhere = 0, BeforeBattle = 1, AfterBattle = 2, OnQuit = 4, Everywhere = 7)

} // namespace game
