/*
 * Connects the bot dispatcher to the battle's events and keeps its records of who is there.
 * OnCreated claims the instance and loads the vehicles for bots, OnStarted subscribes, and
 * OnDestroyed undoes the subscriptions and releases the instance. A bot that joins enters
 * `allBots` and leaves `arriving`; one that goes is erased from `allBots` and `botDict`. Both
 * events then lead to CheckIfBotsRequired, which acts on the master alone. The last part hands out
 * layers and builds masks from them.
 */
#include "game/battle/bots/BotDispatcher.h"

#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/localization/Localizer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BotDispatcher::OnCreated() {
    ClaimInstance();
    LoadTankInfo();
}

void BotDispatcher::OnStarted() {
    Listen(true);
    StartTask(BotSettings::AssetLoading());
}

void BotDispatcher::OnDestroyed() {
    Listen(false);
    // The AIs have handlers of their own at the Dispatcher, bound to each object, which Listen
    // does not cover.
    for (const auto& [id, ai] : botDict) BotUnsubscribes(ai.Get());
    ReleaseInstance();
}

void BotDispatcher::Listen(bool isListening) {
    // One list serves both directions, so an event added below is also unsubscribed on
    // destruction. The priority matters only when subscribing.
    const auto listen = [&](EventId id, const Dispatcher::EventSubscribeHandler& handler, int priority = 3) {
        isListening ? Dispatcher::Subscribe(id, handler, priority) : Dispatcher::Unsubscribe(id, handler);
    };
    listen(EventId::MainTankAppeared, On<&BotDispatcher::OnMainTankAppeared>(this));
    listen(EventId::AfterLocalizationLoad, On<&BotDispatcher::AfterLocalizationLoaded>(this));
    listen(EventId::TankKilled, On<&BotDispatcher::OnBotKilled>(this));
    listen(EventId::TankJoinedBattle, On<&BotDispatcher::OnNewVehConnected>(this), 4);
    listen(EventId::TankLeftTheGame, On<&BotDispatcher::OnVehLeftTheGame>(this));
    listen(EventId::RoomBusyListTrimmed, On<&BotDispatcher::OnRoomBusyListTrimmed>(this));
    listen(EventId::NowImMaster, On<&BotDispatcher::OnIamMaster>(this));
    listen(EventId::BeforeReconnecting, On<&BotDispatcher::OnReconnect>(this));
    listen(EventId::NewPlayerConnected, On<&BotDispatcher::OnNewPlayerConnected>(this));
}

// --- Taking command

void BotDispatcher::OnMainTankAppeared() {
    if (!BattleConnectManager::IsMasterClient() || !Localizer::Loaded()) return;
    // Has to come before StartFilling, whose bots take their characters from this list; while it
    // is empty, ChooseBehaviour draws each at random.
    GenerateBotsBehavioursForTeam();
    StartFilling();
    WatchTeams();
}

// Mastership is tested further in, by CheckIfBotsRequired and by the loop of LetBotsEnter.
void BotDispatcher::AfterLocalizationLoaded() { StartFilling(); }

void BotDispatcher::OnReconnect() {
    StopRoutines();
    // A delay left standing could hold back new bots, and ids left in `arriving` would go on
    // taking places in CountFreePlaces.
    botGenerationDelayed = false;
    arriving.clear();
}

// --- Who comes and goes

bool BotDispatcher::Stays(const Ref<VehicleController>& vehicle) {
    // Null has to fail first, as the other two tests reach through the reference.
    return vehicle && !vehicle->Object().IsDoomed() && !Rooms::WasDestroyed(vehicle->NetworkView()->Id());
}

bool BotDispatcher::IsPlayerBot(int playerId) { return HasInstance() && Instance()->botDict.contains(playerId); }

int BotDispatcher::NextBotId() {
    int next = DEFAULT_BOT_ID;
    // One above the highest id present, but at least 900: players 1 and 2 alone give 900, and with
    // a bot 912 the result is 913.
    for (const auto& [id, vehicle] : *BattleController::allVehicles) next = std::max(next, id + 1);
    return next;
}

