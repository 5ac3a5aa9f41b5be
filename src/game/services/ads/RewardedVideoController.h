#pragma once
#include "engine/core/PerApp.h"

namespace game {

/// Shows videos for a reward. For now only whether there is one.
class RewardedVideoController {
public:
    /// The advertising service has a video ready.
    static inline engine::PerApp<bool> ServiceHasAds{false};
};

} // namespace game
