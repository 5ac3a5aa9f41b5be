// The game is paused in the midst of a battle: on the desktop only when the machine has slept, which device/Program.cpp
// notices, never by another window, a call or a dark screen. The player is out of the battle then, unless the server's
// options let it go on: `allowBackgroundConnection`, for `backgroundTimeout` seconds.
#include "game/battle/flow/BattleController.h"

#include "engine/rooms/Rooms.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

void BattleController::OnAppPaused(bool paused) {
    if (!paused || !IsInstance() || BattleConnectManager::IsKeptInBackground()) return;
    if (Rooms::IsOffline()) return; // the lessons have no connection to lose
    EndBattle(EndBattleCause::ApplicationPaused);
}

bool Disconnect::BattleConnectManager::IsKeptInBackground() {
    return *GameData::AllowBackgroundConnection && Rooms::Settings().backgroundTimeout > 0.1;
}

} // namespace game
