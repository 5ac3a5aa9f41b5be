/*
 * Enters the component classes of the score boards into the engine's type registry. Several
 * includes complete classes that ScoresController.h only forward declares, such as Ui2dLayout and
 * PanelSwitch, although the function itself does not name them.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/ContextMenu.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemClan.h"
#include "game/community/scores/ScoresItemPlayer.h"
#include "game/community/scores/ScoresManager.h"
#include "game/community/scores/ScoresMenuBehaviourClan.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/panels/PanelSwitch.h"
#include "game/ui/state/ActivationScriptBase.h"

namespace game {

void RegisterScores(engine::Types& types) {
    // ScoresPage is not in the list: ScoresController makes those pages in code, through
    // ScoresPage::Create.
    types.Add<ScoresManager, ScoresController, FriendsScoresPage, ScoresItemPlayer, ScoresItemClan,
              ScoresItemCreateClan, ScoresItemCollision, ScoresMenuBehaviourPlayer, ScoresMenuBehaviourClan>();
}

} // namespace game
