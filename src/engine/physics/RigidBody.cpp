/*
 * Holds what is wanted of a body and passes it on to the `BodyActor`, if there is one. Velocities
 * are stored here first and then written to the actor, while forces only add up in `pending` until
 * the actor takes them before a step. Without an actor the stored values wait for one, as its
 * constructor writes the velocity.
 */
#include "engine/physics/RigidBody.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/physics/world/BodyActor.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

void RigidBody::OnEnabled() { HomeApp().Use<PhysicsWorld>().Add(*this); }
void RigidBody::OnDisabled() {
    HomeApp().Use<PhysicsWorld>().Remove(*this);
    velocity = angularVelocity = Vector3(0);
    pending = {};
}

// Adding the three parts tests them at once: one that is infinite or no number spoils the sum. A
// kinematic body refuses too, but silently, so callers drop the value. `hasWarned` is shared with
// `BodyActor`, hence one message a body.
bool RigidBody::CanBePushed(const Vector3& by) {
    if (std::isfinite(by.x + by.y + by.z)) return !isKinematic;
    if (!std::exchange(hasWarned, true)) Log::Warning("the body of '{}' got a push that is no number", Object().name);
    return false;
}

void RigidBody::SetVelocity(const Vector3& value) {
    if (!CanBePushed(value)) return;
    velocity = value;
    if (actor) actor->WriteVelocity();
}

void RigidBody::SetAngularVelocity(const Vector3& value) {
    if (!CanBePushed(value)) return;
    angularVelocity = ClampLength(value, maxAngularSpeed);
    if (actor) actor->WriteVelocity();
}

Vector3 RigidBody::VelocityAt(const Vector3& worldPoint) const {
    return Velocity() + glm::cross(AngularVelocity(), worldPoint - WorldCenterOfMass());
}

Vector3 RigidBody::CenterOfMass() const {
    if (centerOfMass) return *centerOfMass;
    // The actor may not exist yet, or may be out of date, before this.
    HomeApp().Use<PhysicsWorld>().Refresh();
    return actor ? actor->CenterOfMass() : Vector3(0);
}

void RigidBody::SetCenterOfMass(const Vector3& value) {
    if (centerOfMass == value) return;
    centerOfMass = value;
    ResetInertia();
}

Vector3 RigidBody::WorldCenterOfMass() const { return Object().Position() + Object().Rotation() * CenterOfMass(); }

void RigidBody::ResetInertia() {
    if (actor) actor->Arrange();
}

void RigidBody::AddForce(const Vector3& force, Force kind) {
    if (!CanBePushed(force)) return;
    switch (kind) {
        case Force::Force: pending.force += force; break;
        case Force::Acceleration: pending.acceleration += force; break;
        // An impulse acts within one step, so it becomes the force that gives it in that time: 10
        // newton seconds at a step of 0.02 s are 500 newtons.
        case Force::Impulse: pending.force += force / Time::FIXED_DELTA; break;
        case Force::VelocityChange: pending.acceleration += force / Time::FIXED_DELTA; break;
    }
}

void RigidBody::AddForceAt(const Vector3& force, const Vector3& worldPoint, Force kind) {
    const bool isPerMass = kind == Force::Acceleration || kind == Force::VelocityChange;
    const bool isSudden = kind == Force::Impulse || kind == Force::VelocityChange;
    // The lever needs a real force, so a push per mass is multiplied by the mass first, and the
    // kind is then reduced to `Force` or `Impulse`.
    const Vector3 whole = isPerMass ? force * mass : force;
    AddForce(whole, isSudden ? Force::Impulse : Force::Force);
    AddTorque(glm::cross(worldPoint - WorldCenterOfMass(), whole), isSudden ? Force::Impulse : Force::Force);
}

void RigidBody::AddTorque(const Vector3& torque, Force kind) {
    if (!CanBePushed(torque)) return;
    switch (kind) {
        case Force::Force: pending.torque += torque; break;
        case Force::Acceleration: pending.angularAcceleration += torque; break;
        case Force::Impulse: pending.torque += torque / Time::FIXED_DELTA; break;
        case Force::VelocityChange: pending.angularAcceleration += torque / Time::FIXED_DELTA; break;
    }
}

void RigidBody::AddLocalForce(const Vector3& force, Force kind) { AddForce(Object().Rotation() * force, kind); }
void RigidBody::AddLocalTorque(const Vector3& torque, Force kind) { AddTorque(Object().Rotation() * torque, kind); }

bool RigidBody::IsSleeping() const { return actor && !actor->IsAwake(); }

void RigidBody::Sleep() {
    velocity = angularVelocity = Vector3(0);
    if (!actor) return;
    // Writing the velocity wakes the body, so putting it to sleep has to come after.
    actor->WriteVelocity();
    actor->Wake(false);
}

void RigidBody::WakeUp() {
    if (actor) actor->Wake(true);
}

} // namespace engine
