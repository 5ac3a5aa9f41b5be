/*
 * Adds component classes of the hangar tutorials to the engine's type table. The steps for the
 * name, the reward and the battle are not in the list.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/hangar/pages/StateActiveChangeNotifier.h"
#include "game/tutorial/hangar/GoBackTutorial.h"
#include "game/tutorial/hangar/Reward.h"
#include "game/tutorial/hangar/TutorialHolder.h"
#include "game/tutorial/hangar/TutorialsController.h"
#include "game/ui/buttons/MainMenuButtons.h"

namespace game {

void RegisterHangarTutorials(engine::Types& types) {
    types.Add<TutorialsController, TutorialHolder, Reward, GoBackTutorial>();
}

} // namespace game
