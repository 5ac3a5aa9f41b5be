// From the player's death to his next life: how long he waits ("respawnTime" of options.json), and for whom it costs
// nothing to come back at once (the server charges the others: BattleCharges.cpp). Where he comes back is chosen in
// map/SpawnPoints.cpp. How long bots spare him then: BotAI.Targets.cpp. What he can buy meanwhile:
// BattleController.BoughtForNextLife.cpp.
#include "game/battle/flow/BattleController.h"

#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/stats/BattleReports.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

int BattleController::SecondsUntilRespawn() { return *GameData::respawnTime; }

bool BattleController::IsEarlyRespawnFree() {
    return ProfileInfo::IsPlayerVIP() || (*GameData::isFreeSandboxRespawn && ProfileInfo::IsInSendBox());
}

bool BattleController::BuyEarlyRespawn() {
    if (!IsEarlyRespawnFree()) {
        if (!ProfileInfo::WriteoffBalance(Price::Gold(*GameData::hastenPrice))) return false;
        BattleReports::GoldSpent(GAEvent::Category::RespawnHastenBuying, *GameData::hastenPrice);
    }
    BattleServer::Instance().BuyHastenRespawn();
    BattleReports::Purchase(GAEvent::Category::RespawnHastenBuying);
    return true;
}

// A battle that has ended meanwhile keeps its final scoreboard, and nobody comes back into it.
void BattleController::OnDeathAnimationDone() {
    runningBonuses.clear();
    if (!isBattleFinished) StatTable::Show(GameStat(), myPlayerId, StatTable::TableState::AfterDeath);
}

void BattleController::AfterCountdown() {
    if (myVehicle && !isBattleFinished) myVehicle->MakeRespawn(true);
}

void BattleController::OnVehicleRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != myPlayerId) return;
    StatTable::Hide();
    ApplyAfterRespawnBonus();
}

// --- Bots wait as long

void BotDispatcher::OnBotKilled(EventId, const EventInfo* info) {
    const int victimId = As<EventInfo_III>(info).int1;
    if (ProfileInfo::TutorialIndex() != 0 && botDict.contains(victimId)) Start(RespawnBot(victimId));
}

Routine BotDispatcher::RespawnBot(int playerId) {
    co_yield Seconds(BattleController::SecondsUntilRespawn());
    if (VehicleController* bot = BattleController::FindVehicle(playerId)) bot->MakeRespawn(true);
}

} // namespace game
