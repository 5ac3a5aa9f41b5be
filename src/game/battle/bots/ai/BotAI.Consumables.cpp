#include "game/battle/bots/ai/BotAI.h"

#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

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

} // namespace game
