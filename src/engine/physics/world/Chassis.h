#pragma once
#include <vector>

#include "engine/math/Vectors.h"

namespace engine {

class PhysicsWorld;
class RigidBody;
class WheelCollider;

/// A body as its wheels see it during one step: springs carry it, the grip of the tyres drives and holds it.
/// The step is worked out in parts, each wheel seeing the same motion, so that no wheel comes first.
class Chassis {
public:
    Vector3 center{0}; ///< of mass
    float mass = 1;
    glm::mat3 inverseInertia{0}; ///< in world axes
    Vector3 velocity{0};
    Vector3 angularVelocity{0};
    Vector3 acceleration{0}; ///< by everything but the wheels, gravity included
    Vector3 angularAcceleration{0};
    float weight = 0; ///< newtons

    /// Impulses of all wheels over a step of this length.
    struct Push {
        Vector3 impulse{0};
        Vector3 turn{0};
    };
    Push Roll(PhysicsWorld& world, const RigidBody& body, const std::vector<WheelCollider*>& wheels, float seconds);

private:
    struct Rolling {
        WheelCollider* wheel;
        Vector3 arm{0}; ///< from the centre of mass to the ground
        Vector3 normal{0};
        Vector3 forward{0};
        Vector3 side{0};
        Vector3 groundVelocity{0};
        float compression = 0;
        float forwardMass = 0; ///< that the body opposes to a push along this direction, as this wheel's share
        float sideMass = 0;
        Vector3 impulse{0};
    };

    bool Touch(PhysicsWorld& world, const RigidBody& body, WheelCollider& wheel, Rolling& rolling) const;
    float MassAlong(const Vector3& arm, const Vector3& direction) const;
    Vector3 PushOf(Rolling& rolling, float load, float seconds) const;
    float Load(Rolling& rolling, float share, float seconds) const;
};

} // namespace engine
