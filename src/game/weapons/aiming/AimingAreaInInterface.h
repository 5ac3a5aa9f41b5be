#pragma once
#include "engine/value/Enum.h"

namespace game {

/// Parts of the screen in which the player aims. Of the vertical ones only the left and right border count.
ENUM(AimingAreaInInterface, int, None = 0, MainVertical = 2, Main = 3, SmallVertical = 4, Small = 5)

} // namespace game
