/*
 * Holds the body kinematic, so that forces don't move it, until a contact above the threshold
 * hands it to the physics; nothing here fixes it again.
 */
#include "game/world/moving/FallingObject.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"

namespace game {

using namespace engine;

void FallingObject::OnStarted() {
    body = &Object().GetOrAdd<RigidBody>();
    body->isKinematic = true;
    body->mass = DEFAULT_MASS;
}

void FallingObject::OnContactBegan(const Contact& contact) {
    if (body && glm::length(contact.relativeVelocity) > RELATIVE_VELOCITY_THRESHOLD) body->isKinematic = false;
}

} // namespace game
