/*
 * Works out what a body's wheels push on it during one step. Roll looks for the ground under each
 * running wheel once, then goes through the step in equal parts: Load finds how hard the ground
 * carries a wheel, and PushOf turns that into an impulse within the tyre's grip. The sums change
 * velocity and angularVelocity, which the next part reads, so the public fields must be filled
 * before Roll and are used up by it. The result is the total impulse and turn for the caller,
 * while bodies under the wheels receive the opposite at the end.
 */
#include "engine/physics/world/Chassis.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Scalars.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelCollider.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

namespace {

/// Turns the wheel for a part of the step and returns the push of its tyre on the body, at most `limit`.
float Drive(float& turnSpeed, const WheelCollider& wheel, float speed, float bodyMass, float limit, float seconds) {
    const float radius = std::max(wheel.radius, 0.01f);
    const float inertia = 0.5f * std::max(wheel.wheelMass, 0.1f) * radius * radius;
    const float brake = std::abs(wheel.brakeTorque) * seconds;
    float spin = inertia * turnSpeed + wheel.motorTorque * seconds;

    // The impulse that would stop the body over the ground, as far as grip allows. At 2 m/s with a
    // bodyMass of 250 and a limit of 300 it is -300, not -500.
    const float holding = std::clamp(-speed * bodyMass, -limit, limit);
    const float unheld = spin - holding * radius;
    // The brake can take up all that the motor, the old spin and the ground leave on the wheel, so
    // it locks and the tyre holds the body by itself. Without this case a braked wheel would never
    // stand quite still.
    if (brake > 0 && std::abs(unheld) <= brake) {
        turnSpeed = 0;
        return holding;
    }
    spin -= std::clamp(unheld, -brake, brake);
    const float slip = spin / inertia * radius - speed;
    // A push changes the body's speed by push / bodyMass and the tyre's by push * radius² /
    // inertia, so this one makes both meet. With radius 0.5, inertia 2.5, bodyMass 10 and slip 2
    // it is 2 / (0.1 + 0.1) = 10: the body gains 1 m/s and the tyre loses 1.
    const float push = std::clamp(slip / (1 / bodyMass + radius * radius / inertia), -limit, limit);
    turnSpeed = (spin - push * radius) / inertia;
    return push;
}

} // namespace

// The mass felt by a push at the end of the arm, less than the whole when the push also turns the
// body. With mass 1000, an arm of 1 across the push and an inverse inertia of 0.001 it is 1 /
// (0.001 + 0.001) = 500.
float Chassis::MassAlong(const Vector3& arm, const Vector3& direction) const {
    return 1 / (1 / mass + glm::dot(glm::cross(inverseInertia * glm::cross(arm, direction), arm), direction));
}

// Without a hit only isGrounded changes. With one, the slips in wheel.ground stay as the last step
// left them, and PushOf needs them for its first limits.
bool Chassis::Touch(PhysicsWorld& world, const RigidBody& body, WheelCollider& wheel, Rolling& rolling) const {
    const SceneObject& at = wheel.Object();
    const Quaternion rotation = at.Rotation();
    const Vector3 up = rotation * UP;
    const Vector3 top = at.PointToWorld(wheel.Center());
    const auto hit = world.WheelCast(top, -up, wheel.suspensionDistance + wheel.radius, at.Layer(), body);
    wheel.isGrounded = hit.has_value();
    if (!hit) return false;

    wheel.ground.point = hit->point;
    wheel.ground.normal = hit->normal;
    wheel.ground.collider = hit->collider;
    rolling.arm = hit->point - center;
    rolling.normal = hit->normal;
    // Steering turns about the wheel's own up. Laying the result on the ground keeps drive and
    // hold from lifting the body on a slope.
    rolling.forward = Normalized(ProjectOnPlane(rotation * AngleAxis(wheel.steerAngle, UP) * FORWARD, hit->normal));
    rolling.side = glm::cross(rolling.normal, rolling.forward);
    // 0 with the spring fully out. With suspensionDistance 0.3, radius 0.4 and a hit at 0.5 it is
    // 0.2; above 0.3 the spring is at its end.
    rolling.compression = wheel.suspensionDistance + wheel.radius - hit->distance;
    if (hit->body) rolling.groundVelocity = hit->body->VelocityAt(hit->point);
    return true;
}

float Chassis::Load(Rolling& rolling, float share, float seconds) const {
    const WheelCollider& wheel = *rolling.wheel;
    const auto& [spring, damper, target] = wheel.suspension;
    const Vector3 speed = velocity + glm::cross(angularVelocity, rolling.arm) - rolling.groundVelocity;
    const float closing = -glm::dot(speed, rolling.normal);
    const float beyondRest = rolling.compression - wheel.suspensionDistance * (1 - Clamp01(target));
    // The divisor looks ahead to the end of this part of the step: a stiff spring would swing up otherwise.
    const float springLoad =
        (spring * beyondRest + damper * closing) / (1 + (damper + spring * seconds) * seconds / share);
    // At rest compression the wheel carries just its share of the weight, and the spring adds only
    // what differs from that. Hence a soft spring does not sag below its target.
    float load = weight * share / mass + springLoad;
    const bool isAtItsEnd = rolling.compression > wheel.suspensionDistance;
    // At the end of its travel the spring cannot give way, so the load must at least stop this
    // wheel's share of the mass: 300 kg closing at 1 m/s within 0.005 s takes 60000 N.
    if (isAtItsEnd && closing > 0) load = std::max(load, closing * share / seconds);
    // The ground is not looked for again within the step, so the next part relies on this
    // estimate.
    rolling.compression += closing * seconds;
    return std::max(load, 0.0f);
}

