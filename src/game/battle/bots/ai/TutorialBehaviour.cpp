/*
 * Makes the local player's vehicle, looked up once at construction, the target of a training enemy
 * whose shooting routine ends at once.
 */
#include "game/battle/bots/ai/TutorialBehaviour.h"

#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

TutorialBehaviour::TutorialBehaviour(BotAI& botAI) : TargetBehaviour(botAI), myVehicle(BattleController::MyVehicle()) {}

float TutorialBehaviour::FindingPosDelay() const {
    return BotSettings::Loaded().findingPosDelaysTutorial.RandWithinRange();
}

void TutorialBehaviour::OnDamage(int attackerId) {
    TargetBehaviour::OnDamage(attackerId);
    // The base class has already rolled once. Outside the revenge state a chance of one half thus
    // comes to three quarters over both rolls.
    if (Roll(BotSettings::Loaded().targetBotRevengeChance) && !botAI.IsIn(botAI.RevengeState)) TakeRevenge(attackerId);
}

void TutorialBehaviour::FindTarget() { botAI.SetTarget(myVehicle.Get()); }

Routine TutorialBehaviour::Shoot() { co_return; }

} // namespace game
