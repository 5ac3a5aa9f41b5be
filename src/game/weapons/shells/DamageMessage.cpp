/*
 * Packs a damage report into an event's list of values, unpacks it by position and sends it to the
 * client that owns the victim. ToPayload and FromPayload must keep the same order.
 */
#include "game/weapons/shells/DamageMessage.h"

#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

EventInfo_U DamageMessage::ToPayload() const {
    Value::List elements{victimId, damage, attackerId, shellType, hits, point};
    // Left out rather than sent as 0, so the list has six or seven elements and the reader can
    // tell no distance from a distance of 0.
    if (distance) elements.emplace_back(*distance);
    return EventInfo_U(std::move(elements));
}

DamageMessage DamageMessage::FromPayload(const EventInfo* info) {
    const auto& items = As<EventInfo_U>(info);
    const auto number = [&](std::size_t place) { return items[place].TryGet<int>().value(); };
    return {number(0),
            number(1),
            number(2),
            static_cast<GunShellInfo::ShellType>(number(3)),
            number(4),
            items[5].TryGet<Vector3>().value(),
            items[6].TryGet<int>()};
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
