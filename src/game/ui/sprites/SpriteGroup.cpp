/*
 * Gathers the sprites below an object once, at construction, so sprites added later do not belong
 * to the group. Scale goes to the whole list and colour to its first entry.
 */
#include "game/ui/sprites/SpriteGroup.h"

#include "engine/core/Log.h"
#include "game/core/HelpTools.h"

namespace game {

using namespace engine;

SpriteGroup::SpriteGroup(SceneObject& parent) {
    for (Ui2dSprite* sprite : parent.GetAllBelow<Ui2dSprite>()) sprites.emplace_back(sprite);
    if (sprites.empty()) {
        Log::Error("There are no sprites for SpriteGroup '{}'", parent.name);
    } else {
        // Set only when sprites were found, so GO() gives null for an empty group.
        object = &parent;
    }
}

void SpriteGroup::SetSpriteScale(const Vector3& scale) { HelpTools::SetScaleToAllSpritesInCollection(sprites, scale); }

void SpriteGroup::SetSpriteColor(const Color& color) {
    if (First()) First()->color = color;
}

void SpriteGroup::SetSprite(std::string_view name) {
    // With two or more sprites the call does nothing, and CurrentSpriteName likewise returns an
    // empty string.
    if (sprites.size() == 1 && First()) First()->SetSprite(name);
}

std::string SpriteGroup::CurrentSpriteName() const {
    return sprites.size() == 1 && First() ? First()->SpriteName() : std::string();
}

} // namespace game
