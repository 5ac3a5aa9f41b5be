/*
 * Adds the battle tutorials of the vehicle kinds, along with their PC parts, to the engine's types
 * in a single call.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/tutorial/battle/SkipLessonButton.h"
#include "game/tutorial/battle/SwipeLessonAnimation.h"
#include "game/tutorial/kinds/BattleTutorialAircrafts.h"
#include "game/tutorial/kinds/BattleTutorialAircrafts_PC.h"
#include "game/tutorial/kinds/BattleTutorialHelicopters_PC.h"
#include "game/tutorial/kinds/BattleTutorialTanks.h"
#include "game/tutorial/kinds/BattleTutorialTanks_PC.h"
#include "game/ui/layout/StretchImageByText.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterKindTutorials(engine::Types& types) {
    // The flights, spaceships and helicopters have no include of their own name here: their
    // declarations arrive through the other headers, so removing an include that looks unused can
    // break this call. A new kind has to be added to this list as well.
    types.Add<BattleTutorialTanks, BattleTutorialTanks_PC, BattleTutorialFlights, BattleTutorialFlights_PC,
              BattleTutorialSpaceships, BattleTutorialAircrafts, BattleTutorialAircrafts_PC, BattleTutorialHelicopters,
              BattleTutorialHelicopters_PC>();
}

} // namespace game
