/*
 * Wraps a whole texture in a sprite collection with one entry, named after the texture, and gives
 * it to the sprite on the same object, at creation and on request.
 */
#include "engine/ui2d/Ui2dTextureSprite.h"

#include "engine/core/SceneObject.h"

namespace engine {

void Ui2dTextureSprite::Build() {
    auto* sprite = Object().Get<Ui2dSprite>();
    if (!sprite || !texture) return;
    // A texture of 200 by 100 pixels at 2 pixels per unit becomes 100 by 50.
    const Vector2 size = Vector2(texture->Width(), texture->Height()) / pixelsPerUnit;
    const Asset<Ui2dCollection> own = Ui2dCollection::Make(texture, {{texture->name, {}, size}});
    own->textureSize = size;
    sprite->SetSprite(own, texture->name);
}

void Ui2dTextureSprite::SetTexture(Asset<Texture> newTexture, bool isBuilt) {
    texture = std::move(newTexture);
    if (isBuilt) Build();
}

void Ui2dTextureSprite::OnCreated() { Build(); }

} // namespace engine
