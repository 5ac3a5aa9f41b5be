/*
 * Looks up named sprites on a shared texture and converts their points to texture coordinates. The
 * texture can be dropped and loaded again by its file name, which also marks the collection as
 * unloaded in between.
 */
#include "engine/ui2d/Ui2dCollection.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/math/Numbers.h"

namespace engine {

Asset<Ui2dCollection> Ui2dCollection::Make(Asset<Texture> texture, std::vector<Sprite> sprites) {
    auto made = std::make_shared<Ui2dCollection>();
    made->texture = std::move(texture);
    made->sprites = std::move(sprites);
    return made;
}

void Ui2dCollection::UnloadTextures() {
    // A second call ends here, so the remembered file name isn't overwritten.
    if (!texture) return;
    auto& content = App::Current().Use<Content>();
    unloadedFile = content.FileOf(texture.Get());
    if (unloadedFile.empty()) return;
    // The collection gives up its own hold before unused content is released.
    texture = nullptr;
    content.ReleaseUnused();
}

void Ui2dCollection::ReloadTextures() {
    if (IsUnloaded()) texture = Content::Load<Texture>(std::exchange(unloadedFile, ""));
}

int Ui2dCollection::Find(std::string_view spriteName) const {
    // The table is built at the first search and again when the list has another address or count.
    // Its keys are views into the sprites' names.
    if (placesOf != sprites.data() || placesCount != sprites.size()) {
        places.clear();
        // `emplace` keeps the first of several sprites with the same name.
        for (const Sprite& sprite : sprites) places.emplace(sprite.name, static_cast<int>(&sprite - sprites.data()));
        placesOf = sprites.data();
        placesCount = sprites.size();
    }
    const auto found = places.find(spriteName);
    return found == places.end() ? -1 : found->second;
}

const Ui2dCollection::Sprite* Ui2dCollection::Get(std::string_view spriteName) const {
    const int place = Find(spriteName);
    return place < 0 ? nullptr : &sprites[static_cast<std::size_t>(place)];
}

std::vector<std::string> Ui2dCollection::Names() const {
    std::vector<std::string> names;
    for (const Sprite& sprite : sprites) names.push_back(sprite.name);
    return names;
}

Vector2 Ui2dCollection::ToTexture(const Sprite& sprite, const Vector2& point) const {
    Vector2 size = textureSize;
    if (size == Vector2{} && texture) size = {texture->Width(), texture->Height()};
    const float x = sprite.corner.x + point.x * sprite.size.x;
    // Sprites count y downwards, points and results upwards. With a texture of 100 by 100, corner
    // (10, 20) and size (40, 20), the point (0, 1) gives (0.1, 0.8).
    const float y = sprite.corner.y + (1 - point.y) * sprite.size.y;
    return {Ratio(x, size.x), 1 - Ratio(y, size.y)};
}

} // namespace engine
