// Which bot leaves, and when: for a player who joins, when there are too many for the room, or when its own time is
// over.
#include "game/battle/bots/BotDispatcher.h"

#include "engine/core/Time.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/BattleEvents.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {
constexpr double MIN_TIME_AFTER_LAST_DAMAGE_FOR_SELF_KILLING =
    8; ///< seconds without a hit, for a bot whose time is over
} // namespace

/// For a player, in a deathmatch: only when the room is full.
void BotDispatcher::OnNewPlayerConnected() {
    if (!BattleConnectManager::IsMasterClient() || !GameData::IsMode(GameMode::Deathmatch) || botDict.empty()) return;
    if (std::ssize(*BattleController::allVehicles) != *GameData::maxPlayers) return;
    RemoveUnnecessaryBots(1);
    botGenerationDelayed = true;
}

/// Of the larger team the one with the fewest points.
VehicleController* BotDispatcher::FindMostDispensableBot() const {
    std::array<std::vector<VehicleController*>, 2> teamBots;
    for (const auto& [id, bot] : allBots) {
        if (Stays(bot)) teamBots[bot->data->teamId != 0 ? 1 : 0].push_back(bot.Get());
    }
    const auto& larger = teamBots[teamBots[1].size() > teamBots[0].size() ? 1 : 0];
    if (larger.empty()) return nullptr;
    return std::ranges::min(larger, {}, [](const VehicleController* bot) { return bot->Statistics()->score; });
}

void BotDispatcher::RemoveUnnecessaryBots(int count) {
    for (; count > 0; --count) {
        VehicleController* bot = FindMostDispensableBot();
        if (!bot) return;
        bot->Explode();
        RemoveBot(bot, false);
    }
    RefreshBotCounter();
}

/// For a player, in a team battle: only when his team is full, and then its first one.
bool MatchMaker::MakePlaceInTeam(int teamId, int members) {
    return members < MaxPlayersPerTeam() || KickBotFromTeam(teamId);
}

bool MatchMaker::KickBotFromTeam(int teamId) {
    const Ref dispatcher(BotDispatcher::Instance());
    dispatcher->RefreshBotCounter(); // one may have come since
    if (*GameData::minBotCount >= TotalBotsInThisRoom()) return false;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        // One that is leaving already has made room for somebody else.
        if (!vehicle || !vehicle->IsBot() || vehicle->data->teamId != teamId || vehicle->Object().IsDoomed()) continue;
        dispatcher->RemoveBot(vehicle.Get(), true);
        return true;
    }
    return false;
}

void BotDispatcher::RemoveBot(int botPlayerId) {
    if (!BattleConnectManager::IsMasterClient()) return Log::Error("Only master can add/remove bots");
    if (const auto bot = allBots.find(botPlayerId); bot != allBots.end()) RemoveBot(bot->second.Get(), false);
}

void BotDispatcher::RemoveBot(VehicleController* bot, bool withGenerationDelay) {
    if (!BattleConnectManager::IsMasterClient()) return Log::Error("Only master can add/remove bots");
    if (!Stays(bot)) return;
    if (!bot->IsBot()) return Log::Error("Trying to remove player as a bot! Cancelled.");
    if (withGenerationDelay) botGenerationDelayed = true;

    // All that it has published, or the room's table would grow with every bot that ever came.
    Value::Table keys{{RoomKey::OfBot(PlayerKey::CONSUMABLES, bot->PlayerId()), {}}};
    for (const std::string* key : {&bot->KeyForHealth, &bot->KeyForAttack, &bot->KeyForRoF, &bot->KeyForSpeed,
                                   &bot->KeyForMaxArmor, &bot->KeyForDamageRatio}) {
        if (!key->empty()) keys[*key] = {};
    }
    for (const ScoreboardCounter& counter : SCOREBOARD_COUNTERS)
        keys[RoomKey::OfBot(counter.key, bot->PlayerId())] = {};
    Rooms::SetRoomProperties(keys);
    if (GameData::IsTeamMode() && bot->BotAI()) {
        botsStack[bot->data->teamId != 0 ? 1 : 0].push_back(bot->BotAI()->CreatedBehavior);
    }
    std::erase(arriving, bot->PlayerId());
    Rooms::Destroy(bot->Object());
}

void BotDispatcher::WithdrawAnnouncement(int botViewId) {
    if (BattleConnectManager::IsMasterClient() && Rooms::WasDestroyed(botViewId))
        BattleEvents::Withdraw(BattleEvent::BotSpawn, botViewId);
}

bool BotAI::CheckBotLifetime() {
    if (!thisVehicle.IsBot() || Rooms::NetworkTime() <= thisVehicle.KickBotAt()) return true;
    if (BattleConnectManager::IsMasterClient() && !ProfileInfo::IsBattleTutorial() &&
        Time::Now() - lastDamageTime >= MIN_TIME_AFTER_LAST_DAMAGE_FOR_SELF_KILLING) {
        BotDispatcher::Instance()->RemoveBot(&thisVehicle, false);
    }
    return false;
}

} // namespace game
