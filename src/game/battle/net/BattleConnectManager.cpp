// This client's own connection: into the room, and out of it in good order.
#include "game/battle/net/BattleConnectManager.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Subscriptions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace game::Disconnect {

using namespace engine;

namespace {
void Tell(EventId id) { Dispatcher::Send(id, EventInfo_SimpleEvent()); }
} // namespace

bool BattleConnectManager::IsMasterClient() { return Rooms::IsMaster(); }
bool BattleConnectManager::IsEnabled() { return *GameData::isReconnectEnabled && !Rooms::IsOffline(); }

// Takes the first player in the room's list who isn't this client. Leave uses him as the receiver
// of its notice.
int BattleConnectManager::GetNextMasterId() {
    for (const auto& player : Rooms::Players()) {
        if (player != Rooms::LocalPlayer()) return player->id;
    }
    return -1;
}

void BattleConnectManager::AddNetworkMessageTarget(SceneObject& object) { Rooms::AddReceiver(object); }
void BattleConnectManager::RemoveNetworkMessageTarget(SceneObject& object) { Rooms::RemoveReceiver(object); }
void BattleConnectManager::ClearNetworkMessageTargets() { Rooms::ReplaceReceivers({}); }

// Returns a copy. An empty optional means that nothing was stored under the name, which differs
// from a stored empty value.
std::optional<Value> BattleConnectManager::GetStoredValue(const std::string& name) const {
    const auto entry = storeForReconnect.find(name);
    return entry == storeForReconnect.end() ? std::nullopt : std::optional(entry->second);
}

void BattleConnectManager::OnCreated() {
    ClaimInstance();
    Rooms::ReplaceReceivers({&Object()});
    Listen(true);
}

void BattleConnectManager::OnDestroyed() {
    Listen(false);
    ReleaseInstance();
}

// One table serves both directions, so whatever is subscribed in OnCreated is also taken back in
// OnDestroyed.
void BattleConnectManager::Listen(bool isListening) {
    // clang-format off
    SetSubscribed(isListening, {
        {EventId::MainTankAppeared,       On<&BattleConnectManager::OnMainTankAppeared>(this)},
        {EventId::NowImMaster,            On<&BattleConnectManager::OnNowImMaster>(this)},
        {EventId::TankJoinedBattle,       On<&BattleConnectManager::OnTankJoinedBattle>(this)},
        {EventId::NormalDisconnectNotice, On<&BattleConnectManager::OnNormalDisconnectNotice>(this)},
        {EventId::MasterDisconnectAnswer, On<&BattleConnectManager::OnMasterDisconnectAnswer>(this)},
    });
    // clang-format on
}

// --- Into the room

void BattleConnectManager::OnNetworkConnected() { state = CatcherState::Connected; }
void BattleConnectManager::OnNetworkRoomListUpdated() { Tell(EventId::NetworkRoomListReceived); }
void BattleConnectManager::OnNetworkCreatedRoom() { Dispatcher::Send(EventId::NowImMaster, EventInfo_B(true)); }

// The state changes before the event, so listeners already see InRoom. It also ends the loop of
// Reconnect, which runs only while reconnecting or merely connected.
void BattleConnectManager::OnNetworkJoinedRoom() {
    state = CatcherState::InRoom;
    Tell(EventId::NetworkJoinedRoom);
}

// From here on the player belongs to this room: with lastRoomName set, a failed join leads to the
// hangar instead of to another room. OnNetworkDisconnected relies on the state and on playersCount
// to decide whether coming back is worthwhile.
void BattleConnectManager::OnMainTankAppeared() {
    state = CatcherState::InBattle;
    lastRoomName = Rooms::Room().name;
    playersCount = Rooms::Room().playerCount;
}

