#pragma once
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/math/Colors.h"
#include "engine/render/Shapes.h"

namespace engine {

/// Lines by which components show their settings to whoever makes a map. A player never sees them.
class Gizmos {
public:
    struct Stroke {
        Vector3 from;
        Vector3 to;
        Color color;
    };

    struct Solid {
        Shape shape;
        Matrix4 matrix; ///< of one that is a metre wide
        Color color;
    };

    // Of all that follows.
    Matrix4 matrix{1};
    Color color = Colors::WHITE;

    void Line(const Vector3& from, const Vector3& to);
    void Path(const std::vector<Vector3>& corners);
    void Box(const Bounds& box);
    void Sphere(const Vector3& center, float radius);
    void WireBox(const Bounds& box);
    void WireSphere(float radius);
    /// Flat, five metres long, along z; `side` is the way of its width.
    void Arrow(const Vector3& side);

    /// Asks the display for all of them in this frame.
    void Draw() const;

    std::vector<Stroke> strokes; ///< in the world
    std::vector<Solid> solids;
};

class HasGizmos {
public:
    virtual ~HasGizmos() = default;
    virtual void DrawGizmos(Gizmos& gizmos, bool isSelected) = 0;
};

} // namespace engine
