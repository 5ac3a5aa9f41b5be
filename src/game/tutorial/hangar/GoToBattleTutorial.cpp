/*
 * Shows the guide and an arrow to the battle button on the main menu, and keeps the scores and the
 * right panel hidden meanwhile. Going to battle marks the tutorial as accomplished; unlike in the
 * base, closing neither destroys the step nor saves.
 */
#include "game/tutorial/hangar/GoToBattleTutorial.h"

#include "game/community/scores/ScoresController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/buttons/MainMenuButtons.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

void GoToBattleTutorial::OnCreated() {
    Tutorial::OnCreated();
    bus.Add(EventId::WentToBattle, On<&GoToBattleTutorial::CloseTutorial>(this));
}

void GoToBattleTutorial::Init() {
    Tutorial::Init();
    Teach(Tutorials::goToBattle, TutorialPages::MainMenu);
}

Task<> GoToBattleTutorial::InstantiateTutorialParts() {
    const auto tutor = StartTask(InstantiateTutor(MessageKey()));
    co_yield Until(tutor);
    // The arrow waits for the guide and is left out when the guide could not be made.
    if (tutor.Result()) StartTask(InstantiateMenuArrow(MenuButtons().goToBattleBtn));
}

Routine GoToBattleTutorial::RefreshingRoutine() {
    return RefreshOver({typeid(ScoresController), typeid(RightPanel)}, VoiceEventKey::GoToBattleLesson);
}

/// The way into the battle saves the profile, and ends the scene with this step.
void GoToBattleTutorial::CloseTutorial() { (*ProfileInfo::accomplishedTutorials)[Tutorials::goToBattle] = true; }

} // namespace game