void BattleConnectManager::OnNetworkPlayerJoined(const NetworkPlayer& player) {
    playersCount = Rooms::Room().playerCount;
    Dispatcher::Send(EventId::NewPlayerConnected, EventInfo_I(player.id));
    if (player.name != Rooms::LocalPlayer()->name) return;
    // Maybe he goes on on another device: the server's answer then takes this one out of his way.
    Http::Manager::ReportStats("battle", "playerWithSameIdAlreadyConnected",
                               {{"tankId", std::to_string(ProfileInfo::InstalledVehicle())}});
}

void BattleConnectManager::OnNetworkPlayerLeft(const NetworkPlayer& player) {
    playersCount = Rooms::Room().playerCount;
    if (IsEnabled()) {
        const VehicleController* vehicle = BattleController::FindVehicle(player.id);
        if (!vehicle) return;
        // The vehicle is looked up before PlayerDisconnected goes out, since the account and team
        // for the kept place come from its data.
        if (IsMasterClient()) ReservePlace(*vehicle->data);
    }
    Dispatcher::Send(EventId::PlayerDisconnected, EventInfo_I(player.id));
}

// --- When it fails

void BattleConnectManager::OnNetworkConnectFailed(DisconnectCause cause) {
    // A failed attempt while reconnecting is not final. Back in ReconnectNeeded, the Reconnect
    // routine waits its interval and tries again until reconnectUntil has passed.
    if (state == CatcherState::Reconnecting) {
        state = CatcherState::ReconnectNeeded;
        return;
    }
    Log::Error("The realtime service can't be reached ({}): back to the hangar", NameOf(cause));
    if (cause == DisconnectCause::ServerFull) return ToHangar(NameOf(cause), "BattleServerFull");
    ToHangar(NameOf(cause));
}

// Only does the bookkeeping of the loss; whether to reconnect is decided in OnNetworkDisconnected.
// With the name cleared, GoesOnWhereHeWas is false and a failed join lets him look for any other
// room.
void BattleConnectManager::OnNetworkConnectionBroken(DisconnectCause cause) {
    if (cause == DisconnectCause::ClosedByMaster) {
        lastRoomName.clear(); // there is no place for him
        MatchMaker::CountMiss(true);
    } else if (IsOnFirstWayIn()) {
        MatchMaker::CountMiss(false);
    }
    BattleStatisticsManager::BattleStats[BattleStatisticsManager::NETWORK_DISCONNECT] = 1;
    Http::Manager::ReportStats(
        "battle", "ConnectionFail",
        {{"tankId", std::to_string(ProfileInfo::InstalledVehicle())}, {"DisconnectCause", NameOf(cause)}});
}

void BattleConnectManager::OnNetworkJoinFailed(RoomError error, const std::string&) {
    Log::Warning("The room can't be joined ({})", NameOf(error));
    if (lastRoomName.empty()) return Tell(EventId::JoinRoomFailed); // any other will do
    ToHangar("RoomWasDestroyedWhileReconnecting", error == RoomError::Full ? "NoPlaceInBattle" : "NoRoomForReconnect");
}

// Ends the battle for good. It is static and also works without an instance; then only the state
// and the routines are left out.
void BattleConnectManager::ToHangar(const std::string& disconnectCause, const std::string& textKey) {
    if (BattleConnectManager* self = Instance()) {
        // Set before Rooms::Disconnect, because OnNetworkDisconnected returns at once in this
        // state. Otherwise the disconnect made here could start a reconnection.
        self->state = CatcherState::CannotConnect;
        self->StopRoutines();
    }
    Rooms::Disconnect();
    // The Reconnect routine may have been stopped above before it could hide its own message.
    MessageBox::HideHardMessage();
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText(textKey));
    BattleStatisticsManager::BattleStats["ConnectionFailed"] = 1;
    BattleStatisticsManager::BattleStats[BattleStatisticsManager::NETWORK_DISCONNECT] = 1;
    BattleServer::Instance().EndBattle(disconnectCause, {});
    GameManager::ReturnToHangar();
    Dispatcher::Send(EventId::NetworkDisconnectWithCause, EventInfo_S(disconnectCause));
}

