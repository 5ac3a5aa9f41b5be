#pragma once
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/PerApp.h"
#include "engine/render/Texture.h"
#include "engine/ui2d/Ui2dPoint.h"

namespace engine {

/// Pictures with names on one texture. Places and sizes are interface units.
class Ui2dCollection {
public:
    struct Sprite {
        std::string name;
        Vector2 corner{}; ///< upper left, from the upper left of the texture
        Vector2 size{};
        Ui2dPoint anchor = Ui2dPoint::MiddleCenter;

        BOOST_DESCRIBE_CLASS(Sprite, (), (name, corner, size, anchor), (), ())
    };

    /// Of the pictures that are loaded by path: "1x", or "2x" with twice the pixels.
    static inline PerApp<std::string> textureVariant{"1x"};

    std::string name;
    Asset<Texture> texture;
    Vector2 textureSize{}; ///< zero: one unit for each of its pixels
    std::vector<Sprite> sprites;

    /// One made at run time; it ends with its last user.
    static Asset<Ui2dCollection> Make(Asset<Texture> texture, std::vector<Sprite> sprites);

    /// Frees the texture's memory. One made at run time stays, since it couldn't come back.
    void UnloadTextures();
    void ReloadTextures();
    bool IsUnloaded() const { return !unloadedFile.empty(); }

    int Find(std::string_view spriteName) const; ///< -1 when there is none
    const Sprite* Get(std::string_view spriteName) const;
    std::vector<std::string> Names() const;

    /// Where in the texture a point of the sprite lies, both as fractions from the lower left.
    Vector2 ToTexture(const Sprite& sprite, const Vector2& point) const;

    BOOST_DESCRIBE_CLASS(Ui2dCollection, (), (texture, textureSize, sprites), (), ())

private:
    std::string unloadedFile;
    mutable std::unordered_map<std::string_view, int> places;
    mutable const Sprite* placesOf = nullptr; ///< the list for which `places` was made
    mutable std::size_t placesCount = 0;
};

} // namespace engine
