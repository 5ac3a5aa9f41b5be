// The way back into the battle after a lost connection. The player has `reconnectTimeout` of the server's options for
// it; as long the master keeps his place (BattleConnectManager.ReservedPlaces.cpp).
#include "game/battle/net/BattleConnectManager.h"

#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace game::Disconnect {

using namespace engine;

void BattleConnectManager::OnNetworkDisconnected() {
    if (state == CatcherState::CannotConnect) return;
    if (state == CatcherState::WaitingMasterResponse) state = CatcherState::ForcedDisconnect; // no answer will come
    if (IsEnabled() && state != CatcherState::ForcedDisconnect && IsOnFirstWayIn() && MatchMaker::MayTryAgain()) {
        return StartReconnecting();
    }
    const bool isAlone = playersCount <= 1 && ReservedPlaces().empty(); // nor is anybody coming back to him
    if (IsEnabled() && state != CatcherState::ForcedDisconnect && !isAlone) {
        if (const VehicleController* vehicle = BattleController::MyVehicle(); vehicle && InBattle()) {
            KeepMyState(*vehicle);
            if (!lastRoomName.empty()) *MatchMaker::misses = {}; // he has been playing there, and nobody sent him away
            reconnectUntil = Time::RealNow() + RECONNECT_DELAY + *GameData::reconnectTimeout;
            StartReconnecting();
        } else if (!firstConnect && state == CatcherState::InRoom) {
            StartReconnecting(); // lost again before the vehicle was back: within the same time
        } else if (!firstConnect && state == CatcherState::Connected) {
            state = CatcherState::ReconnectNeeded;
        }
        return;
    }
    const BattleController* battle = BattleController::Instance();
    if (battle && battle->NormalDisconnect()) return;
    if (state != CatcherState::ForcedDisconnect) StopRoutines(); // a leaving under way still owes its callback
    CancelTimed();
    Dispatcher::Send(EventId::NetworkDisconnectWithCause, EventInfo_S("Disconnect due to communication problems"));
    Dispatcher::Send(EventId::TroubleDisconnect, EventInfo_SimpleEvent());
}

void BattleConnectManager::KeepMyState(const VehicleController& vehicle) {
    BattleStatisticsManager::SetOtherBattleStats(); // he may not come back
    myLastPosition = vehicle.Object().Position();
    myLastRotation = vehicle.Object().Rotation();
    myLastTankData = vehicle.data;
    myLastPlayerStat = vehicle.Statistics();
    respawnAfterReconnect = !vehicle.IsAvailable();
    if (respawnAfterReconnect) myLastTankData->armor = myLastTankData->maxArmor;
}

bool BattleConnectManager::GoesOnWhereHeWas() const {
    const bool wasAlive = !lastRoomName.empty() && !respawnAfterReconnect;
    return wasAlive && SpawnPoints::FastCheckPointAccessibility(myLastPosition);
}

void BattleConnectManager::StartReconnecting() {
    StopRoutines();
    CancelTimed();
    Dispatcher::Send(EventId::BeforeReconnecting, EventInfo_SimpleEvent());
    // For the player, his battle is still loading.
    if (IsOnFirstWayIn()) return After(0, On<&GameManager::ConnectToNetwork>());
    if (!firstConnect) MessageBox::HideHardMessage();
    Start(Reconnect());
}

/// Ends in the room: the list of rooms leads there, and `GameManager` spawns the vehicle anew.
Routine BattleConnectManager::Reconnect() {
    MessageBox::Show(MessageBox::Type::Hard, Localizer::GetText("NetworkReconnect"));
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    firstConnect = false;
    state = CatcherState::ReconnectNeeded;
    co_yield Seconds(RECONNECT_DELAY);
    for (; Reconnecting() || state == CatcherState::Connected; co_yield NextFrame) {
        if (Time::RealNow() > reconnectUntil) co_return ToHangar("Reconnection failed");
        if (state == CatcherState::Reconnecting && DeviceInput::KeyDown(Key::Escape)) {
            co_return ToHangar("Reconnection cancelled", "NetworkDisconnect");
        }
        if (state != CatcherState::ReconnectNeeded) continue;
        co_yield Seconds(RECONNECT_REPEAT_INTERVAL);
        if (state != CatcherState::ReconnectNeeded) continue; // the battle has ended meanwhile
        state = CatcherState::Reconnecting;
        GameManager::ConnectToNetwork();
    }
    MessageBox::HideHardMessage();
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
}

} // namespace game::Disconnect
