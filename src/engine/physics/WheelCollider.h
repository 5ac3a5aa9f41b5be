#pragma once
#include "engine/math/Rotations.h"
#include "engine/physics/Collider.h"

namespace engine {

/// A sprung wheel below a body. It feels the ground by one ray; casts do not find it. The object's position is the
/// wheel's centre with the suspension fully compressed, its y axis points up along the suspension.
class WheelCollider : public Collider {
public:
    struct Suspension {
        float spring = 35000; ///< newtons a metre
        float damper = 4500;  ///< newtons for a metre a second
        float target = 0.5f;  ///< where it rests under its load: 0 compressed, 1 fully extended

        BOOST_DESCRIBE_CLASS(Suspension, (), (spring, damper, target), (), ())
    };
    /// How much grip, in parts of the load, at how much slip. Up to the extremum the wheel holds.
    struct Grip {
        float extremumSlip = 0.4f;
        float extremumValue = 1;
        float asymptoteSlip = 0.8f;
        float asymptoteValue = 0.5f;
        float stiffness = 1; ///< factor on both values

        float At(float slip) const;

        BOOST_DESCRIBE_CLASS(Grip, (), (extremumSlip, extremumValue, asymptoteSlip, asymptoteValue, stiffness), (), ())
    };
    struct GroundContact {
        Vector3 point{};
        Vector3 normal{};
        float forwardSlip = 0;
        float sidewaysSlip = 0;
        Ref<Collider> collider;
    };
    struct Pose {
        Vector3 position{};
        Quaternion rotation{};
    };

    float radius = 0.5f;
    float wheelMass = 20;
    float suspensionDistance = 0.3f;
    Suspension suspension;
    Grip forwardGrip;
    Grip sidewaysGrip{0.2f, 1, 0.5f, 0.75f, 1};

    float motorTorque = 0; ///< newton metres; negative drives backwards
    float brakeTorque = 0;
    float steerAngle = 0; ///< degrees, positive to the right

    /// Below the speed (metres a second) a step is worked out in more parts than above it; 1 to 15.
    void SetSubsteps(float speed, int below, int above);

    /// Where the visible wheel belongs.
    Pose WorldPose() const;
    std::optional<GroundContact> GroundHit() const;
    bool IsGrounded() const { return isGrounded; }
    float Rpm() const;

protected:
    Shape MakeShape(const Vector3&, bool) const override { return {}; }

private:
    friend class Chassis;

    float substepSpeed = 5;
    int substepsBelow = 15;
    int substepsAbove = 4;

    GroundContact ground;
    float extension = 0; ///< metres below the object's position
    float turnSpeed = 0; ///< radians a second
    float turnAngle = 0; ///< degrees
    bool isGrounded = false;

    BOOST_DESCRIBE_CLASS(WheelCollider, (Component),
                         (radius, wheelMass, suspensionDistance, suspension, forwardGrip, sidewaysGrip, center), (), ())
};

} // namespace engine
