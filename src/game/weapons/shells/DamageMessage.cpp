#include "game/weapons/shells/DamageMessage.h"

#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

EventInfo_U DamageMessage::ToPayload() const {
    Value::List elements{victimId, damage, attackerId, shellType, hits, point};
    if (distance) elements.emplace_back(*distance);
    return EventInfo_U(std::move(elements));
}

void DamageMessage::SendAtOnce(const VehicleController& victim) const {
    SendToOwnerOf(victim, EventId::TankTakesDamage, ToPayload());
    // The bus has delivered it here already when this client is that owner.
    if (!victim.IsMine()) Dispatcher::Send(EventId::TankTakesDamage, ToPayload());
}

void SendToOwnerOf(const VehicleController& vehicle, EventId id, const EventInfo& info) {
    using Target = Dispatcher::EventTargetType;
    Dispatcher::Send(id, info, vehicle.IsBot() ? Target::ToMaster : Target::ToSpecific, vehicle.PlayerId());
}

} // namespace game
