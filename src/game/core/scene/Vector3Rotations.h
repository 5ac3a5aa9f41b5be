#pragma once
#include "engine/math/Vectors.h"

namespace game::Vector3Rotations {

/// Turns the ground part of a direction to a random side, by a random share of a right angle between the two bounds. A
/// direction along one ground axis stays as it is.
engine::Vector3 LasyPotatrOnSharpAngleInXzPlane(const engine::Vector3& origin, float minRotationInPartOfRightAngle,
                                                float maxRotationInPartOfRightAngle);

} // namespace game::Vector3Rotations
