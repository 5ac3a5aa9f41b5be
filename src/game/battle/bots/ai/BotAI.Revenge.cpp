// Which bots come after a player who has shot at them, and for how long: "revengeTimes" in _BotSettings.json. Their
// chances stand in BotSettings.h.
#include "engine/core/Time.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/bots/ai/TankBotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void BotBehaviour::OnBotTakesDamage(EventId, const EventInfo* info) {
    const auto& damage = As<EventInfo_U>(info);
    if (damage[0].AsInt() == botAI.VehicleData().playerId) OnDamage(damage[2].AsInt());
}

// --- Each character: the easy prey mostly, the fighter always, the agressor as soon as one crosses its sight

void TargetBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    if (Roll(BotSettings::Loaded().targetBotRevengeChance)) TakeRevenge(attackerId);
}

void FighterBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    TakeRevenge(attackerId);
}

void AgressorBehaviour::ReactOnEnemyInAimingZone(VehicleController& enemy) {
    if (botAI.Target() != &enemy) TakeRevenge(&enemy);
}

void AgressorBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    if (Roll(BotSettings::Loaded().agressorBotRevengeChance) || !botAI.IsIn(botAI.RevengeState))
        TakeRevenge(attackerId);
}

// --- The revenge

void BotBehaviour::TakeRevenge(VehicleController* enemy) {
    if (!enemy || enemy == &botAI.ThisVehicle()) return;
    botAI.SetTarget(enemy);
    botAI.SetState(botAI.RevengeState, false);
    botAI.GetDirectionsToTarget();
}

void BotBehaviour::TakeRevenge(int attackerId) { TakeRevenge(BattleController::FindVehicle(attackerId)); }

Routine TankBotAI::RevengeStateUpdating() {
    const float delay = BotSettings::Loaded().revengeDelays.RandWithinRange();
    const float duration = BotSettings::Loaded().revengeTimes.RandWithinRange();
    co_yield Seconds(delay);
    for (float time = 0; time < duration; time += Time::Delta()) {
        Move(true);
        ThisVehicle().TurretRotation();
        co_yield NextFrame;
    }
    SetTarget(nullptr);
    SetState(NormalState, false);
}

} // namespace game
