#pragma once

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/data/catalogue/Entity.h"

namespace game {

/// Shows the entity's picture from the atlas of its type, as large as fits into `room`; hidden when it has none.
void ShowEntityPicture(engine::Ui2dSlicedSprite& sprite, const Brimvale::Entity& entity,
                       bool useConsumableSpriteWithFrame, const engine::Vector2& room, bool stretchToMax = false);

} // namespace game
