#pragma once
#include <span>

#include "engine/math/Bounds.h"

namespace engine {
class SceneObject;
} // namespace engine

namespace game {

/// An interface object in a row or column, with the room that it keeps free before and after it.
struct LineItem {
    engine::SceneObject* object = nullptr;
    engine::Bounds bounds; ///< in the world
    float before = 0;
    float after = 0;
};

/// Moves the items so that they stand one after another, rightwards (axis 0) or upwards (axis 1). The whole line lies
/// at the lower end (0), in the middle (0.5) or at the upper end (1) of `on`, beyond which it may reach.
void PlaceInLine(std::span<const LineItem> items, int axis, const engine::Bounds& on, float fraction);

} // namespace game
