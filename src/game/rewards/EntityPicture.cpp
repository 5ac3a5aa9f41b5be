/*
 * Takes the picture's name and atlas from the entity and fits the sprite into the given room.
 */
#include "game/rewards/EntityPicture.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/MiscTools.h"
#include "game/ui/sprites/AtlasesManager.h"

namespace game {

using namespace engine;

void ShowEntityPicture(Ui2dSlicedSprite& sprite, const Brimvale::Entity& entity, bool useConsumableSpriteWithFrame,
                       const Vector2& room, bool stretchToMax) {
    const std::string name = entity.GetSprite(useConsumableSpriteWithFrame);
    sprite.Object().SetActive(!name.empty());
    // Without a name the hidden sprite keeps its former picture and size.
    if (name.empty()) return;
    sprite.SetSprite(AtlasesManager::GetAtlasDataByEntity(entity.type), name);
    MiscTools::ResizeSlicedSpriteAccordingToTextureProportions(sprite, room, stretchToMax);
}

} // namespace game
