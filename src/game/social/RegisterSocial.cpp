/*
 * Adds CallbackPool and SocialSettings, which both describe their members, to the given types.
 */
#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "game/social/CallbackPool.h"
#include "game/social/SocialSettings.h"

namespace game {

void RegisterSocial(engine::Types& types) { types.Add<CallbackPool, SocialSettings>(); }

} // namespace game