// --- Leaving in good order

void BattleConnectManager::ForcedDisconnect(Callback<> afterDisconnectCallback) {
    Start(Leave(std::move(afterDisconnectCallback)));
}

// Gives notice, waits for the answer, then disconnects and calls back. Outside a room there is
// nobody to tell, so it goes straight to the disconnect.
Routine BattleConnectManager::Leave(Callback<> afterDisconnect) {
    if (Rooms::InRoom()) {
        state = CatcherState::WaitingMasterResponse; // before the notice: a lone master answers himself at once
        // A master who leaves can't keep the list of leavers himself, so the notice goes to the
        // next player. If he is player 1 and the first other is 4, it goes to 4. For an ordinary
        // player, or a master who is alone, the value is -1 and the notice goes to the master.
        const int successor = IsMasterClient() ? GetNextMasterId() : -1;
        Dispatcher::Send(
            EventId::NormalDisconnectNotice, EventInfo_I(Rooms::LocalPlayer()->id),
            successor > 0 ? Dispatcher::EventTargetType::ToSpecific : Dispatcher::EventTargetType::ToMaster, successor);
        // Real time, at most MAX_MASTER_RESPONSE_WAITING seconds, so that a missing answer can't
        // hold the player in the battle.
        const double limit = Time::RealNow() + MAX_MASTER_RESPONSE_WAITING;
        // At least one frame passes even if the answer came inside the call above. The answer
        // alone isn't enough: the room's properties must be confirmed too, since disconnecting
        // earlier could lose a change still on its way. Losing the room ends the wait as well.
        do {
            co_yield NextFrame;
        } while ((state != CatcherState::ForcedDisconnect || !Rooms::AreRoomPropertiesConfirmed()) && Rooms::InRoom() &&
                 Time::RealNow() < limit);
    }
    // Needed also after a timeout, when the state is still WaitingMasterResponse:
    // OnNetworkLeftRoom sends LeftRoom only in this state, and OnNetworkDisconnected doesn't
    // reconnect in it.
    state = CatcherState::ForcedDisconnect;
    Rooms::Disconnect();
    afterDisconnect();
}

// Looks for a vehicle that has this player's account but isn't controlled by this client.
// Development builds never report one.
std::optional<int> BattleConnectManager::TeamOfFormerSelf() {
    if (Device::Facts().isDevelopmentBuild) return {};
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle && !vehicle->IsMine() && vehicle->data->profileId == *ProfileInfo::profileId)
            return vehicle->data->teamId;
    }
    return {};
}

// Runs on whoever received the notice, the master or his successor. For an unknown vehicle no
// answer is sent, and the leaver waits until his time limit.
void BattleConnectManager::OnNormalDisconnectNotice(EventId, const EventInfo* info) {
    const int playerId = As<EventInfo_I>(info).int1;
    if (!BattleController::FindVehicle(playerId)) return;
    // Noted before the answer, which lets the leaver disconnect: ReservePlace must find the mark
    // when he is gone.
    normalDisconnect.insert(playerId);
    Dispatcher::Send(EventId::MasterDisconnectAnswer, EventInfo_SimpleEvent(), Dispatcher::EventTargetType::ToSpecific,
                     playerId);
}

// An answer that arrives in another state, such as after the wait has ended, changes nothing.
void BattleConnectManager::OnMasterDisconnectAnswer() {
    if (state == CatcherState::WaitingMasterResponse) state = CatcherState::ForcedDisconnect;
}

// A room lost through a broken connection raises no LeftRoom, as the player may be coming back to
// it.
void BattleConnectManager::OnNetworkLeftRoom() {
    if (state == CatcherState::ForcedDisconnect) Tell(EventId::LeftRoom);
}

} // namespace game::Disconnect
