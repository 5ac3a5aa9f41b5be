// Who takes a bonus: whose touch the room's server hears first. It tells everybody of all touches in the same order, so
// each client finds the same taker.
#include "game/battle/bonuses/BonusDispatcher.h"

#include "engine/physics/Collider.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

/// Each player watches his own vehicle, the master all of them.
void BonusItem::OnTriggerEntered(Collider& other) {
    const int layer = other.Object().Layer();
    if (isTaken || layer == Layers::ParallelWorld || (layer != Layers::Player && !Rooms::IsMaster())) return;
    VehicleController* vehicle = other.Object().GetAbove<VehicleController>();
    if (!vehicle || !vehicle->IsAvailable() || vehicle->IsCrashing()) return;
    Dispatcher::Send(EventId::TryingTakeItem, EventInfo_II(viewId, vehicle->PlayerId()),
                     Dispatcher::EventTargetType::ToAllInOrder);
}

void BonusItem::ApplyEffectTo(VehicleController& taker) const {
    if (tankEffect.type == VehicleEffect::ParameterType::None || !taker.IsAvailable()) return;
    taker.ApplyEffect(VehicleEffect(-1, tankEffect.type, tankEffect.modType, tankEffect.value, tankEffect.duration,
                                    Rooms::NetworkTime(), bonusType, tankEffect.icon, -1));
}

/// A player is paid by his own client, a bot by the master.
void BonusDispatcher::OnItemTakenTry(EventId, const EventInfo* info) {
    const int takerId = As<EventInfo_II>(info).int2;
    const NetworkView* view = NetworkView::Find(As<EventInfo_II>(info).int1);
    BonusItem* item = view ? view->Object().Get<BonusItem>() : nullptr;
    if (!item || item->IsTaken()) return;
    item->SetTaken(true);
    if (VehicleController* taker = BattleController::FindVehicle(takerId)) item->ApplyEffectTo(*taker);
    RecalcBonusValueForItem(*item, takerId);

    const EventInfo_III taken(static_cast<int>(item->bonusType), item->info.amount, takerId);
    const bool isMaster = Rooms::IsMaster();
    if (!isMaster || takerId == BattleController::MyPlayerId() || BotDispatcher::IsPlayerBot(takerId)) {
        Dispatcher::Send(EventId::ItemTaken, taken);
    } else if (item->syncByMaster) {
        Dispatcher::Send(EventId::ItemTaken, taken, Dispatcher::EventTargetType::ToSpecific, takerId);
    }
    if (!isMaster) return;
    HealthEffectHardCode(takerId, *item);
    item->RemoveFromRoom();
}

/// The healing is the taker's own business; this one point of armour lets everybody see it.
void BonusDispatcher::HealthEffectHardCode(int playerId, const BonusItem& item) {
    const VehicleController* taker = BattleController::FindVehicle(playerId);
    if (item.bonusType != BonusType::Health || !taker || !taker->IsAvailable()) return;
    const VehicleEffect effect(VehicleEffect::GetNewId(), VehicleEffect::ParameterType::Armor,
                               VehicleEffect::ModifierType::Sum, 1, -1, Rooms::NetworkTime(), BonusType::Health,
                               IEIcon::None, 0);
    Dispatcher::Send(EventId::TankEffectApply, EventInfo_IE(playerId, effect), Dispatcher::EventTargetType::ToAll);
}

} // namespace game
