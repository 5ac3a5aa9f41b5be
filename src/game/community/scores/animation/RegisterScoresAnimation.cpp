/*
 * Makes the manager, the window and the two animations known to the engine's type registry.
 * ScoresAnimation is not in the list, as its pure virtual Show keeps it from being created by
 * itself. The includes also complete classes that ScoresAnimationController.h only declares, such
 * as Ui2dAnchor.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/community/scores/animation/NumbersTransition.h"
#include "game/community/scores/animation/PlaceChange.h"
#include "game/community/scores/animation/ScoresAnimationController.h"
#include "game/community/scores/animation/ScoresAnimationManager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

void RegisterScoresAnimation(engine::Types& types) {
    using namespace Brimvale::Scores::Animation;
    types.Add<ScoresAnimationManager, ScoresAnimationController, PlaceChange, NumbersTransition>();
}

} // namespace game
