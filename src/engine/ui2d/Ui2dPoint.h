#pragma once
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace engine {

/// One of nine points of a rectangle: of a sprite or text, the one that lies at its object's place; of the screen, the
/// one at which an anchor holds its children.
ENUM(Ui2dPoint, int, LowerLeft, LowerCenter, LowerRight, MiddleLeft, MiddleCenter, MiddleRight, UpperLeft, UpperCenter,
     UpperRight)

/// 0 to 1 across the rectangle, from its lower left.
inline Vector2 FractionOf(Ui2dPoint point) {
    const int number = static_cast<int>(point);
    return Vector2(number % 3, number / 3) * 0.5f; // NOLINT: whole rows
}

} // namespace engine
