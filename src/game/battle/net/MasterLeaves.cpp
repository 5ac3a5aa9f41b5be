// What happens when the master client, the battle's host, leaves. The room names the next one, and each part of the
// game that works for all players takes over here what it was doing: the first master begins in the same way.
#include "engine/core/Log.h"
#include "engine/physics/RigidBody.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Disconnect::BattleConnectManager::OnNetworkMasterSwitched(const NetworkPlayer& master) {
    if (master.id == Rooms::LocalPlayer()->id) Dispatcher::Send(EventId::NowImMaster, EventInfo_B(false));
}

// --- The room: it stops taking players some time

void GameManager::OnNowImMaster(EventId, const EventInfo* info) {
    if (As<EventInfo_B>(info).bool1) {
        isRoomCreator = true;
        Rooms::SetRoomProperties({{RoomKey::CREATION_TIME, Rooms::NetworkTime()}});
        if (battleOptionsReceived) Rooms::SetOpen(true); // after a reconnect no further report opens it
    }
    MatchMaker::teamsGiven->clear(); // those of another room
    Start(AgeRoom());
}

// --- The places of players whose connection broke

void Disconnect::BattleConnectManager::OnNowImMaster() {
    constexpr double FIRST_TRIM = 0.5, TRIM_INTERVAL = 2; // seconds
    kicked.clear();                                       // those of an earlier time as master left without his notice
    Every(FIRST_TRIM, TRIM_INTERVAL, On<&BattleConnectManager::TrimReservedPlaces>(this));
}

// --- Bots

void BotDispatcher::OnIamMaster(EventId, const EventInfo* info) {
    const bool isCreator = As<EventInfo_B>(info).bool1;
    if (isCreator) return; // he begins when his vehicle appears
    GenerateBotsBehavioursForTeam();
    StartFilling();
    WatchTeams();
    Start(RespawnAllCauseMaster());
}

Routine BotDispatcher::RespawnAllCauseMaster() {
    co_yield NextFrame;
    std::vector<Ref<VehicleController>> dead;
    for (const auto& [id, bot] : allBots) {
        // The last master may have told that its health is gone, but no longer its death.
        if (bot && (!bot->IsAvailable() || bot->Armor() < 1)) dead.push_back(bot);
    }
    for (const Ref<VehicleController>& bot : dead) {
        if (bot) bot->MakeRespawn(true);
        co_yield NextPhysicsStep;
    }
}

void VehicleController::OnIamMaster(EventId, const EventInfo*) {
    if (!IsBot()) return;
    cachedIsMine = {};
    rb->isKinematic = !isAvailable; // a dead one stays where it is until its respawn
    rb->detection = RigidBody::Detection::ContinuousDynamic;
    // Each player has guessed on what his hits do, though the last master may not have heard of them.
    TryGetBotParams();
    if (isInitialized) SendNewArmorForAllWithNetwork();
    if (PrimaryFireIsOn || isInitialized) StartBot(); // earlier, the set-up is still going to do it
}

// --- Bonuses

void BonusDispatcher::OnImMaster(EventId, const EventInfo* info) {
    Log::Info("I'm MASTER!");
    CleanRoom();
    Start(CheckRoomBonuses(As<EventInfo_B>(info).bool1));
}

void BonusDispatcher::CleanRoom() {
    for (const Ref<BonusItem>& item : bonusItems) {
        if (item && item->IsTaken()) item->RemoveFromRoom();
    }
}

} // namespace game
