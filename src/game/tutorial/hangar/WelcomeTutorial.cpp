#include "game/tutorial/hangar/WelcomeTutorial.h"

namespace game {

using namespace engine;

Task<> WelcomeTutorial::InstantiateTutorialParts() {
    const auto tutor = StartTask(InstantiateTutor(MessageKey()));
    co_yield Until(tutor);
}

// LATER(ScoresController): its typeid among the panels
Routine WelcomeTutorial::RefreshingRoutine() { return RefreshOver({}); }

} // namespace game
