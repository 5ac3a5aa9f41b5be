/*
 * Adds four sprite components to the given type registry. SpriteGroup is a plain class built
 * directly from an object, not a component, and so has no place in the list.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dCollection.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/ui/sprites/AtlasesManager.h"
#include "game/ui/sprites/SpriteFromRes.h"
#include "game/ui/sprites/SpriteHelper.h"
#include "game/ui/sprites/ui2dMeshColliderCrutch.h"

namespace game {

void RegisterSprites(engine::Types& types) {
    types.Add<AtlasesManager, SpriteFromRes, SpriteHelper, ui2dMeshColliderCrutch>();
}

} // namespace game
