#pragma once
#include "app/playtest/BattleTrial.h"

namespace playtest {

/// A veteran presses, swipes and types at random in the hangar, for so many seconds of the game's time, while the
/// server misbehaves in each of its ways in turn, or is restarted with other prices, answers out of order and passes
/// midnight. Between two ways he must find the main menu, with what his account holds.
BattleVerdict PlayMonkey(StageOptions options, double seconds);

} // namespace playtest
