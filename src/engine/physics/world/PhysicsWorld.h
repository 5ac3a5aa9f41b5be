#pragma once
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/core/Service.h"
#include "engine/physics/Collider.h"
#include "engine/physics/world/BulletWorld.h"
#include "engine/physics/world/ContactPairs.h"

class btConvexShape;

namespace engine {

class App;
class BodyActor;
class CollisionMesh;
class Mesh;
class RigidBody;

/// All that collides in one App. Components sign in when they are enabled; what they changed since is taken over before
/// the next step or query, so queries see everything as it is now.
class PhysicsWorld : public Service {
public:
    static constexpr Vector3 GRAVITY{0, -9.81f, 0};

    PhysicsWorld();
    ~PhysicsWorld() override;

    void OnStepsBegin() override;
    void OnPhysicsStep() override;
    void OnStepsEnd() override;
    void OnLeaving(SceneObject& top) override;
    void OnLayerChanging(SceneObject& object, int newLayer) override;
    /// A new scene gets a new library world: a used one does not repeat its results.
    void OnSceneEnded() override;

    void SetSolverIterations(int count);

    void Add(Collider& collider);
    void Remove(Collider& collider);
    /// Its shape, layer or settings are no longer those that the library has.
    void Change(Collider& collider);
    void Add(RigidBody& body);
    void Remove(RigidBody& body);
    int NextId() { return ++lastId; }
    /// One for all colliders that use a mesh, as long as it does not change.
    std::shared_ptr<const CollisionMesh> TrianglesOf(const std::shared_ptr<Mesh>& mesh);
    /// Takes over all changes.
    void Refresh();

    /// What a query may find.
    struct Filter {
        std::uint32_t layers;
        Triggers triggers = Triggers::Hit;
        const RigidBody* ignored = nullptr;
    };
    std::optional<RayHit> RayCast(const Vector3& origin, const Vector3& direction, float length, const Filter& filter);
    /// One hit of each collider, nearest first.
    std::vector<RayHit> RayCastAll(const Vector3& origin, const Vector3& direction, float length, const Filter& filter);
    std::optional<RayHit> SphereCast(const Vector3& origin, float radius, const Vector3& direction, float length,
                                     const Filter& filter);
    /// Distinct ones in order of their ids. With the same point twice a ball, else a capsule between two balls.
    std::vector<Collider*> Overlap(const Vector3& a, const Vector3& b, float radius, const Filter& filter);
    /// Whether there is one. Stops at the first, and allocates nothing.
    bool Overlaps(const Vector3& a, const Vector3& b, float radius, const Filter& filter,
                  std::span<const SceneObject* const> ignoredRoots);

    engine::Bounds BoundsOf(const Collider& collider);
    Vector3 ClosestPoint(const Collider& collider, const Vector3& point);
    std::vector<Vector3> SurfaceOf(const Collider& collider);
    std::optional<Collider::PreciseHit> RayCast(const Collider& collider, const Vector3& origin,
                                                const Vector3& direction, float length);
    std::optional<RayHit> WheelCast(const Vector3& origin, const Vector3& direction, float length, int layer,
                                    const RigidBody& body);
    /// How far a ball gets on the way of a body before something stops it.
    float FreeWay(const BodyActor& mover, const Vector3& origin, float radius, const Vector3& direction, float length);

private:
    /// What belongs to one scene object.
    struct Place {
        RigidBody* body = nullptr;
        std::vector<Collider*> colliders;
    };

    RigidBody* BodyAbove(const SceneObject* object) const;
    void Change(RigidBody& body);
    void ChangeBelow(SceneObject& top);
    void Leave(Collider& collider);
    void Group();
    void Group(Collider& collider);
    void Build(RigidBody& body);
    void FollowMoved();
    void Follow(SceneObject& object, const Place& place);
    void ShowPoses();
    void ForgetMoves();

    App& app;
    std::unique_ptr<BulletWorld> world;
    std::unordered_map<const SceneObject*, Place> places;
    std::vector<RigidBody*> bodies; ///< in order of their signing in
    std::vector<RigidBody*> smooth; ///< those that are shown between two steps
    std::vector<Collider*> changedColliders;
    std::vector<RigidBody*> changedBodies;
    ContactPairs contacts;
    struct KnownMesh {
        std::weak_ptr<Mesh> mesh;
        int version = 0;
        std::weak_ptr<const CollisionMesh> triangles;
    };
    std::vector<KnownMesh> knownMeshes;
    int solverIterations = 10;
    int lastId = 0;
    bool hasStepped = false; ///< the library's bounds of moving bodies are those from before the step
};

} // namespace engine
