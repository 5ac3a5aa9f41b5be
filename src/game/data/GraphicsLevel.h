#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Chosen in the settings. The numbers are those of `engine::Quality`.
ENUM(GraphicsLevel, int, lowQuality = 0, mediumQuality = 1, highQuality = 2, ultraQuality = 3)

} // namespace game
