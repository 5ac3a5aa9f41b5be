/*
 * Adds the component types of the battle flow to the engine's type registry in one call.
 * NewbieProtection, a plain class of static members, is not among them.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GameModeObjectsSwitcher.h"
#include "game/battle/flow/MainVehicleAppearedWaiter.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/core/time/FPSCalculatorBase.h"

namespace game {

void RegisterBattleFlow(engine::Types& types) {
    types.Add<BattleController, GameManager, GameModeObjectsSwitcher, MainVehicleAppearedWaiter, ScoreCounter>();
}

} // namespace game
