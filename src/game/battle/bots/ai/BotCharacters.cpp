/*
 * Sets how long three bot temperaments pause and how they answer a hit. Each delay is drawn anew
 * from a range in the loaded settings whenever it is asked for. On a hit the base class reacts
 * first, and only then may the attacker become the object of revenge.
 */
#include "game/battle/bots/ai/BotCharacters.h"

#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

const BotSettings& Tuning() { return BotSettings::Loaded(); }

} // namespace

float TargetBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysTarget.RandWithinRange(); }
float TargetBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysTarget.RandWithinRange(); }

void TargetBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    if (Roll(Tuning().targetBotRevengeChance)) TakeRevenge(attackerId);
}

float FighterBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysFighter.RandWithinRange(); }
float FighterBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysFighter.RandWithinRange(); }

void FighterBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    TakeRevenge(attackerId);
}

float AgressorBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysAgressor.RandWithinRange(); }
float AgressorBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysAgressor.RandWithinRange(); }

void AgressorBehaviour::ReactOnEnemyInAimingZone(VehicleController& enemy) {
    // The current target is left out, so seeing it again starts no new revenge. With no target the
    // comparison is against null and any enemy passes.
    if (botAI.Target() != &enemy) TakeRevenge(&enemy);
}

void AgressorBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    // Outside the revenge state the bot turns on its attacker for certain. The roll matters only
    // during a revenge, where it decides whether the newest attacker is taken on instead.
    if (Roll(Tuning().agressorBotRevengeChance) || !botAI.IsIn(botAI.RevengeState)) TakeRevenge(attackerId);
}

} // namespace game
