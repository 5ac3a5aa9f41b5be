/*
 * Asks the Registry for the picture of the user given by platform and uid and puts it on a sprite,
 * which is added when the object has none.
 */
#include "game/social/avatars/SpriteAvatar.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/social/avatars/Registry.h"

namespace game::SocialNetworks::Avatars {

using namespace engine;

void SpriteAvatar::LoadAvatar() {
    if (platform == SocialPlatform::Undefined || uid.empty()) return;
    Registry::Instance().GetAvatar(platform, uid, On<&SpriteAvatar::OnAvatar>(this));
}

void SpriteAvatar::LoadAvatar(SocialPlatform usersPlatform, std::string usersUid) {
    platform = usersPlatform;
    uid = std::move(usersUid);
    LoadAvatar();
}

Ui2dSprite& SpriteAvatar::Sprite() {
    if (auto* sprite = Object().Get<Ui2dSprite>()) return *sprite;
    Log::Info("SpriteAvatar - Missing sprite object. Creating.");
    return Object().Add<Ui2dSprite>();
}

void SpriteAvatar::OnAvatar(bool success, const IAvatarRecord& record) {
    // An answer for an earlier user may come after LoadAvatar was given another one, and is
    // dropped. Testing success first keeps a null record from being read.
    if (!success || record->Platform != platform || record->Uid != uid) return;
    avatarRec = record;
    record->ShowOn(Sprite());
}

} // namespace game::SocialNetworks::Avatars
