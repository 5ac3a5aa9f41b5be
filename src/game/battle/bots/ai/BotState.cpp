/*
 * Enters a state: it tells the bot's mind of the change, rests the routines that the state lists,
 * resumes the others and hands over the state's own updater.
 */
#include "game/battle/bots/ai/BotState.h"

#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/core/time/RoutineController.h"

namespace game {

void BotState::OnStart() {
    botAI.OnStateChange();
    RunRoutines();
}

void BotState::RunRoutines() {
    for (std::size_t i = 0; i < BOT_ROUTINE_COUNT; ++i) {
        const auto routine = static_cast<BotRoutine>(i);
        RoutineController* controller = botAI.Controller(routine);
        if (!controller || controller->State() == RoutineState::Finished) continue;
        std::ranges::count(paused, routine) > 0 ? controller->Pause() : controller->Resume();
    }
    botAI.ResetUpdatingRoutine((botAI.*updater)());
}

void TakingBonusState::OnStart() {
    botAI.OnStateChange();
    // The bonus may be gone by now. Leaving before RunRoutines means that no routine is paused for
    // a state that never begins.
    if (!botAI.ClosestBonus) return botAI.SetState(botAI.NormalState, false);
    botAI.PositionToMove = botAI.ClosestBonus->Object().Position();
    RunRoutines();
}

} // namespace game
