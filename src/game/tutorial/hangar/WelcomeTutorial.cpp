/*
 * Shows the guide with the message that a derived step names through MessageKey, and refreshes the
 * step over ScoresController.
 */
#include "game/tutorial/hangar/WelcomeTutorial.h"
#include "game/community/scores/ScoresController.h"

namespace game {

using namespace engine;

Task<> WelcomeTutorial::InstantiateTutorialParts() {
    const auto tutor = StartTask(InstantiateTutor(MessageKey()));
    co_yield Until(tutor);
}

Routine WelcomeTutorial::RefreshingRoutine() { return RefreshOver({typeid(ScoresController)}); }

} // namespace game
