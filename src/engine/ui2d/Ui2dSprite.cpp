/*
 * Draws a picture from a collection as quads. `Draw` asks the virtual `Pieces` for rectangles,
 * places their corners around the anchor and lets the scroll areas cut the result. `LocalBounds`
 * never looks at the pieces but relies on `Filled`, so a subclass that covers only part of its
 * area must override both alike.
 */
#include "engine/ui2d/Ui2dSprite.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dScrollArea.h"

namespace engine {

void Ui2dSprite::SetSprite(std::string_view name) { SetSprite(sprite.asset, name); }

void Ui2dSprite::SetSprite(int number) {
    const auto place = static_cast<std::size_t>(number);
    if (sprite.asset && number >= 0 && place < sprite.asset->sprites.size()) {
        sprite.part = sprite.asset->sprites[place].name;
    } else {
        // A number outside the list is tried as a name: 7 in a collection of five looks for a
        // sprite called "7".
        SetSprite(std::to_string(number));
    }
}

void Ui2dSprite::SetSprite(const Asset<Ui2dCollection>& collection, std::string_view name) {
    if (collection && collection->Find(name) >= 0) {
        sprite = {collection, std::string(name)};
    } else if (refused != name) {
        // Keeps a caller that repeats the same unknown name in every frame from flooding the log.
        refused = name;
        Log::Warning("'{}': there is no sprite '{}' in '{}'", Object().name, name, collection ? collection->name : "");
    }
}

int Ui2dSprite::SpriteNumber() const { return sprite.asset ? sprite.asset->Find(sprite.part) : -1; }

Ui2dPoint Ui2dSprite::Anchor() const {
    if (anchor) return *anchor;
    const Ui2dCollection::Sprite* picture = Picture();
    return picture ? picture->anchor : Ui2dPoint::MiddleCenter;
}

Vector2 Ui2dSprite::UntrimmedSize() const {
    const Ui2dCollection::Sprite* picture = Picture();
    return picture ? picture->size : Vector2{};
}

Bounds Ui2dSprite::LocalBounds() {
    const Vector2 size = Size() * Vector2(scale);
    const auto [from, to] = Filled();
    // The centre keeps the sign of the scale, the extents drop it. Width 100, anchored in the
    // middle and filled from 0 to 0.5, gives centre -25 and half width 25.
    return {Vector3(((from + to) * 0.5f - FractionOf(Anchor())) * size, 0),
            Vector3(glm::abs((to - from) * size) * 0.5f, 0)};
}

std::vector<Ui2dSprite::Piece> Ui2dSprite::Pieces() const { return {{{0, 0}, Size()}}; }

void Ui2dSprite::Draw(DrawList& list) {
    const std::size_t first = list.quads.size();
    const Ui2dCollection::Sprite* picture = Picture();
    if (picture && sprite.asset->IsUnloaded()) return;
    const Matrix4& toWorld = Object().ToWorld();
    const Vector2 origin = FractionOf(Anchor()) * Size();
    for (const Piece& piece : Pieces()) {
        // Borders that use up the whole size leave an empty middle, which needs no quad.
        if (piece.from.x >= piece.to.x || piece.from.y >= piece.to.y) continue;
        Quad& quad = list.quads.emplace_back();
        quad.color = color;
        if (picture) quad.texture = sprite.asset->texture;
        constexpr Vector2 CORNERS[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        for (std::size_t i = 0; i < 4; ++i) {
            // The anchor is subtracted before scaling, so a negative scale mirrors the sprite
            // about its anchor.
            const Vector2 place = (glm::mix(piece.from, piece.to, CORNERS[i]) - origin) * Vector2(scale);
            quad.corners[i] = TransformPoint(toWorld, Vector3(place, 0));
            if (picture)
                quad.uvs[i] =
                    sprite.asset->ToTexture(*picture, glm::mix(piece.pictureFrom, piece.pictureTo, CORNERS[i]));
        }
    }
    // Only the quads from `first` on belong to this sprite; those before it came from others.
    Ui2dScrollArea::Clip(Object(), list.quads, first);
}

} // namespace engine