void BotDispatcher::RegisterBotAI(BotAI* ai) {
    if (!ai) return Log::Error("Trying to register NULL BotAI!");
    // Registering a second AI under the same player id replaces the first.
    botDict[ai->VehicleData().playerId] = ai;
}

void BotDispatcher::BotUnsubscribes(BotAI* botAI) {
    if (!botAI) return;
    Dispatcher::Unsubscribe(EventId::TankTakesDamage, On<&BotAI::OnBotBehaviourTakesDamage>(botAI));
    Dispatcher::Unsubscribe(EventId::TankKilled, On<&BotAI::OnBotBehaviourVehicleKilled>(botAI));
    Dispatcher::Unsubscribe(EventId::TankLeftTheGame, On<&BotAI::OnBotBehaviourVehicleLeft>(botAI));
    Dispatcher::Unsubscribe(EventId::BonusDestroyed, On<&BotAI::OnBotBehaviourBonusDestroyed>(botAI));
}

void BotDispatcher::OnNewVehConnected(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    VehicleController* vehicle = BattleController::FindVehicle(playerId);
    if (!vehicle) return;
    if (vehicle->IsBot()) allBots[playerId] = vehicle;
    std::erase(arriving, playerId);
    // The lists above are kept on every client; what follows is the master's work.
    if (!BattleConnectManager::IsMasterClient()) return;
    // Whoever has joined, the kept place is given up here, and Fill and LetBotsEnter may go on.
    botGenerationDelayed = false;
    // For the own vehicle the start is left to OnMainTankAppeared.
    if (!vehicle->IsMine()) CheckIfBotsRequired(true);
}

void BotDispatcher::OnVehLeftTheGame(EventId, const EventInfo* info) {
    // Comes first because CheckIfBotsRequired leads to CountBots, which would otherwise still
    // count the bot that left.
    UnregisterBot(As<EventInfo_I>(info).int1);
    RefreshBotCounter();
    CheckIfBotsRequired(true);
}

void BotDispatcher::UnregisterBot(int playerId) {
    // The sum makes both erases run, where a short-circuiting `||` could skip the second. Zero
    // means that neither map knew the id, as with a player.
    if (allBots.erase(playerId) + botDict.erase(playerId) == 0) return;
    for (const auto& [id, ai] : botDict) {
        // The remaining AIs may still list the departed bot among their attackers.
        if (ai) std::erase(ai->CurrentBehaviour->BroAttackers, playerId);
    }
}

// --- Layers

int BotDispatcher::BotsCommonMask() {
    int mask = 0;
    for (int layer = Layers::Bot1; layer <= Layers::Bot9; ++layer) mask |= 1 << layer;
    return mask;
}

int BotDispatcher::GetBotsLayerMaskForTeam(int teamId) {
    int mask = 0;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        // Layer 0 is what GetNewBotLayer returns when none is free; without this test such a bot
        // would put bit 0 into the mask.
        if (vehicle && vehicle->IsBot() && vehicle->data->teamId == teamId && vehicle->OwnLayer() != 0) {
            mask |= 1 << vehicle->OwnLayer();
        }
    }
    return mask;
}

int BotDispatcher::GetNewBotLayer() {
    for (int layer = Layers::Bot1; layer <= Layers::Bot9; ++layer) {
        const auto holdsIt = [&](const auto& entry) {
            // A vehicle on its way out is still listed but no longer blocks its layer, so a
            // successor can have it at once.
            return Stays(entry.second) && entry.second->OwnLayer() == layer;
        };
        // The lowest free layer wins: with Bot1 and Bot3 taken, the result is Bot2.
        if (std::ranges::none_of(*BattleController::allVehicles, holdsIt)) return layer;
    }
    Log::Error("Cannot get new bot layer (all layers are busy)");
    return 0;
}

} // namespace game
