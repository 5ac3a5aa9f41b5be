// How long a battle lasts: `battleDuration` in the server's options. Each player has a clock of his own, from the
// moment he appears.
#include "game/battle/flow/BattleController.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/time/FPSCalculatorBase.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/DTDShortSender.h"

namespace game {

using namespace engine;

int BattleController::TimeRemaining() {
    return Instance() ? Truncate(Instance()->battleDuration - Instance()->timeInBattleNetwork) : 0;
}
float BattleController::TimeInBattleEngine() {
    return Instance() ? static_cast<float>(Instance()->timeInBattleEngine) : 0;
}
float BattleController::TimeInBattleNetwork() {
    return Instance() ? static_cast<float>(Instance()->timeInBattleNetwork) : 0;
}

/// The lessons take the time that they need.
void BattleController::SetDuration() {
    battleDuration = ProfileInfo::IsBattleTutorial() ? INFINITY : *GameData::battleDuration;
}

void BattleController::StartClock() {
    roomWasFulled = true;
    BattleGUI::SetStatusText({});
}

void BattleController::AdvanceClock() {
    const double passed = DeltaTimeNetwork();
    const BattleConnectManager* keeper = BattleConnectManager::Instance();
    if (!roomWasFulled || !keeper || !keeper->InBattle()) return;
    timeInBattleEngine += Time::Delta();
    timeInBattleNetwork += passed;
}

/// Since the last call; a jump of the network's clock counts as nothing.
double BattleController::DeltaTimeNetwork() {
    const double now = Rooms::NetworkTime();
    const double previous = std::exchange(previousNetworkTime, now);
    return previous > 0 && std::abs(now - previous) <= *GameData::reconnectTimeout ? now - previous : 0;
}

void BattleController::ReportFrameRate() {
    if (!isBattleStatCalsOn || timeInBattleNetwork <= TIME_IN_SECONDS_TO_SEND_FPS_AND_CONNECTION_STAT) return;
    isBattleStatCalsOn = false;
    if (fpsCalculator) DTDShortSender::FpsStat(fpsCalculator->AvrFrameRate(), fpsCalculator->MinFrameRate());
    DTDShortSender::ConnectionStat();
    Destroy(fpsCalculator);
}

} // namespace game
