// Brings timed effects and taken bonuses to their vehicles, and keeps the panel of effects in step.
#include "game/battle/flow/BattleController.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/ui/modules/IECell.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// Whether the catalogue has this effect in a consumable that is used on another vehicle.
bool IsMeantForOthers(const VehicleEffect& asked) {
    const auto consumable = ConsumableInfo::GetInfo(asked.ConsumableId());
    if (!consumable || consumable->target == ConsumableTargetType::None) return false;
    // Value and duration must equal the catalogue's exactly. Id and start time are not compared,
    // because the owner sets both only after this check.
    return std::ranges::any_of(consumable->effects, [&](const VehicleEffect& effect) {
        return effect.Type() == asked.Type() && effect.ModType() == asked.ModType() &&
               effect.ModValue() == asked.ModValue() && effect.Duration() == asked.Duration();
    });
}

} // namespace

/// The owner stamps an effect, so that all clients hold it under the same id and with the same start.
void BattleController::OnVehicleEffectRequest(EventId, const EventInfo* info) {
    const auto& request = As<EventInfo_IE>(info);
    const VehicleController* target = FindVehicle(request.int1);
    // Every client but the target's owner drops the request, so one request gets one id and one
    // start time.
    if (!target || !target->IsMine()) return;
    // A sender id of 0 skips the catalogue check. Any other sender may only ask for what a
    // consumable does to another vehicle, which keeps him from making up effects.
    if (Dispatcher::SenderId() != 0 && !IsMeantForOthers(request.effect)) {
        return Log::Warning("BattleController: TankEffectRequest from player {} was refused", Dispatcher::SenderId());
    }
    VehicleEffect effect = request.effect;
    effect.SetStartTime(Rooms::NetworkTime());
    effect.SetId(target->GetFreeEffectId());
    // Nothing is applied here: the effect reaches the vehicle in OnVehicleEffectChanges, once this
    // message arrives.
    Dispatcher::Send(EventId::TankEffectApply, EventInfo_IE(request.int1, effect), Dispatcher::EventTargetType::ToAll);
}

// Handles two kinds of message. An apply carries the whole effect, while any other id is read as a
// cancellation, with the player in int1 and the effect's id in int2.
void BattleController::OnVehicleEffectChanges(EventId id, const EventInfo* info) {
    if (id == EventId::TankEffectApply) {
        const auto& applied = As<EventInfo_IE>(info);
        VehicleController* vehicle = FindVehicle(applied.int1);
        // FixateEffect must run for every vehicle, so it stands before the test for the own one.
        // Only an effect that it accepts gets a cell.
        if (vehicle && vehicle->FixateEffect(applied.effect) && myVehicle == vehicle) {
            IEPanel::AddCell(applied.effect.UI_Id(), applied.effect.IconName());
        }
        return;
    }
    const auto& cancelled = As<EventInfo_II>(info);
    VehicleController* vehicle = FindVehicle(cancelled.int1);
    if (!vehicle) return;
    // Looked up before TakeEffectAway, because the panel knows the cell by the effect's UI id and
    // not by the id in the message.
    const auto effect = vehicle->Effects().find(cancelled.int2);
    if (myVehicle == vehicle && effect != vehicle->Effects().end()) IEPanel::RemoveCell(effect->second.UI_Id());
    vehicle->TakeEffectAway(cancelled.int2);
}

/// Nobody sends this event. Effects arrive as `TankEffectApply`.
void BattleController::OnShellEffect(EventId, const EventInfo* info) {
    const auto& hit = As<EventInfo_IE>(info);
    if (myVehicle && hit.int1 == myPlayerId) myVehicle->ApplyEffect(hit.effect);
}

void BattleController::CheckMyEffects() {
    if (!myVehicle) return;
    const auto showTime = [](int uiId, double seconds) {
        // Rounded up, so that 0.2 seconds left still show as 1. An effect may have no cell, and is
        // then passed over.
        if (IECell* cell = IEPanel::GetCell(uiId)) cell->SetTimer(Ceil(seconds));
    };
    for (const auto& [id, effect] : myVehicle->Effects()) {
        if (!effect.IconName().empty()) showTime(effect.UI_Id(), effect.Remain());
    }
    // The super weapon is timed apart from the effects, and its cell goes by its own id.
    const auto& superWeapon = myVehicle->SuperWeaponInfo;
    if (superWeapon && superWeapon->IsActiveNow()) showTime(superWeapon->id, superWeapon->Remain());
}

void BattleController::OnItemTaken(EventId, const EventInfo* info) {
    const auto& taken = As<EventInfo_III>(info);
    const auto type = static_cast<BonusType>(taken.int1);
    // int3 is the taker, and int2 goes on to TakeBonus as it came. A bonus for a vehicle that is
    // not registered is logged and not kept for later.
    if (VehicleController* taker = FindVehicle(taken.int3)) return taker->TakeBonus(type, taken.int2);
    Log::Warning("Got network event TakeBonus with type '{}' but vehicle not registered. Maybe still initializing!",
                 NameOf(type));
}

} // namespace game
