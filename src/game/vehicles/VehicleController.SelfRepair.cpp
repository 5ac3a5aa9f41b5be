// A vehicle repairs itself by its `Regeneration`: that much armour at once, and again each second.
#include "game/vehicles/VehicleController.h"

#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

int VehicleController::Regeneration() const { return data->regeneration; }

void VehicleController::SetRegeneration(int value) {
    data->regeneration = value;
    if (!IsMine()) return;
    regeneration.Stop();
    if (value != 0) regeneration = Start(Regenerate());
}

/// Heals by the way of a hit, so the taken-damage ratio counts for it too.
Routine VehicleController::Regenerate() {
    if (!IsMine()) co_return;
    while (Regeneration() != 0) {
        if (Armor() != MaxArmor()) {
            const DamageMessage heal{
                .victimId = PlayerId(), .damage = -Regeneration(), .shellType = DefaultShellType()};
            Dispatcher::Send(EventId::TankTakesDamage, heal.ToPayload());
        }
        co_yield Seconds(1);
    }
}

} // namespace game
