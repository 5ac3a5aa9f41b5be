#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSprite.h"

namespace game {

/// All sprites below one object, taken as one.
class SpriteGroup {
public:
    /// Without sprites it logs an error and does nothing.
    explicit SpriteGroup(engine::SceneObject& parent);

    engine::Vector3 SpriteScale() const { return First() ? First()->scale : engine::Vector3(1); }
    void SetSpriteScale(const engine::Vector3& scale);
    // Colour and picture are those of the first sprite; a picture only where it is the only one.
    engine::Color SpriteColor() const { return First() ? First()->color : engine::Colors::WHITE; }
    void SetSpriteColor(const engine::Color& color);
    void SetSprite(std::string_view name);
    std::string CurrentSpriteName() const;

    engine::SceneObject* GO() const { return object.Get(); }

private:
    engine::Ui2dSprite* First() const { return sprites.empty() ? nullptr : sprites.front().Get(); }

    std::vector<engine::Ref<engine::Ui2dSprite>> sprites;
    engine::Ref<engine::SceneObject> object;
};

} // namespace game
