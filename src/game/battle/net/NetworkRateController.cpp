/*
 * Hands the component's configured rate to the room service.
 */
#include "game/battle/net/NetworkRateController.h"

#include "engine/rooms/Rooms.h"

namespace game {

void NetworkRateController::SetNetworkRate() const { engine::Rooms::SetSendRate(needRate); }

} // namespace game
