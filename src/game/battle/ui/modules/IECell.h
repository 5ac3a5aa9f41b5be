#pragma once
#include "game/data/IEIcon.h"

namespace game {

/// One cell of the battle screen's panel of running effects.
class IECell {
public:
    using IEIcon = game::IEIcon;
};

} // namespace game
