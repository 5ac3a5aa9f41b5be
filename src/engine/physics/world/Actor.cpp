/*
 * Puts a collider into Bullet's world as a static object and keeps it at its transform. The user
 * pointer leads from Bullet's object back to the actor, and part numbers lead on to colliders.
 * Whatever is added, moved or removed wakes the bodies around it, since sleeping ones would not
 * notice that their support has changed.
 */
#include "engine/physics/world/Actor.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/BulletWorld.h"

namespace engine {

// Leaves `shapes` and `object` empty for the derived class to fill.
Actor::Actor(BulletWorld& world, RigidBody& body, std::vector<Collider*> parts)
    : world(world), body(&body), parts(std::move(parts)) {}

Actor::Actor(BulletWorld& world, Collider& collider)
    : world(world), body(collider.body), parts{&collider}, shapes{collider.shape.shape} {
    object = std::make_unique<btCollisionObject>();
    object->setUserPointer(this);
    object->setCollisionShape(shapes[0].get());
    object->setWorldTransform(PoseOf(collider));
    // Bullet by default multiplies the values of two touching objects, so with roots the result is
    // their geometric mean: 0.36 and 0.64 give 0.6 * 0.8 = 0.48.
    object->setFriction(std::sqrt(std::max(collider.friction, 0.0f)));
    object->setRestitution(std::sqrt(std::max(collider.bounce, 0.0f)));
    const int layer = collider.Object().Layer();
    const std::uint32_t partners = Layers::CollidingWith(layer);
    if (collider.isTrigger || collider.body) {
        object->setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_NO_CONTACT_RESPONSE);
        if (partners != 0) object->forceActivationState(DISABLE_DEACTIVATION); // else it misses sleeping bodies
    } else {
        object->setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT);
        // Bullet skips a pair in which both sides are inactive, so resting bodies on this collider
        // cost nothing.
        object->forceActivationState(ISLAND_SLEEPING);
    }
    world->addCollisionObject(object.get(), static_cast<int>(Layers::Bit(layer)), static_cast<int>(partners));
    WakeNeighbours();
}

Actor::~Actor() {
    // `BodyActor` has removed and released its object by now.
    if (!object) return;
    WakeNeighbours();
    world->removeCollisionObject(object.get());
}

Actor* Actor::OfOrNone(const btCollisionObject* object) { return static_cast<Actor*>(object->getUserPointer()); }

void Actor::Leave(const Collider& collider) {
    for (Collider*& part : parts) {
        // Emptied, not erased: the numbers of the other parts must stay as Bullet knows them.
        if (part == &collider) part = nullptr;
    }
}

bool Actor::MayMeet(int part, const Actor& other, int otherPart) const {
    const Collider* a = Part(part);
    const Collider* b = other.Part(otherPart);
    return a && b && (Layers::CollidingWith(a->Object().Layer()) & Layers::Bit(b->Object().Layer())) != 0;
}

btTransform Actor::PoseOf(const Collider& collider) {
    const SceneObject& at = collider.Object();
    const Quaternion rotation = at.Rotation();
    return btTransform(ToBullet(rotation),
                       ToBullet(at.PointToWorld(collider.center) + rotation * collider.shape.offset));
}

bool Actor::IsFinite(const btTransform& pose) {
    // One bad number spoils the squared length or the determinant, so two tests cover all twelve.
    return std::isfinite(pose.getOrigin().length2()) && std::isfinite(pose.getBasis().determinant());
}

void Actor::Place() {
    const btTransform pose = PoseOf(*parts[0]);
    if (pose == object->getWorldTransform() || !IsFinite(pose)) return;
    // Once at the old place, for what loses its support, and again at the new one, for what is now
    // touched.
    WakeNeighbours();
    object->setWorldTransform(pose);
    UpdateBounds();
    WakeNeighbours();
}

void Actor::UpdateBounds() { world->updateSingleAabb(object.get()); }

void Actor::WakeNeighbours() {
    // Triggers hold nothing up, so they wake nobody. Past this test the object must be in the
    // world, as its bounds are read from the broadphase.
    if (!object->hasContactResponse()) return;
    struct Waker : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            auto* other = static_cast<btCollisionObject*>(proxy->m_clientObject);
            if (!other->isStaticOrKinematicObject()) other->activate();
            return true;
        }
    } waker;
    const btBroadphaseProxy* proxy = object->getBroadphaseHandle();
    world->getBroadphase()->aabbTest(proxy->m_aabbMin, proxy->m_aabbMax, waker);
}

} // namespace engine
