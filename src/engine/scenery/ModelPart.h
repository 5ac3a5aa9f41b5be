#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/math/Colors.h"
#include "engine/math/Matrices.h"

namespace engine {

class Model;

/// One shape of a model, or a row of equal ones.
struct ModelPart {
    // Exactly one of these five.
    std::optional<Vector3> box;  ///< its size, about its middle
    std::vector<Vector2> side;   ///< a convex outline in z and y, drawn out along x to `width`
    std::vector<Vector2> round;  ///< radius and height of rings about y, with `sides` corners each
    std::optional<Vector3> rock; ///< the size of a lump that stands on its place; `seed` picks its form
    Asset<Model> model;          ///< another one, in its own paints

    float width = 1;
    float bevel = 0.08f; ///< metres cut from the edges of a box or side
    int sides = 10;
    int seed = 0;
    Vector2 taper{1}; ///< width and depth of the top by those of the foot
    Vector2 lean{0};  ///< how far the top is moved in x and z

    Vector3 at{0};
    Vector3 rotation{0};
    Vector3 scale{1};
    int repeat = 1;
    Vector3 step{0};     ///< from each repeat to the next
    Vector3 turn{0};     ///< the same in degrees about the model's origin
    bool mirror = false; ///< everything once more, at the other side of x = 0

    std::string paint;
    std::optional<Color> color; ///< in place of the paint's

    /// Corners in order; all rings of a shape have equally many.
    using Ring = std::vector<Vector3>;
    /// The shape before it is placed, as a stack of rings.
    std::vector<Ring> Rings() const;
    /// Whether the face that rises from this corner of this ring is a cut edge.
    bool IsBevel(std::size_t ring, std::size_t corner) const;
    /// One for each repeat and side.
    std::vector<Matrix4> Places() const;
    /// Without bevels, rings and sides that change its shape by less than this many metres.
    ModelPart Coarsened(float grain) const;
    /// Why it makes no shape; empty when it does.
    std::string Fault() const;

    BOOST_DESCRIBE_CLASS(ModelPart, (),
                         (box, side, round, rock, model, width, bevel, sides, seed, taper, lean, at, rotation, scale,
                          repeat, step, turn, mirror, paint, color),
                         (), ())

private:
    float CutWidth() const;
};

} // namespace engine
