/*
 * Builds a Bullet capsule along x, y or z from the scaled sizes.
 */
#include "engine/physics/CapsuleCollider.h"

#include <btBulletCollisionCommon.h>

namespace engine {

Collider::Shape CapsuleCollider::MakeShape(const Vector3& scale, bool) const {
    const int along = std::clamp(axis, 0, 2);
    const Vector3 size = glm::abs(scale);
    // The larger scale of the two other axes counts, so the capsule stays round.
    const float thickness = std::abs(radius) * std::max(size[(along + 1) % 3], size[(along + 2) % 3]);
    // Height 2 and radius 0.5 leave 1; height 0.8 leaves 0, a ball.
    const float middle = std::max(std::abs(height) * size[along] - 2 * thickness, 0.0f); // between the two balls
    if (along == 0) return {std::make_shared<btCapsuleShapeX>(thickness, middle)};
    if (along == 2) return {std::make_shared<btCapsuleShapeZ>(thickness, middle)};
    return {std::make_shared<btCapsuleShape>(thickness, middle)};
}

} // namespace engine
