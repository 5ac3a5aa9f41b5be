#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Rotations.h"
#include "engine/value/Enum.h"

namespace engine {

class BodyActor;
class Collider;
class WheelCollider;

/// Makes an object, with the colliders on and below it, move by forces and contacts. Plain fields may be written at any
/// time and count from the next step on.
class RigidBody : public Component {
public:
    ENUM_IN_CLASS(Interpolation, int, None, Interpolate, Extrapolate)
    ENUM_IN_CLASS(Detection, int, Discrete, Continuous, ContinuousDynamic)
    enum class Force { Force, Acceleration, Impulse, VelocityChange };

    RigidBody();
    ~RigidBody() override;

    // A class that overrides one of these calls the one here, too.
    void OnEnabled() override;
    void OnDisabled() override;

    float mass = 1; ///< kilograms
    float drag = 0; ///< share of the speed lost in a second
    float angularDrag = 0.05f;
    bool hasGravity = true;
    /// Moves by its transform alone and pushes others: forces and velocities leave it cold.
    bool isKinematic = false;
    bool isRotationFrozen = false;
    /// Stands firm on ground up to `Walking::STEEPEST_SLOPE`, takes steps, and climbs nothing steeper.
    bool isWalker = false;
    bool hasFriction = true;            ///< else it slides, whatever its colliders say
    float maxAngularSpeed = 7;          ///< radians a second
    float maxDepenetrationSpeed = 1e6f; ///< at which it is pushed out of what it overlaps, metres a second
    /// Metres a second. A kinematic one that moves faster jumps, and pushes nobody.
    float maxPushSpeed = FASTEST_PUSH;
    static constexpr float FASTEST_PUSH = 20;
    /// How it is seen in frames between two steps: its transform then runs one step late, or ahead.
    Interpolation interpolation = Interpolation::None;
    Detection detection = Detection::Discrete; ///< all but Discrete stop at thin walls

    /// Metres a second; 0 while kinematic. Writing wakes it.
    Vector3 Velocity() const { return isKinematic ? Vector3(0) : velocity; }
    void SetVelocity(const Vector3& value);
    /// Radians a second.
    Vector3 AngularVelocity() const { return isKinematic ? Vector3(0) : angularVelocity; }
    void SetAngularVelocity(const Vector3& value);
    Vector3 VelocityAt(const Vector3& worldPoint) const;

    /// In own axes, from the object's position. Unless set, the middle of the solid colliders, by their size.
    Vector3 CenterOfMass() const;
    void SetCenterOfMass(const Vector3& value);
    Vector3 WorldCenterOfMass() const;
    /// Works it out from mass and colliders again.
    void ResetInertia();

    // Forces collect until the next step.
    void AddForce(const Vector3& force, Force kind = Force::Force);
    void AddForceAt(const Vector3& force, const Vector3& worldPoint, Force kind = Force::Force);
    void AddLocalForce(const Vector3& force, Force kind = Force::Force);
    void AddTorque(const Vector3& torque, Force kind = Force::Force);
    void AddLocalTorque(const Vector3& torque, Force kind = Force::Force);

    bool IsSleeping() const;
    void Sleep();
    void WakeUp();

private:
    friend class BodyActor;
    friend class PhysicsWorld;

    /// What has been asked for since the last step.
    struct Pending {
        Vector3 force{0};
        Vector3 acceleration{0};
        Vector3 torque{0};
        Vector3 angularAcceleration{0};

        bool operator==(const Pending&) const = default;
    };

    bool CanBePushed(const Vector3& by);

    Vector3 velocity{0};
    Vector3 angularVelocity{0};
    std::optional<Vector3> centerOfMass;
    Pending pending;
    bool hasWarned = false;
    // Kept by the physics world.
    std::vector<Collider*> colliders;
    std::vector<WheelCollider*> wheels;
    std::unique_ptr<BodyActor> actor;
    bool isChanged = false;

    BOOST_DESCRIBE_CLASS(RigidBody, (Component),
                         (mass, drag, angularDrag, hasGravity, isKinematic, isRotationFrozen, isWalker, hasFriction,
                          maxAngularSpeed, maxDepenetrationSpeed, maxPushSpeed, interpolation, detection, centerOfMass),
                         (), ())
};

} // namespace engine
