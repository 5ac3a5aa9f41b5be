/*
 * Turns an availability event into a pooled effect: the handler looks up the vehicle, then asks
 * EffectPoolDispatcher for a copy at its position that moves along with it.
 */
#include "game/world/effects/AppearanceEffect.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void AppearanceEffect::OnCreated() {
    Dispatcher::Subscribe(EventId::TankAvailabilityChanged, On<&AppearanceEffect::OnTankAvailabilityChanged>(this));
}

void AppearanceEffect::OnTankAvailabilityChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    // A zero int2 skips the lookup, so such an event ends at the null check below.
    VehicleController* vehicle = change.int2 != 0 ? BattleController::FindVehicle(change.int1) : nullptr;
    if (!vehicle) return;
    EffectPoolDispatcher::GetFromPool(effect, vehicle->Object().Position(), NO_ROTATION, true, &vehicle->Object());
}

} // namespace game
