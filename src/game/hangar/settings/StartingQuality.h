#pragma once
#include "game/data/GraphicsLevel.h"

namespace game {

/// What the player has chosen; before that, what his device is good for.
GraphicsLevel StartingLevel();

} // namespace game
