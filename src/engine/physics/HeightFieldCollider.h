#pragma once
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

/// Ground given by its height at each point of a grid. The object's position is the corner with the smallest x and z.
/// It stands still: on a body it takes no part.
class HeightFieldCollider : public Collider {
public:
    /// `heights` row by row, each of `columns` points along x, the rows along z.
    void SetHeights(std::vector<float> values, int columns);
    /// Between two points of the grid, in metres.
    float Spacing() const { return spacing; }
    void SetSpacing(float value) { Set(spacing, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    std::vector<float> heights;
    int columns = 0;
    float spacing = 1;
    mutable bool hasWarned = false;

    BOOST_DESCRIBE_CLASS(HeightFieldCollider, (Component),
                         (heights, columns, spacing, center, isTrigger, friction, bounce), (), ())
};

} // namespace engine
