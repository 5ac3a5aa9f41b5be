#pragma once
#include <optional>

#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCollection.h"

namespace engine {

/// A flat picture from a collection. Its fields may be written at any time; its bounds are right at once.
class Ui2dSprite : public Renderer {
public:
    PartOf<Ui2dCollection> sprite;
    Color color = Colors::WHITE;
    Vector3 scale{1};                ///< of its own, apart from that of its object; a negative one turns it over
    std::optional<Ui2dPoint> anchor; ///< none: that of the picture

    /// An unknown name or number changes nothing but the log.
    void SetSprite(std::string_view name);
    void SetSprite(int number);
    void SetSprite(const Asset<Ui2dCollection>& collection, std::string_view name);
    const std::string& SpriteName() const { return sprite.part; }
    int SpriteNumber() const; ///< -1: none

    Ui2dPoint Anchor() const;
    /// Of the whole picture, in units, whatever the sprite makes of it.
    Vector2 UntrimmedSize() const;
    /// In units, before scale.
    virtual Vector2 Size() const { return UntrimmedSize(); }

    Bounds LocalBounds() override;
    void Draw(DrawList& list) override;

    BOOST_DESCRIBE_CLASS(Ui2dSprite, (Renderer), (sprite, color, scale, anchor), (), ())

protected:
    /// A part of the sprite's area, in units from its lower left, and the part of the picture that it shows.
    struct Piece {
        Vector2 from;
        Vector2 to;
        Vector2 pictureFrom{0, 0};
        Vector2 pictureTo{1, 1};
    };
    virtual std::vector<Piece> Pieces() const;
    /// The part of the picture's area that is filled, as fractions from its lower left.
    virtual std::pair<Vector2, Vector2> Filled() const { return {Vector2(0), Vector2(1)}; }
    const Ui2dCollection::Sprite* Picture() const { return sprite.asset ? sprite.asset->Get(sprite.part) : nullptr; }

private:
    std::string refused; ///< the unknown name that was logged last
};

} // namespace engine
