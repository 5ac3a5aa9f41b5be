/*
 * Adds RoomInfoManager to the type registry that the caller passes in.
 */
#include "engine/content/Describe.h"
#include "game/battle/matchmaking/RoomInfoManager.h"

namespace game {

void RegisterMatchmaking(engine::Types& types) { types.Add<RoomInfoManager>(); }

} // namespace game
