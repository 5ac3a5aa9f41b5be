/*
 * Adds this folder's menus, pages and state marks to the engine's type registry.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/ClansManager.h"
#include "game/community/ContextMenu.h"
#include "game/community/PlayerInfo.h"
#include "game/community/StateMarks.h"
#include "game/community/Statistics.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

// A type has to be in the registry before it can be found by its typeid, as PlayerContextMenu does
// with its click controller.
void RegisterCommunity(engine::Types& types) {
    types.Add<ClanContextMenu, ClanStateVisualizer, ClansManager, ContextMenu, ContextMenuItem, PlayerContextMenu,
              PlayerInfo, PlayerStateVisualizer, Statistics>();
}

} // namespace game
