/*
 * Adds the chat's component types to the caller's engine::Types in a single call and keeps no
 * state of its own.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/community/ContextMenu.h"
#include "game/community/chat/ChatButton.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatItemMessage.h"
#include "game/community/chat/ChatItemRequestToJoinClan.h"
#include "game/community/chat/ChatManager.h"
#include "game/community/chat/ChatMenuBehaviour.h"
#include "game/community/chat/Tab.h"
#include "game/community/chat/TabControl.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/Indicator.h"

namespace game {

// ChatPage is not among them: ChatPage::Create adds it to its object in code, and it describes no
// fields, unlike Tab, TabControl, ChatManager and ChatMenuBehaviour.
void RegisterChat(engine::Types& types) {
    types.Add<ChatButton, ChatController, ChatItemJoinClanMessage, ChatItemMessage, ChatItemRequestToJoinClan,
              ChatManager, ChatMenuBehaviour, Tab, TabControl>();
}

} // namespace game
