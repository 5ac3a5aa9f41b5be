/*
 * Keeps the stock and cool-down of one consumable for a bot and applies it after a random delay.
 * Use starts UseInAMoment, which checks again after waiting before it spends anything.
 */
#include "game/battle/bots/vehicles/BotBattleConsumable.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

BotBattleConsumable::BotBattleConsumable(VehicleController& owner, std::shared_ptr<ConsumableInfo> consumableInfo,
                                         const BotConsumablesInfo& carried, ConsumableEffectType type)
    : BattleConsumable(owner, std::move(consumableInfo), type),
      cooldown(carried.Cooldown),
      amount(this->consumableInfo->maxInBattle - carried.Used) {
    // Turns a network time into a local one: ReadyAt 130 at network time 118 means ready in 12
    // seconds, and a past time means now.
    readyTime = Time::Now() + std::max(carried.ReadyAt - Rooms::NetworkTime(), 0.0);
}

float BotBattleConsumable::ReloadProgress() const {
    // A cool-down of zero gives 0 and avoids the division; 5 seconds left of 20 give 0.75.
    return cooldown == 0 ? 0 : Clamp01(static_cast<float>(1 - (readyTime - Time::Now()) / cooldown));
}

bool BotBattleConsumable::Use() {
    if (!use.IsDone()) return false;
    // The slot must be owned by a shared_ptr, or the weak pointer is empty and the routine ends
    // without effect. The result is true even when the conditions refuse the use.
    if (CanBeUsed(*owner)) use = owner->Start(UseInAMoment(weak_from_this()));
    return true;
}

Routine BotBattleConsumable::UseInAMoment(std::weak_ptr<BotBattleConsumable> slot) {
    co_yield Seconds(Random::Range(1, 3));
    const auto self = slot.lock();
    // During the wait the slot may have been replaced or the vehicle put out of play; nothing is
    // spent then.
    if (!self || !self->owner->IsAvailable()) co_return;
    self->Apply(true, self->cooldown);
    BotEquipment::MarkConsumableUsed(self->owner->PlayerId(), self->id);
}

} // namespace game
