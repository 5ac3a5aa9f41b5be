#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/Bounds.h"

class btCollisionObject;
class btCollisionShape;
class btTransform;

namespace engine {

class BulletWorld;
class Collider;
class RigidBody;

/// One object in the library's world: a single collider, or (`BodyActor`) the solid parts of a body together.
class Actor {
public:
    Actor(BulletWorld& world, Collider& collider);
    Actor(const Actor&) = delete;
    Actor& operator=(const Actor&) = delete;
    virtual ~Actor();

    /// Where a collider's shape is now.
    static btTransform PoseOf(const Collider& collider);
    /// The library never lets go of an object that was once placed at no number.
    static bool IsFinite(const btTransform& pose);
    static Actor* OfOrNone(const btCollisionObject* object);
    static Actor& Of(void* object) { return *OfOrNone(static_cast<btCollisionObject*>(object)); }

    RigidBody* Body() const { return body; }
    /// Which collider a number of the library means. Null for one that left since the last step.
    Collider* Part(int index) const { return parts.size() == 1 ? parts[0] : parts[index]; }
    void Leave(const Collider& collider);
    /// Whether the layers of two parts let them touch.
    bool MayMeet(int part, const Actor& other, int otherPart) const;
    const btCollisionObject& Object() const { return *object; }

    /// Goes where its transform is now.
    virtual void Place();
    void WakeNeighbours();
    void UpdateBounds();

protected:
    Actor(BulletWorld& world, RigidBody& body, std::vector<Collider*> parts);

    BulletWorld& world;
    RigidBody* body = nullptr;
    std::vector<Collider*> parts;
    std::vector<std::shared_ptr<btCollisionShape>> shapes;
    std::unique_ptr<btCollisionObject> object;
};

} // namespace engine
