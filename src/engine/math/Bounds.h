#pragma once
#include <boost/describe/class.hpp>

#include "engine/math/Matrices.h"

namespace engine {

/// A box along the axes.
struct Bounds {
    Vector3 center{};
    Vector3 extents{}; ///< half of the size

    static Bounds Between(const Vector3& min, const Vector3& max);

    Vector3 Min() const { return center - extents; }
    Vector3 Max() const { return center + extents; }
    Vector3 Size() const { return extents * 2.0f; }

    /// Grows to hold the point or box too. A list of points starts from `Bounds{firstPoint}`.
    void Encapsulate(const Vector3& point);
    void Encapsulate(const Bounds& other);

    // Faces count as inside.
    bool Contains(const Vector3& point) const;
    bool Intersects(const Bounds& other) const;

    Vector3 ClosestPoint(const Vector3& point) const; ///< the point itself when it is inside
    float SqrDistance(const Vector3& point) const;

    /// The smallest box around this one after it was moved, turned and scaled.
    Bounds Transformed(const Matrix4& matrix) const;

    BOOST_DESCRIBE_CLASS(Bounds, (), (extents, center), (), ())
};

} // namespace engine
