#pragma once
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/world/Actor.h"
#include "engine/physics/world/PhysicsWorld.h"

class btCompoundShape;
struct btDbvtProxy;

namespace engine {

/// The way of a cast. Not valid, it hits nothing.
struct Way {
    Way(const Vector3& origin, const Vector3& towards, float length);

    Vector3 origin;
    Vector3 direction; ///< unit length
    float length;      ///< metres; endless ones are 100 km
    bool isValid;

    Vector3 End() const { return origin + direction * length; }
};

/// The nearest hit so far.
struct RawHit {
    Collider* collider = nullptr;
    Vector3 normal{0};
    float distance = INFINITY;

    /// Equal distances: the lower id first.
    bool IsBeatenBy(const Collider& other, float otherDistance) const {
        return otherDistance < distance || (otherDistance == distance && other.Id() < collider->Id());
    }
    RayHit ToHit(const Way& way) const;
};

inline bool Fits(const Collider& collider, const PhysicsWorld::Filter& filter) {
    return (Layers::Bit(collider.Object().Layer()) & filter.layers) != 0 &&
           (filter.triggers == Triggers::Hit || collider.IsTrigger() == (filter.triggers == Triggers::Only));
}

/// Whether an object of the library may hold a collider that the query looks for.
template <class Proxy>
bool MayHold(const Proxy& proxy, const PhysicsWorld::Filter& filter) {
    if ((static_cast<std::uint32_t>(proxy.m_collisionFilterGroup) & filter.layers) == 0) return false;
    return !filter.ignored || Actor::Of(proxy.m_clientObject).Body() != filter.ignored;
}

/// Calls `visit(proxy)` for each object in one of the library's trees whose bounds meet these.
template <class Node, class Volume, class Visit>
void ForEachWithin(const Node& node, const Volume& bounds, const Visit& visit) {
    if (!Intersect(node.volume, bounds)) return;
    if (node.isleaf()) return visit(*static_cast<const btDbvtProxy*>(node.data));
    ForEachWithin(*node.childs[0], bounds, visit);
    ForEachWithin(*node.childs[1], bounds, visit);
}

/// Calls `visit(number, shape, pose)` for each shape of an object of the library.
template <class Object, class Visit, class Compound = btCompoundShape>
void ForEachPart(const Object& object, const Visit& visit) {
    const auto& shape = *object.getCollisionShape();
    if (!shape.isCompound()) return visit(0, shape, object.getWorldTransform());
    const auto& compound = static_cast<const Compound&>(shape);
    for (int i = 0; i < compound.getNumChildShapes(); ++i) {
        visit(i, *compound.getChildShape(i), object.getWorldTransform() * compound.getChildTransform(i));
    }
}

} // namespace engine
