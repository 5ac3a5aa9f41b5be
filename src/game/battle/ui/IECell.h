#pragma once
#include "engine/value/Enum.h"

namespace game {

/// One cell of the battle screen's panel of running effects.
class IECell {
public:
    ENUM_IN_CLASS(IEIcon, int, None = 0, Bonus_Attack = 1, Bonus_ROF = 2, Boost = 3, Landmine = 4, Missile = 5)
};

} // namespace game
