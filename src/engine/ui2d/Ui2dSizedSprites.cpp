/*
 * Splits the area of a sprite into pieces, each pairing a rectangle in units with the fractions of
 * the picture shown in it. `Ui2dSprite::Draw` takes these pieces and applies anchor, scale and
 * transform afterwards, so `Pieces` works from a lower left of zero and before scale. `Stretch`
 * instead works in the parent's axes and has to undo the scale.
 */
#include "engine/ui2d/Ui2dSizedSprites.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"

namespace engine {

void Ui2dSizedSprite::Stretch(const Vector3& lowerLeft, const Vector3& upperRight) {
    const Vector2 growth(upperRight - lowerLeft);
    // A sprite that is turned over has its anchor's opposite side where the layout sees the edge.
    const Vector2 fraction = FractionOf(Anchor());
    const Vector2 anchored(scale.x < 0 ? 1 - fraction.x : fraction.x, scale.y < 0 ? 1 - fraction.y : fraction.y);
    // Growth is in parent units, `dimensions` before scale: 20 more at scale 2 adds 10. The sum
    // may fall below zero; `Size` then gives 0, and growing back by as much restores it.
    dimensions += Vector2(Ratio(growth.x, std::abs(scale.x)), Ratio(growth.y, std::abs(scale.y)));
    Object().SetLocalPosition(Object().LocalPosition() + lowerLeft + Vector3(anchored * growth, 0));
}

namespace {

struct Span {
    float from;
    float to;
    float pictureFrom;
    float pictureTo;
};

/// Border, middle, border along one axis. Borders that don't fit shrink together.
std::array<Span, 3> Slice(float size, float picture, float first, float last) {
    // Size 30 with borders 20 and 40 gives 0.5, so both cuts lie at 10 and `Draw` skips the empty
    // middle. The picture's cuts ignore the shrinking, so a border is squeezed, not cropped.
    const float shrink = first + last > size ? Ratio(size, first + last) : 1;
    const float begin = first * shrink;
    const float end = size - last * shrink;
    const float pictureBegin = Ratio(first, picture);
    const float pictureEnd = 1 - Ratio(last, picture);
    return {{{0, begin, 0, pictureBegin}, {begin, end, pictureBegin, pictureEnd}, {end, size, pictureEnd, 1}}};
}

} // namespace

std::vector<Ui2dSprite::Piece> Ui2dSlicedSprite::Pieces() const {
    const Vector2 picture = UntrimmedSize();
    const Vector2 size = Size();
    if (picture == Vector2{}) return {{{0, 0}, size}};
    std::vector<Piece> pieces;
    for (const Span& y : Slice(size.y, picture.y, borderBottom, borderTop)) {
        for (const Span& x : Slice(size.x, picture.x, borderLeft, borderRight))
            pieces.push_back(
                {{x.from, y.from}, {x.to, y.to}, {x.pictureFrom, y.pictureFrom}, {x.pictureTo, y.pictureTo}});
    }
    return pieces;
}

std::vector<Ui2dSprite::Piece> Ui2dTiledSprite::Pieces() const {
    constexpr float MOST = 10'000; // pieces: a tiny picture on a huge area is stretched instead
    const Vector2 picture = UntrimmedSize();
    const Vector2 size = Size();
    // The first two checks also keep the steps of the loops above zero; without them they would
    // not end.
    if (picture.x <= 0 || picture.y <= 0 || size.x * size.y / (picture.x * picture.y) > MOST) return {{{0, 0}, size}};
    std::vector<Piece> pieces;
    for (float y = 0; y < size.y; y += picture.y) {
        for (float x = 0; x < size.x; x += picture.x) {
            const Vector2 from(x, y);
            const Vector2 to = glm::min(from + picture, size);
            // Width 250 with a picture of 100 ends in a tile from 200 to 250 that shows 0 to 0.5
            // of the picture.
            pieces.push_back({from, to, {0, 0}, (to - from) / picture});
        }
    }
    return pieces;
}

std::pair<Vector2, Vector2> Ui2dClippedSprite::Filled() const {
    const Vector2 one(clipRect.x, clipRect.y);
    const Vector2 other = one + Vector2(clipRect.w, clipRect.h);
    // Sorting makes a negative extent work: x 1 and w -0.25 fill 0.75 to 1.
    return {glm::clamp(glm::min(one, other), 0.0f, 1.0f), glm::clamp(glm::max(one, other), 0.0f, 1.0f)};
}

std::vector<Ui2dSprite::Piece> Ui2dClippedSprite::Pieces() const {
    const auto [from, to] = Filled();
    return {{from * Size(), to * Size(), from, to}};
}

} // namespace engine
