/*
 * Adds the battle tutorial's component classes to the engine's type table in one call. The table
 * is the caller's, and no reference to it is kept here.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dUpDownButton.h"
#include "game/tutorial/battle/AimingFrameForTutorialAutoResize.h"
#include "game/tutorial/battle/ArrowTilt.h"
#include "game/tutorial/battle/AutoaimingTutorial.h"
#include "game/tutorial/battle/AutoaimingTutorialSettingsClone.h"
#include "game/tutorial/battle/BattleTutorialPoints.h"
#include "game/tutorial/battle/BattleTutorialRobots.h"
#include "game/tutorial/battle/SkipLessonButton.h"
#include "game/tutorial/battle/SwipeLessonAnimation.h"
#include "game/ui/layout/StretchImageByText.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterBattleTutorial(engine::Types& types) {
    // BattleTutorial_PC_Part is not in the list: its Lessons is pure virtual, so no object of
    // exactly that class can exist.
    types.Add<BattleTutorialRobots, BattleTutorialRobots_PC, BattleTutorialPoints, SkipLessonButton, ArrowTilt,
              SwipeLessonAnimation, AutoaimingTutorial, AimingFrameForTutorialAutoResize,
              AutoaimingTutorialSettingsClone>();
}

} // namespace game
