/*
 * Hands each collider to the App's PhysicsWorld while it is enabled, and passes its changes and
 * geometric questions on to that world, which keeps the shape and body stored in it.
 */
#include "engine/physics/Collider.h"

#include "engine/core/App.h"
#include "engine/physics/world/Actor.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

// Defined here because `alone` is a unique_ptr to Actor, a type that the header only declares.
Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnabled() { HomeApp().Use<PhysicsWorld>().Add(*this); }
void Collider::OnDisabled() { HomeApp().Use<PhysicsWorld>().Remove(*this); }
void Collider::Changed() { HomeApp().Use<PhysicsWorld>().Change(*this); }

// The number is drawn at the first call and then kept; 0 means that none was drawn yet.
int Collider::Id() const {
    if (id == 0) id = HomeApp().Use<PhysicsWorld>().NextId();
    return id;
}

// The world sets this pointer, so it is read only after a refresh.
RigidBody* Collider::Body() const {
    HomeApp().Use<PhysicsWorld>().Refresh();
    return body;
}

engine::Bounds Collider::Bounds() const { return HomeApp().Use<PhysicsWorld>().BoundsOf(*this); }

Vector3 Collider::ClosestPoint(const Vector3& point) const {
    return HomeApp().Use<PhysicsWorld>().ClosestPoint(*this, point);
}

std::optional<Collider::PreciseHit> Collider::RayCast(const Vector3& origin, const Vector3& direction,
                                                      float length) const {
    return HomeApp().Use<PhysicsWorld>().RayCast(*this, origin, direction, length);
}

std::vector<Vector3> Collider::Surface() const { return HomeApp().Use<PhysicsWorld>().SurfaceOf(*this); }

} // namespace engine
