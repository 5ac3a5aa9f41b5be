#include "game/battle/bots/ai/BotCharacters.h"

#include "engine/random/Random.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

const BotSettings& Tuning() { return BotSettings::Loaded(); }
bool Roll(float percent) { return static_cast<float>(Random::Range(0, 100)) < percent; }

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
    if (botAI.Target() != &enemy) TakeRevenge(&enemy);
}

void AgressorBehaviour::OnDamage(int attackerId) {
    BotBehaviour::OnDamage(attackerId);
    if (Roll(Tuning().agressorBotRevengeChance) || !botAI.IsIn(botAI.RevengeState)) TakeRevenge(attackerId);
}

TutorialBehaviour::TutorialBehaviour(BotAI& botAI) : TargetBehaviour(botAI), myVehicle(BattleController::MyVehicle()) {}

float TutorialBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysTutorial.RandWithinRange(); }

void TutorialBehaviour::OnDamage(int attackerId) {
    TargetBehaviour::OnDamage(attackerId);
    if (Roll(Tuning().targetBotRevengeChance) && !botAI.IsIn(botAI.RevengeState)) TakeRevenge(attackerId);
}

} // namespace game
