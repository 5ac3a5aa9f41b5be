/*
 * Ties a wreck to its vehicle's player and destroys it when that player leaves the game.
 */
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"

#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// Takes the id at once in case the vehicle has it already, and again whenever a tank joins.
void CrashTransformVehicle::Init(VehicleController& vehicleController) {
    vehicle = &vehicleController;
    TakePlayerId();
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&CrashTransformVehicle::TakePlayerId>(this));
    Dispatcher::Subscribe(EventId::TankLeftTheGame, On<&CrashTransformVehicle::OnTankLeftTheGame>(this));
}

void CrashTransformVehicle::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::TankJoinedBattle, On<&CrashTransformVehicle::TakePlayerId>(this));
    Dispatcher::Unsubscribe(EventId::TankLeftTheGame, On<&CrashTransformVehicle::OnTankLeftTheGame>(this));
}

// Keeps the last known id once the vehicle is gone, so the wreck can still recognise its player's
// leaving.
void CrashTransformVehicle::TakePlayerId() {
    if (vehicle) playerId = vehicle->PlayerId();
}

void CrashTransformVehicle::OnTankLeftTheGame(EventId, const EventInfo* info) {
    TakePlayerId();
    if (As<EventInfo_I>(info).int1 == playerId) Destroy(Object());
}

} // namespace game
