#pragma once
#include <memory>
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Handler.h"
#include "game/social/ISocialService.h"

namespace engine {
class Ui2dCollection;
class Ui2dSprite;
} // namespace engine

namespace game::SocialNetworks::Avatars {

/// Where a user's picture lies in the atlas. Its slot is not given to another user while anybody holds this.
struct AvatarRecord {
    engine::Asset<engine::Ui2dCollection> Collection;
    int Index = 0; ///< the sprite's number in the collection
    std::string Uid;
    SocialPlatform Platform = SocialPlatform::Undefined;

    void ShowOn(engine::Ui2dSprite& sprite) const;
};

using IAvatarRecord = std::shared_ptr<const AvatarRecord>;
using AvatarCallback = engine::Callback<bool /*success*/, const IAvatarRecord&>;

} // namespace game::SocialNetworks::Avatars
