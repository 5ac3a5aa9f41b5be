#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Bounds.h"
#include "engine/physics/RayHit.h"

class btCollisionShape;

namespace engine {

class Actor;
class RigidBody;

/// A shape that others bump into, or a zone that notices them. It belongs to the nearest rigid body on its object or
/// above; without one it stands still unless its transform moves.
class Collider : public Component {
public:
    Collider();
    ~Collider() override;

    // A class that overrides one of these calls the one here, too.
    void OnEnabled() override;
    void OnDisabled() override;

    /// Counted up in the App, never used again.
    int Id() const;
    RigidBody* Body() const;

    const Vector3& Center() const { return center; }
    void SetCenter(const Vector3& value) { Set(center, value); }
    /// A trigger stops nobody and tells of those who enter.
    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool value) { Set(isTrigger, value); }
    // Between two colliders the geometric mean holds. The parts of one body share their average.
    float Friction() const { return friction; }
    void SetFriction(float value) { Set(friction, value); }
    float Bounce() const { return bounce; }
    void SetBounce(float value) { Set(bounce, value); }

    /// In the world, as its transform is now. A point until its object was first active.
    engine::Bounds Bounds() const;
    /// The point itself when it is inside. A mesh counts as its hull.
    Vector3 ClosestPoint(const Vector3& point) const;
    struct PreciseHit : RayHit {
        Vector3 weights{}; ///< of the triangle's corners, for meshes
    };
    /// Against this collider alone.
    std::optional<PreciseHit> RayCast(const Vector3& origin, const Vector3& direction, float length) const;
    /// Its triangles in the world, three corners each, clockwise seen from outside. Balls and capsules are coarse.
    std::vector<Vector3> Surface() const;

protected:
    struct Shape {
        std::shared_ptr<btCollisionShape> shape; ///< none: it takes no part
        Vector3 offset{};                        ///< from the scaled centre
    };
    /// On a body only convex shapes work.
    virtual Shape MakeShape(const Vector3& scale, bool isOnBody) const = 0;

    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        if (IsRunning()) Changed();
    }
    void Changed();

    Vector3 center{0};
    bool isTrigger = false;
    float friction = 0.6f;
    float bounce = 0;

private:
    friend class Actor;
    friend class BodyActor;
    friend class ContactPairs;
    friend class PhysicsWorld;

    mutable int id = 0;
    // Kept by the physics world.
    Shape shape;
    Vector3 shapeScale{0};
    RigidBody* body = nullptr;
    Actor* actor = nullptr;       ///< the one that it is a part of
    std::unique_ptr<Actor> alone; ///< that one, when no other collider shares it
    bool isChanged = false;
};

} // namespace engine
