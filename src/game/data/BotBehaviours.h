#pragma once
#include "engine/value/Enum.h"

namespace game {

/// What kind of fighter a bot is.
ENUM(BotBehaviours, int, Target = 0, Fighter = 1, Agressor = 2, Tutorial = 3)

} // namespace game
