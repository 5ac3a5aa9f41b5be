// The three ways out of a battle: it ends, the player leaves, or his connection is lost for good.
// Who has won, and whether the battle counts: rules/Victory.h.
#include "game/battle/flow/BattleController.h"

#include "engine/core/App.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/ScoreboardPlaces.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

// Lets a battle count that is left a moment too early: with battleAccomplishedTime at 500, leaving
// at 499.95 counts and at 499.8 does not.
constexpr double ACCOMPLISHED_TOLERANCE = 0.1; ///< seconds

// Outside a room the event goes to the local listeners only, so this client still reacts when
// there is nobody else to tell.
void TellAllOfMe(EventId id) {
    const auto target = Rooms::InRoom() ? Dispatcher::EventTargetType::ToAll : Dispatcher::EventTargetType::Local;
    Dispatcher::Send(id, EventInfo_I(BattleController::MyPlayerId()), target);
}

/// As it was when the battle ran out, or else as it is now.
PlayerStats FinalScoreboard() {
    const auto* statistics = BattleStatisticsManager::Instance();
    const bool isKept = statistics && statistics->AllVehiclesStatsSorted;
    PlayerStats table;
    // Rows are filed by player id, so of two rows for one player the later one stays.
    for (const auto& row : isKept ? *statistics->AllVehiclesStatsSorted : RowsOfMyTime()) table[row->playerId] = row;
    return table;
}

} // namespace

// Works in two halves: here the battle is closed and announced while the connection still stands,
// then ForcedDisconnect calls DisconnectAndShow_Continue for the scoreboard. The first line lets
// it run only once, and not at all when the player is already leaving.
void BattleController::EndBattle(EndBattleCause cause) {
    BattleController* self = Instance();
    if (!self || self->isBattleFinished || self->isLeaving) return;
    if (const Ref vehicle = self->myVehicle) {
        vehicle->GlobalControlSystemIsOn = false;
        // Sent while the player is still in the room, as the disconnect at the end would leave
        // only the local listeners to hear it.
        TellAllOfMe(EventId::VehicleExploded);
        vehicle->SetIsAvailable(false);
    }
    self->playerInBattle = false;
    self->SetEnabled(false);
    // Must be set before the disconnect below, which is a wanted one and not a failure.
    self->normalDisconnect = true;
    BattleStatisticsManager::BattleStats[BattleStatisticsManager::NETWORK_DISCONNECT] = 0;
    TopPanelValues::ShowCriticalTime(false, 0);

    // Only these two causes have an event of their own. Running out of time also marks the battle
    // as accomplished; any other cause leaves that value alone here.
    if (cause == EndBattleCause::Inactivity) {
        *StatTable::MyVehicleRank = StatTable::PLACE_KICKED_OUT;
        TellAllOfMe(EventId::PlayerKickout);
    } else if (cause == EndBattleCause::Timeouted) {
        *battleAccomplished = true;
        TellAllOfMe(EventId::TankOutOfTime);
    }
    // Set before BattleEnd is sent, so that a listener who calls EndBattle again is turned away.
    // It also keeps CheckIfBattleAccomplished from overwriting the result.
    self->isBattleFinished = true;
    Dispatcher::Send(EventId::BattleEnd, EventInfo_I(static_cast<int>(cause)));
    BattleStatisticsManager::SetOtherBattleStats();
    Ref(BattleConnectManager::Instance())->ForcedDisconnect(On<&BattleController::DisconnectAndShow_Continue>(self));
}

// Second half of EndBattle, called back by ForcedDisconnect. The table therefore prefers the rows
// kept by the statistics to those that can be gathered now.
void BattleController::DisconnectAndShow_Continue() {
    StatTable::Show(FinalScoreboard(), myPlayerId, StatTable::TableState::BattleEnd);
    GoldRush::BookWin();
    BattleServer::Instance().EndBattle(BattleConnectManager::NORMAL_DISCONNECT_CAUSE, {});
    if (BattleCamera* camera = BattleCamera::Instance()) camera->ReturnToStart();
}

void BattleController::ExitToHangar(bool normalExit) {
    BattleController* self = Instance();
    // The exchange sets the flag and tests it in one step: a second call returns, and EndBattle
    // does nothing from here on.
    if (!self || std::exchange(self->isLeaving, true)) return;
    if (App::Current().HasQuit()) return; // the window was closed: who comes back has left nothing, no lesson either
    BattleStatisticsManager::SetOtherBattleStats();
    TellAllOfMe(EventId::VehicleExploded);
    Dispatcher::Send(EventId::OnExitToHangar, EventInfo_SimpleEvent());
    self->normalDisconnect = normalExit;
    // Has to happen before the disconnect, since the property is written to the room. The players
    // who stay read it into LastMasterId in OnNetworkCustomRoomPropertiesChanged.
    if (normalExit && Rooms::IsMaster()) Rooms::SetRoomProperties({{RoomKey::LAST_MASTER, self->myPlayerId}});
    // With no connection there is nothing to wait for, so the last step is called directly instead
    // of as a callback.
    if (!Rooms::IsConnected()) return ExitToHangarAfterDisconnect();
    Ref(BattleConnectManager::Instance())->ForcedDisconnect(On<&ExitToHangarAfterDisconnect>());
}

void BattleController::ExitToHangarAfterDisconnect() {
    // The controller may be gone by the time of the callback; the return to the hangar goes on
    // without it.
    if (Instance()) Instance()->CheckIfBattleAccomplished();
    GameManager::ReturnToHangar();
}

// Decides for a player who leaves before the end. It needs his vehicle, so whoever has none has
// not accomplished the battle.
void BattleController::CheckIfBattleAccomplished() {
    if (isBattleFinished) return; // its end has decided, and the vehicle has gone with the room since
    *battleAccomplished = myVehicle && Rooms::NetworkTime() >= battleAccomplishedTime - ACCOMPLISHED_TOLERANCE;
}

void BattleController::OnTroubleDisconnect() {
    playerInBattle = false;
    MessageBox::Show(MessageBox::Type::Info, Localizer::GetText(Ref(BattleConnectManager::Instance())->reasonKey));
    BattleServer& server = BattleServer::Instance();
    // Without an open battle on the server, or before a vehicle has appeared, there is no result
    // to report and he leaves at once.
    if (!server.IsBattleOpen() || !GameManager::HasVehicleAppeared()) return ExitToHangar(false);
    // Otherwise the exit waits for the call back from the server. The false marks it as a failed
    // connection, so LAST_MASTER is not written either.
    server.EndBattle(BattleConnectManager::FAILURE_DISCONNECT_CAUSE, With(this, [] { ExitToHangar(false); }));
}

} // namespace game