Vector3 Chassis::PushOf(Rolling& rolling, float load, float seconds) const {
    WheelCollider& wheel = *rolling.wheel;
    const Vector3 speed = velocity + glm::cross(angularVelocity, rolling.arm) - rolling.groundVelocity;
    const float forwardSpeed = glm::dot(speed, rolling.forward);
    const float sideSpeed = glm::dot(speed, rolling.side);
    // Grip follows from the slip of the part before, since the new slip is known only after the
    // push. Times load and seconds it becomes an impulse.
    const float forwardLimit = wheel.forwardGrip.At(wheel.ground.forwardSlip) * load * seconds;
    const float sideLimit = wheel.sidewaysGrip.At(wheel.ground.sidewaysSlip) * load * seconds;

    const float drive = Drive(wheel.turnSpeed, wheel, forwardSpeed, rolling.forwardMass, forwardLimit, seconds);
    const float hold = std::clamp(-sideSpeed * rolling.sideMass, -sideLimit, sideLimit);
    const float reference = std::max(std::abs(forwardSpeed), 1.0f); // a standing wheel has no slip to speak of
    wheel.ground.forwardSlip = (wheel.turnSpeed * wheel.radius - forwardSpeed) / reference;
    wheel.ground.sidewaysSlip = sideSpeed / reference;
    return rolling.normal * (load * seconds) + rolling.forward * drive + rolling.side * hold;
}

Chassis::Push Chassis::Roll(PhysicsWorld& world, const RigidBody& body, const std::vector<WheelCollider*>& wheels,
                            float seconds) {
    constexpr int MOST = 16;
    std::array<Rolling, MOST> rolling;
    int count = 0;
    int parts = 1;
    const float speed = glm::length(velocity);
    for (WheelCollider* wheel : wheels) {
        // Once sixteen wheels touch the ground, further ones are passed over: no cast, no push and
        // no change of turnSpeed.
        if (!wheel->IsRunning() || count == MOST) continue;
        // The wheel that asks for the most parts decides for all, as they share one motion.
        parts = std::max(parts, speed < wheel->substepSpeed ? wheel->substepsBelow : wheel->substepsAbove);
        rolling[count] = {.wheel = wheel};
        if (Touch(world, body, *wheel, rolling[count])) {
            ++count;
        } else {
            wheel->ground = {};
            // With a limit of 0 no push comes back, and only motor and brake change the spin. The
            // slot in rolling is free for the next wheel, as count has not grown.
            Drive(wheel->turnSpeed, *wheel, 0, 1, 0, seconds);
        }
    }
    // Each wheel stops only its part of the motion. Four wheels that each answered for the full
    // mass would together push four times too much.
    const auto shares = static_cast<float>(std::max(count, 1));
    for (int i = 0; i < count; ++i) {
        rolling[i].forwardMass = MassAlong(rolling[i].arm, rolling[i].forward) / shares;
        rolling[i].sideMass = MassAlong(rolling[i].arm, rolling[i].side) / shares;
    }

    Push all;
    const float part = seconds / static_cast<float>(parts);
    const float share = mass / static_cast<float>(std::max<std::size_t>(wheels.size(), 1));
    for (int step = 0; step < parts && count > 0; ++step) {
        velocity += acceleration * part;
        angularVelocity += angularAcceleration * part;
        // Gathered apart and applied after the loop, or later wheels would see a motion already
        // changed by earlier ones.
        Push now;
        for (int i = 0; i < count; ++i) {
            const Vector3 impulse = PushOf(rolling[i], Load(rolling[i], share, part), part);
            rolling[i].impulse += impulse;
            now.impulse += impulse;
            now.turn += glm::cross(rolling[i].arm, impulse);
        }
        velocity += now.impulse / mass;
        angularVelocity += inverseInertia * now.turn;
        all.impulse += now.impulse;
        all.turn += now.turn;
    }
    for (WheelCollider* wheel : wheels) {
        wheel->turnAngle = Repeat(wheel->turnAngle + glm::degrees(wheel->turnSpeed) * seconds, 360);
        // Fully out unless the next loop, which visits only wheels on the ground, finds it pressed
        // in.
        wheel->extension = wheel->suspensionDistance;
    }
    for (int i = 0; i < count; ++i) {
        WheelCollider& wheel = *rolling[i].wheel;
        wheel.extension = std::clamp(wheel.suspensionDistance - rolling[i].compression, 0.0f, wheel.suspensionDistance);
        // The ground gets the sum of all parts at once. Its velocity was read in Touch and counts
        // as constant during the step.
        if (RigidBody* under = wheel.ground.collider->Body()) {
            under->AddForceAt(-rolling[i].impulse, wheel.ground.point, RigidBody::Force::Impulse);
        }
    }
    return all;
}

} // namespace engine
