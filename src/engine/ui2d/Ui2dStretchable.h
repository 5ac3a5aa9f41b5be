#pragma once
#include "engine/math/Vectors.h"

namespace engine {

/// What a layout can stretch with itself.
class Ui2dStretchable {
public:
    virtual ~Ui2dStretchable() = default;
    /// Moves its lower left and upper right corner, in the axes of the parent.
    virtual void Stretch(const Vector3& lowerLeft, const Vector3& upperRight) = 0;
};

} // namespace engine
