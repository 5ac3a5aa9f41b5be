/*
 * Turns the wheel's stored state into a pose, a contact and a speed in revolutions without
 * changing it; only the substep settings are written here.
 */
#include "engine/physics/WheelCollider.h"

#include <numbers>

#include "engine/core/SceneObject.h"
#include "engine/math/Scalars.h"

namespace engine {

// With the default values a slip of 0.6 lies halfway from 0.4 to 0.8, which gives 0.75.
float WheelCollider::Grip::At(float slip) const {
    const float beyond = InverseLerp(extremumSlip, asymptoteSlip, std::abs(slip));
    return stiffness * Lerp(extremumValue, asymptoteValue, beyond);
}

void WheelCollider::SetSubsteps(float speed, int below, int above) {
    substepSpeed = speed;
    substepsBelow = std::clamp(below, 1, 15);
    substepsAbove = std::clamp(above, 1, 15);
}

WheelCollider::Pose WheelCollider::WorldPose() const {
    const Quaternion rotation = Object().Rotation();
    // Read from the right: the wheel rolls about its axle, then steers, then follows the object.
    return {Object().PointToWorld(center) - rotation * UP * extension,
            rotation * AngleAxis(steerAngle, UP) * AngleAxis(turnAngle, RIGHT)};
}

std::optional<WheelCollider::GroundContact> WheelCollider::GroundHit() const {
    return isGrounded ? std::optional(ground) : std::nullopt;
}

float WheelCollider::Rpm() const { return turnSpeed * 60 / (2 * std::numbers::pi_v<float>); }

} // namespace engine
