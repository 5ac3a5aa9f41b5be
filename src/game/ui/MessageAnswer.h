#pragma once
#include "engine/value/Enum.h"

namespace game {

/// How the player closed a message.
ENUM(MessageAnswer, int, Uncertain = 0, No = 1, Yes = 2)

} // namespace game
