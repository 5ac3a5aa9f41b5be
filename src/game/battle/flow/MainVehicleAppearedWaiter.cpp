/*
 * Counts down frame by frame and ends quietly once the appearance event has set the flag,
 * otherwise sends the player back to the hangar.
 */
#include "game/battle/flow/MainVehicleAppearedWaiter.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void MainVehicleAppearedWaiter::OnCreated() {
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&MainVehicleAppearedWaiter::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&MainVehicleAppearedWaiter::StartAnew>(this));
    StartAnew();
}

void MainVehicleAppearedWaiter::StartAnew() {
    // The old countdown must stop first, or it would run on beside the new one and give up on the
    // new room at the old room's time.
    StopRoutines();
    Start(Wait());
}

Routine MainVehicleAppearedWaiter::Wait() {
    // The flag is read after each yield, so an appearance during the last frame still counts.
    for (float waited = 0; waited < MAX_WAIT_MAIN_TANK_APPEARED_WAITING; waited += Time::Delta()) {
        co_yield NextFrame;
        if (isMainTankAppeared) co_return;
    }
    Log::Error("So long connect to battle (may be room was closed)");
    BattleConnectManager::ToHangar("No vehicle in the battle");
}

} // namespace game
