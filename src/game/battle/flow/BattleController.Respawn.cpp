// From the player's death to his next life: how long he waits, what it costs to come back at once, and the bonuses that
// he has bought meanwhile. The scoreboard sells them (StatTable.BetweenLives.cpp), the server charges them
// (economy/BattlePurchases.cpp). Where he comes back is chosen in map/SpawnPoints.cpp.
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

namespace {

constexpr double BOUGHT_BONUS_DURATION = 30; ///< seconds of the next life

VehicleEffect BoughtEffect(const BattleController::AfterRespawnBonus& bonus) {
    const auto effect = [&](VehicleEffect::ParameterType parameter, float factor, IEIcon icon) {
        return VehicleEffect(-1, parameter, VehicleEffect::ModifierType::Product, factor,
                             static_cast<float>(bonus.duration), Rooms::NetworkTime(), bonus.type, icon, -1);
    };
    return bonus.type == BonusType::Reload ? effect(VehicleEffect::ParameterType::RoF, 2, IEIcon::Bonus_ROF)
                                           : effect(VehicleEffect::ParameterType::Attack, 1.5f, IEIcon::Bonus_Attack);
}

} // namespace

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

void BattleController::RememberBonus(BonusType type, int price) {
    if (Instance()) Instance()->afterRespawnBonuses.push_back({type, price, BOUGHT_BONUS_DURATION});
}

void BattleController::ApplyAfterRespawnBonus() {
    if (!myVehicle || afterRespawnBonuses.empty()) return;
    runningBonuses = std::exchange(afterRespawnBonuses, {});
    runningSince = Time::Now();
    for (const AfterRespawnBonus& bonus : runningBonuses) myVehicle->ApplyEffect(BoughtEffect(bonus));
}

/// A line may have been dead before this life began. What is left of their time comes with his return.
void BattleController::KeepRunningBonuses() {
    const bool isAlive = myVehicle && myVehicle->IsAvailable();
    for (AfterRespawnBonus bonus : std::exchange(runningBonuses, {})) {
        bonus.duration -= Time::Now() - runningSince;
        if (isAlive && bonus.duration > 0) afterRespawnBonuses.push_back(bonus);
    }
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
