#pragma once
#include "engine/core/PerApp.h"

namespace game {

/// Sells and counts down VIP time. For now only its word to the next hangar.
class VIPManager {
public:
    /// The hangar is loaded again because VIP players have another one.
    static inline engine::PerApp<bool> IsHangarReloadRequired{false};
};

} // namespace game
