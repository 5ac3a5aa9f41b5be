/*
 * Turns the scaled full size into Bullet's half extents: size 2 and scale -3 give 3.
 */
#include "engine/physics/BoxCollider.h"

#include <btBulletCollisionCommon.h>

#include "engine/physics/world/BulletMath.h"

namespace engine {

Collider::Shape BoxCollider::MakeShape(const Vector3& scale, bool) const {
    return {std::make_shared<btBoxShape>(ToBullet(glm::abs(size * scale) * 0.5f))};
}

} // namespace engine
