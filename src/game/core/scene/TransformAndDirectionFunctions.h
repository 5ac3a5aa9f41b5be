#pragma once
#include "engine/core/Transform.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace game {

/// An object's axis that content chooses by name.
struct TransformAndDirectionFunctions {
    ENUM_IN_CLASS(Direct, int, None = 0, up = 1, down = 2, right = 3, left = 4, forward = 5, back = 6)

    /// In the world; zero, with an error line, for `None`.
    static engine::Vector3 GetCustomDirectForTransform(const engine::Transform& transform, Direct direct);
};

} // namespace game
