/*
 * Adds the chat panel and its line component to the engine's type registry in a single call.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/chat/BattleChatPanel.h"
#include "game/battle/ui/chat/BattleChatPanelItem.h"
#include "game/ui/layout/Layout.h"

namespace game {

void RegisterBattleChat(engine::Types& types) { types.Add<BattleChatPanel, BattleChatPanelItem>(); }

} // namespace game
