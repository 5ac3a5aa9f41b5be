#pragma once
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dStretchable.h"

namespace engine {

/// A sprite whose size is set. Without a picture it is a plain coloured rectangle.
class Ui2dSizedSprite : public Ui2dSprite, public Ui2dStretchable {
public:
    Vector2 dimensions{}; ///< in units, before scale

    Vector2 Size() const override { return glm::max(dimensions, Vector2{}); }
    void Stretch(const Vector3& lowerLeft, const Vector3& upperRight) override;

    BOOST_DESCRIBE_CLASS(Ui2dSizedSprite, (Ui2dSprite), (dimensions), (), ())
};

/// A frame or button: the borders keep their width, what lies between them is stretched.
class Ui2dSlicedSprite : public Ui2dSizedSprite {
public:
    // In units of the picture.
    float borderLeft = 0;
    float borderRight = 0;
    float borderTop = 0;
    float borderBottom = 0;

    BOOST_DESCRIBE_CLASS(Ui2dSlicedSprite, (Ui2dSizedSprite), (borderLeft, borderRight, borderTop, borderBottom), (),
                         ())

protected:
    std::vector<Piece> Pieces() const override;
};

/// The picture side by side, from the lower left; the last ones are cut off.
class Ui2dTiledSprite : public Ui2dSizedSprite {
public:
    BOOST_DESCRIBE_CLASS(Ui2dTiledSprite, (Ui2dSizedSprite), (), (), ())

protected:
    std::vector<Piece> Pieces() const override;
};

/// Shows a part of the picture, at the place where it would be in the whole one.
class Ui2dClippedSprite : public Ui2dSprite {
public:
    struct Rect {
        float x = 0;
        float y = 0;
        float w = 1; ///< a negative one reaches to the left of x
        float h = 1; ///< a negative one reaches below y

        BOOST_DESCRIBE_CLASS(Rect, (), (x, y, w, h), (), ())
    };

    Rect clipRect; ///< fractions of the picture, from its lower left

    BOOST_DESCRIBE_CLASS(Ui2dClippedSprite, (Ui2dSprite), (clipRect), (), ())

protected:
    std::pair<Vector2, Vector2> Filled() const override;
    std::vector<Piece> Pieces() const override;
};

} // namespace engine
