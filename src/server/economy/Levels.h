#pragma once
#include "server/Call.h"

namespace server {

// A player's level follows from his experience.

/// From 1.
int LevelForExperience(double experience);
int PlayerLevel(const Call& call);
/// For one new level at a time. The game shows the same amounts.
void PayLevelUpAward(Call& call);

} // namespace server
