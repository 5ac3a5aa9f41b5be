#pragma once
#include "game/ui/state/IActivatable.h"

namespace game {

/// What a page shows while one of its tabs is selected.
class ITogglablePageController : public IActivatable {};

} // namespace game
