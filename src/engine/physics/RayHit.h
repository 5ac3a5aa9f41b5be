#pragma once
#include "engine/core/Ref.h"
#include "engine/math/Vectors.h"

namespace engine {

class Collider;
class RigidBody;

struct RayHit {
    Vector3 point{};
    Vector3 normal{}; ///< unit length, towards the origin of the ray
    float distance = 0;
    Ref<Collider> collider;
    Ref<RigidBody> body;
    int triangle = -1; ///< of a mesh collider
};

/// Whether a query finds triggers.
enum class Triggers { Hit, Ignore, Only };

} // namespace engine
