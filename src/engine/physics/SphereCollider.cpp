/*
 * Builds a Bullet sphere from the radius and the largest scale, signs ignored: 0.5 under (1, -3,
 * 2) gives 1.5.
 */
#include "engine/physics/SphereCollider.h"

#include <btBulletCollisionCommon.h>

namespace engine {

Collider::Shape SphereCollider::MakeShape(const Vector3& scale, bool) const {
    const Vector3 size = glm::abs(scale);
    return {std::make_shared<btSphereShape>(std::abs(radius) * std::max({size.x, size.y, size.z}))};
}

} // namespace engine
