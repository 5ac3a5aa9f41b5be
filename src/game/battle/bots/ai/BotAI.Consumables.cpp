// When a bot uses what it carries: at which moments it thinks of it, and by which health and luck it does.
#include "game/battle/bots/ai/BotAI.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/random/Random.h"
#include "game/battle/bots/vehicles/BotBattleConsumable.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventInfo.h"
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

bool BotAI::CanStartUsingConsumable() { return BattleController::TimeInBattleEngine() > 59; }

void BotAI::CheckForUseConsumable(ConsumableEffectType type) {
    if (CanStartUsingConsumable()) thisVehicle.UseConsumableByType(type);
}

void BotAI::OnTargetAimed() {
    CheckForUseConsumable(ConsumableEffectType::AttackDamage);
    CheckForUseConsumable(ConsumableEffectType::AttackSpeed);
}

void BotAI::OnBotTakesDamage(EventId, const EventInfo* info) {
    constexpr double ATTACKER_MEMORY = 5.1; // seconds
    const auto& damage = As<EventInfo_U>(info);
    if (!thisVehicle.IsMine() || damage[0].AsInt() != thisVehicle.PlayerId()) return;
    const double deltaDamageTime = Time::Now() - std::exchange(lastDamageTime, Time::Now());
    if (!thisVehicle.IsAvailable()) return;
    CheckForUseConsumable(ConsumableEffectType::HealFull);
    CheckForUseConsumable(ConsumableEffectType::HealPartial);

    // The shield is for when two are at it.
    const int attackerId = damage[2].AsInt();
    if (deltaDamageTime >= ATTACKER_MEMORY || lastAttackerId < 0) lastAttackerId = attackerId;
    if (attackerId != lastAttackerId) CheckForUseConsumable(ConsumableEffectType::Shield);
}

bool BotAI::IsChasing() const {
    constexpr float REACH = 70; // metres
    const VehicleController* aimed = thisVehicle.Target();
    return thisVehicle.IsAvailable() && aimed && SqrDistanceTo(aimed->Object().Position()) < REACH * REACH;
}

Routine BotAI::CheckForUseBoostSpeed() {
    while (IsChasing()) {
        CheckForUseConsumable(ConsumableEffectType::MoveSpeed);
        co_yield Seconds(5);
    }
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
