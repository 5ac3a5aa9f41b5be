/*
 * Adds the component types of VK to the engine's type registry: the invitation page with its list
 * and rows, the invite button and the settings.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/social/avatars/Avatar.h"
#include "game/social/vk/FriendInviteList.h"
#include "game/social/vk/VkSettings.h"

namespace game {

void RegisterVk(engine::Types& types) {
    types.Add<FriendInviteListController, FriendInviteSocialButton, FriendToInvite, FriendToInviteList, VkSettings>();
}

} // namespace game
