#pragma once
#include "engine/core/Handler.h"
#include "game/services/analytics/GAEvent.h"

namespace game {

/// The fuel for inviting a friend, on whatever network.
struct InvitationReward {
    /// Does nothing while the bonus is not available. `answered` gets whether the server gave it.
    static void Claim(GAEvent::Action reportedAs, const engine::Callback<bool>& answered = {});
    /// The line that the web services write after a success.
    static void LogToPage(bool success);
};

} // namespace game
