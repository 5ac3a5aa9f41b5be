// A player is away who neither walks nor fires (`MarkActivity`) for "maxInactivityTime" seconds of options.json. He
// leaves by himself; when his client no longer even streams, the master closes his connection. Who is dead can do
// nothing, and in the lessons nobody waits for him.
#include "game/vehicles/VehicleController.h"

#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

bool VehicleController::WatchInactivity() {
    if (isAvailable || !IsMine()) inactivityTime += Time::Delta();
    if (IsBot() || inactivityTime <= *GameData::maxInactivityTime || Rooms::IsOffline()) return false;
    if (IsMine() && BattleController::PlayerInBattle()) {
        BattleController::EndBattle(BattleController::EndBattleCause::Inactivity);
        return true;
    }
    if (BattleConnectManager::IsMasterClient() && !std::exchange(wasKickAsked, true)) {
        Rooms::ClosePlayerConnection(PlayerId());
    }
    return false;
}

} // namespace game
