#pragma once
#include "engine/core/PerApp.h"

namespace game {

struct ClipMakerTempData {
    bool ActiveClipMode = false; ///< a scripted scene is being played
};

/// What the maker of scripted scenes has set up. For now only whether it is at work.
class ClipMakerData {
public:
    static inline engine::PerApp<ClipMakerTempData> TempData;
};

} // namespace game
