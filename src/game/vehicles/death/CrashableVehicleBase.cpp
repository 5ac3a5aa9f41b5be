/*
 * Listens for kills and plays the death effects when the victim is this object's vehicle.
 */
#include "game/vehicles/death/CrashableVehicleBase.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void CrashableVehicleBase::OnCreated() {
    Dispatcher::Subscribe(EventId::TankKilled, On<&CrashableVehicleBase::OnTankKilled>(this));
    vehicleController = Object().Get<VehicleController>();
}

void CrashableVehicleBase::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::TankKilled, On<&CrashableVehicleBase::OnTankKilled>(this));
}

// The effects are started before the event is sent. `DeathAnimationDone` goes out in the same
// call, so a death that takes time needs an override that sends it later.
void CrashableVehicleBase::OnTankKilled(EventId, const EventInfo* info) {
    const int victimId = As<EventInfo_III>(info).int1;
    if (victimId != vehicleController->PlayerId()) return;
    PlayDeathEffects();
    if (victimId == BattleController::MyPlayerId())
        Dispatcher::Send(EventId::DeathAnimationDone, EventInfo_SimpleEvent());
}

} // namespace game
