#include "game/battle/bots/vehicles/BotBattleConsumable.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

bool Chance(float probability) { return Random::Float() < probability; }
float HealthOf(const VehicleController& vehicle) { return Ratio(vehicle.Armor(), vehicle.MaxArmor()); }

/// By the bot's own health. Where two bands overlap, each has its draw.
bool WantsHelp(float health, float whenHurt, float whenBadlyHurt, float whenDying) {
    return (health > 0.49f && health < 0.75f && Chance(whenHurt)) ||
           (health > 0.24f && health < 0.5f && Chance(whenBadlyHurt)) || (health < 0.25f && Chance(whenDying));
}

/// By the enemy's health: it is not wasted on one that is nearly done for.
bool WantsFirepower(float health) {
    if (health >= 0.75f) return Chance(0.2f);
    if (health >= 0.5f) return Chance(0.15f);
    return health >= 0.25f && Chance(0.05f);
}

} // namespace

BotBattleConsumable::BotBattleConsumable(VehicleController& owner, std::shared_ptr<ConsumableInfo> consumableInfo,
                                         const BotConsumablesInfo& carried, ConsumableEffectType type)
    : BattleConsumable(owner, std::move(consumableInfo), type),
      cooldown(carried.Cooldown),
      amount(this->consumableInfo->maxInBattle - carried.Used) {
    readyTime = Time::Now() + std::max(carried.ReadyAt - Rooms::NetworkTime(), 0.0);
}

float BotBattleConsumable::ReloadProgress() const {
    return cooldown == 0 ? 0 : Clamp01(static_cast<float>(1 - (readyTime - Time::Now()) / cooldown));
}

bool BotBattleConsumable::Use() {
    if (!use.IsDone()) return false;
    if (CanBeUsed(*owner)) use = owner->Start(UseInAMoment(weak_from_this()));
    return true;
}

Routine BotBattleConsumable::UseInAMoment(std::weak_ptr<BotBattleConsumable> slot) {
    co_yield Seconds(Random::Range(1, 3));
    const auto self = slot.lock();
    if (!self || !self->owner->IsAvailable()) co_return;
    self->Apply(true, self->cooldown);
    BotEquipment::MarkConsumableUsed(self->owner->PlayerId(), self->id);
}

bool BotBattleConsumable::CheckOtherConditions(VehicleController& user) const {
    using enum ConsumableEffectType;
    if (consumableInfo->effects.size() != 1) return false;
    switch (Type) {
        case HealFull:
        case HealPartial: return WantsHelp(HealthOf(user), 0.5f, 0.3f, 0.15f);
        case Shield: return WantsHelp(HealthOf(user), 0.2f, 0.3f, 0.1f);
        case AttackDamage:
        case AttackSpeed: return user.Target() && WantsFirepower(HealthOf(*user.Target()));
        case MoveSpeed: return user.Target() && Chance(0.2f);
        default: return false;
    }
}

} // namespace game
