#pragma once
#include "engine/value/Value.h"

namespace game::NewestValues {

// Replies may cross. The server numbers all that it tells of the profile ("ChangeNumber"), and of each key the value
// with the highest number holds.

/// Those of the changes that no later reply has told already.
engine::Value OfChanges(const engine::Value& changes);
/// The stored profile of that player, with what later replies have told.
engine::Value OfProfile(const engine::Value& data, int playerId);

} // namespace game::NewestValues
