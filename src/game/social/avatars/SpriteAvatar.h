/*
 * Declares a component that loads its user's picture by itself at start, from the described
 * fields, or later on request for another user.
 */
#pragma once
#include "engine/core/Component.h"
#include "game/social/avatars/AvatarRecord.h"

namespace game::SocialNetworks::Avatars {

/// Shows one user's picture on the sprite of its own object.
class SpriteAvatar : public engine::Component {
public:
    void LoadAvatar();
    void LoadAvatar(SocialPlatform usersPlatform, std::string usersUid);
    engine::Ui2dSprite& Sprite();

    SocialPlatform platform = SocialPlatform::Undefined;
    std::string uid;

    void OnStarted() override { LoadAvatar(); }
    void OnDestroyed() override { avatarRec = nullptr; }

    BOOST_DESCRIBE_CLASS(SpriteAvatar, (engine::Component), (platform, uid), (), ())

private:
    void OnAvatar(bool success, const IAvatarRecord& record);

    // Holding the record keeps the atlas slot from going to another user while the sprite shows
    // it.
    IAvatarRecord avatarRec;
};

} // namespace game::SocialNetworks::Avatars
