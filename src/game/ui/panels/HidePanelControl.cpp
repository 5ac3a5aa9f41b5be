/*
 * Decides once, on creation, between two lists of objects: a single platform check switches one on
 * and the other off.
 */
#include "game/ui/panels/HidePanelControl.h"

#include "game/battle/ui/BattleGUI.h"
#include "game/core/MiscTools.h"

namespace game {

void HidePanelControl::OnCreated() {
    const bool hasTouch = BattleGUI::IsTargetPlatformForShowingJoysticks();
    MiscTools::SetObjectsActivity(objectsForTouchInterface, hasTouch);
    MiscTools::SetObjectsActivity(objectsForPCInterface, !hasTouch);
}

} // namespace game
