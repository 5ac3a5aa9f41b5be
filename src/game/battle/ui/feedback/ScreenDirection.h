#pragma once
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/math/Angles.h"
#include "engine/math/Vectors.h"

namespace game {

/// Where a point of the world lies for an object: ahead is up on the screen, right is right, height does not count.
inline engine::Vector3 ScreenDirection(const engine::SceneObject& frame, const engine::Vector3& point) {
    const engine::Vector3 seen = frame.PointToLocal(point);
    return {seen.x, seen.z, 0};
}

/// Turns an interface object within the screen, also by a half turn, which `SetUp` might take out of it.
inline void PointUpAlong(engine::SceneObject& object, const engine::Vector3& direction) {
    object.SetAngles({0, 0, std::atan2(-direction.x, direction.y) * engine::DEGREES_PER_RADIAN});
}

} // namespace game
