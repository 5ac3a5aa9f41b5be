/*
 * Makes the avatar components known to the engine's type table in one call, including Registry,
 * which is also created from code at first use.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/community/StateMarks.h"
#include "game/social/avatars/Avatar.h"
#include "game/social/avatars/Registry.h"
#include "game/social/avatars/SpriteAvatar.h"

namespace game {

void RegisterAvatars(engine::Types& types) {
    types.Add<Avatar, SocialNetworks::Avatars::Registry, SocialNetworks::Avatars::SpriteAvatar>();
}

} // namespace game
