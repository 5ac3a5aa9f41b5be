// The way out to the hangar, with a countdown in which the player may stay. What he loses by leaving early stands in
// the server's economy/BattleRewards.cpp.
#include "game/battle/stats/StatTable.h"

#include "engine/content/Scenes.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/Counter.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void StatTable::OnExitToHangarClick() {
    if (BattleController::IsBattleFinished()) return; // the final table is on its way
    Show(BattleController::GameStat(), BattleController::MyPlayerId(), TableState::ExitWaiting);
    if (TopPanelValues::CriticalTime()) TopPanelValues::ShowCriticalTime(false, 0);
}

/// As long as a respawn takes, but no longer than the battle.
void StatTable::StartExitCountdown() {
    waitingForExit = true;
    exitCounter->StartTimer(
        std::clamp(BattleController::TimeRemaining(), 0, std::max(BattleController::SecondsUntilRespawn(), 0)), true);
}

/// Who would go in the battle's last second has fought it out: its end comes first, with the reward and its table.
/// Unless the battle is prolonged just then.
void StatTable::ExitToHangar() {
    if (BattleController::TimeRemaining() < 1) return exitCounter->StartTimer(1, true);
    if (Scenes::ActiveName().find("tutorial") != std::string::npos) Dispatcher::Send(EventId::BattleTutorialSkipping);
    Dispatcher::Send(EventId::PlayerFled);
    BattleServer::Instance().EndBattle("NormalDisconnectForUserRequest", {});
    BattleController::ExitToHangar(true);
}

void StatTable::QuitCancel() {
    if (BattleController::IsBattleFinished()) return; // there is no battle to go back to
    exitCounter->StopTimer();
    waitingForExit = false;
    state = TableState::None;
    Hide();
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (scheduledShow && vehicle && !vehicle->IsAvailable()) ShowTable(*scheduledShow, TableState::AfterDeath);
}

void StatTable::OnEndClick() {
    Object().SetActive(false);
    BattleController::ExitToHangar(true);
}

} // namespace game
