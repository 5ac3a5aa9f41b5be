#pragma once
#include <span>

#include "engine/math/Vectors.h"

namespace engine {

class Collider;
class RigidBody;
class SceneObject;

struct ContactPoint {
    Vector3 point{};
    Vector3 normal{}; ///< towards the object that is told
};

/// What an object is told about another one that it touches. Lives only as long as the notice.
struct Contact {
    Collider& other;
    RigidBody* body;     ///< of the other collider, or null
    SceneObject& object; ///< that of the other's body, else that of the collider itself
    std::span<const ContactPoint> points;
    Vector3 relativeVelocity; ///< of the other one, as both came into the step
};

} // namespace engine
