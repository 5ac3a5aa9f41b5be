/*
 * Keeps the library's world matched to the colliders and bodies of the scene. Changes are only
 * queued; Refresh follows moved objects, which may queue more, then regroups colliders and at last
 * builds bodies. A step refreshes, simulates, collects contacts, brings the poses to the objects
 * and then tells of the contacts. A collider has either an actor of its own, in `alone`, or shares
 * the actor of the nearest body above it. Moves made here are taken off the App's list of moved
 * objects, so that Refresh does not mistake them for moves by the game.
 */
#include "engine/physics/world/PhysicsWorld.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/physics/WheelCollider.h"
#include "engine/physics/world/BodyActor.h"
#include "engine/render/Mesh.h"

namespace engine {

namespace {
bool IsOlder(const Collider* a, const Collider* b) { return a->Id() < b->Id(); }

// Needs a list already sorted by id and keeps it so, whatever order colliders are regrouped in: id
// 7 put into 3, 5, 9 lands before 9.
template <class T>
void InsertById(std::vector<T*>& list, T* collider) {
    list.insert(std::upper_bound(list.begin(), list.end(), collider, IsOlder), collider);
}
} // namespace

PhysicsWorld::PhysicsWorld() : app(App::Current()), world(std::make_unique<BulletWorld>()) {}
PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::SetSolverIterations(int count) {
    // 0 becomes 1 and 500 becomes 100. The member outlives the library world, so OnSceneEnded can
    // give the same count to the next one.
    solverIterations = std::clamp(count, 1, 100);
    (*world)->getSolverInfo().m_numIterations = solverIterations;
}

void PhysicsWorld::OnPhysicsStep() {
    Refresh();
    // Without bodies nothing moves, but contacts that are still known have to be collected and
    // told once more.
    if (bodies.empty() && contacts.IsEmpty()) return;
    // Refresh has built an actor for each body by now, so none is null here.
    for (RigidBody* body : bodies) body->actor->BeforeStep();
    (*world)->stepSimulation(Time::FIXED_DELTA, 0); // one step of exactly this length
    world->TendStillTree();
    hasStepped = true;
    contacts.Collect(*world);
    ShowPoses();
    // Comes after ShowPoses, so that whatever runs from here finds the objects at their new
    // places.
    contacts.Tell();
}

/// Frames are not as long as steps. Bodies that ask for it are shown where they were one step earlier than now, or
/// where they will be, so that their way looks even; steps start from their true places again.
void PhysicsWorld::OnStepsEnd() {
    const auto isSmooth = [](const RigidBody* body) {
        return body->interpolation != RigidBody::Interpolation::None && !body->isKinematic;
    };
    if (std::none_of(bodies.begin(), bodies.end(), isSmooth)) return;
    // Takes over the game's moves first, as ForgetMoves below empties the list and would lose
    // them.
    Refresh();
    // Seconds since the last step: with now at 1.25 s and stepped at 1.24 s this is 0.01.
    const float rest = static_cast<float>(Clocks::ToSeconds(app.clocks.now - app.clocks.stepped));
    for (RigidBody* body : bodies) {
        if (!isSmooth(body) || !body->actor->IsAwake()) continue;
        body->actor->ShowBetween(rest);
        // Remembered so that OnStepsBegin can put back just those that were shown elsewhere.
        smooth.push_back(body);
    }
    ForgetMoves();
}

void PhysicsWorld::OnStepsBegin() {
    if (smooth.empty()) return;
    Refresh();
    for (RigidBody* body : smooth) body->actor->ShowPose();
    smooth.clear();
    ForgetMoves();
}

/// After moves of our own.
void PhysicsWorld::ForgetMoves() {
    // Taking the list empties it. ToWorld is called for its effect: only after it are later moves
    // noticed again.
    for (const Ref<SceneObject>& moved : app.TakeMovedObjects()) moved->ToWorld();
}

/// Takes the poses over into the objects. Objects below them move along: their colliders are told here, and the list of
/// moved objects stays free for what the game moves.
void PhysicsWorld::ShowPoses() {
    for (RigidBody* body : bodies) body->actor->AfterStep();
    std::vector<RigidBody*> carried;
    for (const Ref<SceneObject>& moved : app.TakeMovedObjects()) {
        moved->ToWorld();
        const auto place = places.find(moved.Get());
        if (place == places.end()) continue;
        RigidBody* body = place->second.body;
        // The object has a body of its own and another above it, so the parent's new pose may have
        // dragged it along.
        if (body && moved->Parent() && BodyAbove(moved->Parent())) carried.push_back(body);
        for (Collider* collider : place->second.colliders) {
            // Colliders that are part of a body need nothing here, since they move with its actor.
            if (collider->alone) collider->alone->Place();
        }
    }
    if (carried.empty()) return;
    // A body below another one has its own way: the parent's move must not shift it.
    for (RigidBody* body : carried) body->isKinematic ? body->actor->Place() : body->actor->ShowPose();
    ForgetMoves();
}

void PhysicsWorld::OnLeaving(SceneObject& top) {
    std::vector<const Collider*> leaving;
    top.ForTree([&](SceneObject& object) {
        // Add sets this flag, so objects that never had a collider or body skip the search in the
        // map.
        if (!object.reportsMoves) return;
        const auto place = places.find(&object);
        if (place == places.end()) return;
        leaving.insert(leaving.end(), place->second.colliders.begin(), place->second.colliders.end());
    });
    if (leaving.empty()) return;
    contacts.End(
        [&](const Collider* side) { return std::find(leaving.begin(), leaving.end(), side) != leaving.end(); });
}

// Whether a collider stops anybody depends on the layer, so it has to be grouped anew. The new
// layer is not needed here, because Group reads it from the object at the next Refresh.
void PhysicsWorld::OnLayerChanging(SceneObject& object, int) {
    const auto place = places.find(&object);
    if (place == places.end()) return;
    for (Collider* collider : place->second.colliders) Change(*collider);
}

// Actors go before the world they were made in. With `actor` cleared, a later Leave does not reach
// for a body's actor that is gone. Components stay signed in and are queued, so the next Refresh
// builds them into the new world.
void PhysicsWorld::OnSceneEnded() {
    contacts.Clear();
    for (auto& [object, place] : places) {
        for (Collider* collider : place.colliders) {
            collider->alone.reset();
            collider->actor = nullptr;
            Change(*collider);
        }
    }
    for (RigidBody* body : bodies) {
        body->actor.reset();
        Change(*body);
    }
    std::sort(changedColliders.begin(), changedColliders.end(), IsOlder); // the map above has no order of its own
    world = std::make_unique<BulletWorld>();
    SetSolverIterations(solverIterations);
}

// The search starts at the object itself, so its own body wins over one of a parent. Null gives
// null.
RigidBody* PhysicsWorld::BodyAbove(const SceneObject* object) const {
    for (; object; object = object->Parent()) {
        const auto place = places.find(object);
        if (place != places.end() && place->second.body) return place->second.body;
    }
    return nullptr;
}

void PhysicsWorld::Add(Collider& collider) {
    collider.Id();
    collider.Object().reportsMoves = true;
    places[&collider.Object()].colliders.push_back(&collider);
    Change(collider);
}

// The collider must have been added before. Contacts end first, while it is still signed in, and
// it leaves the queue too, so that no pointer to it stays behind.
void PhysicsWorld::Remove(Collider& collider) {
    contacts.End([&](const Collider* side) { return side == &collider; });
    Leave(collider);
    if (std::exchange(collider.isChanged, false)) std::erase(changedColliders, &collider);
    const auto place = places.find(&collider.Object());
    std::erase(place->second.colliders, &collider);
    // The place stays as long as a body or another collider of the object uses it.
    if (place->second.colliders.empty() && !place->second.body) places.erase(place);
}

void PhysicsWorld::Leave(Collider& collider) {
    // Has to be known before the fields are reset: an actor without `alone` means that it is a
    // part of the body's actor.
    const bool wasPart = collider.actor && !collider.alone;
    if (wasPart) collider.actor->Leave(collider);
    collider.actor = nullptr;
    collider.alone.reset();
    if (!collider.body) return;
    std::erase(collider.body->colliders, &collider);
    std::erase(collider.body->wheels, &collider);
    // The body loses a part and must be built again. One that stood alone was no part, so the body
    // can stay as it is.
    if (wasPart) Change(*collider.body);
    collider.body = nullptr;
}

void PhysicsWorld::Change(Collider& collider) {
    // The flag keeps each collider in the queue once, however often it changes before the next
    // Refresh.
    if (!std::exchange(collider.isChanged, true)) changedColliders.push_back(&collider);
}

void PhysicsWorld::Change(RigidBody& body) {
    if (!std::exchange(body.isChanged, true)) changedBodies.push_back(&body);
}

void PhysicsWorld::ChangeBelow(SceneObject& top) {
    top.ForTree([&](SceneObject& object) {
        const auto place = places.find(&object);
        if (place == places.end()) return;
        for (Collider* collider : place->second.colliders) Change(*collider);
    });
}

void PhysicsWorld::Add(RigidBody& body) {
    body.Object().reportsMoves = true;
    places[&body.Object()].body = &body;
    bodies.push_back(&body);
    Change(body);
    // Colliders further down may have stood alone or belonged to a body higher up; Group finds the
    // nearest body for them again.
    ChangeBelow(body.Object());
}

void PhysicsWorld::Remove(RigidBody& body) {
    // Leave takes the collider out of this list, which ends the loop. Each one is queued to find
    // another body above or to stand alone.
    while (!body.colliders.empty()) {
        Collider& collider = *body.colliders.back();
        Leave(collider);
        Change(collider);
    }
    body.actor.reset();
    std::erase(bodies, &body);
    std::erase(smooth, &body);
    // Must follow the loop, because Leave may have queued this body again.
    if (std::exchange(body.isChanged, false)) std::erase(changedBodies, &body);
    const auto place = places.find(&body.Object());
    place->second.body = nullptr;
    if (place->second.colliders.empty()) places.erase(place);
}

void PhysicsWorld::Refresh() {
    FollowMoved();
    if (!changedColliders.empty() || !changedBodies.empty()) Group();
    // The bounds are brought up to date once after a step, and only for awake bodies, as sleeping
    // ones have not moved.
    if (!std::exchange(hasStepped, false)) return;
    for (RigidBody* body : bodies) {
        if (body->actor->IsAwake()) body->actor->UpdateBounds();
    }
}

void PhysicsWorld::FollowMoved() {
    for (const Ref<SceneObject>& moved : app.TakeMovedObjects()) {
        if (!moved) continue;
        moved->ToWorld();
        const auto place = places.find(moved.Get());
        if (place != places.end()) Follow(*moved, place->second);
    }
}

void PhysicsWorld::Follow(SceneObject& object, const Place& place) {
    if (place.body && place.body->actor) place.body->actor->Place();
    if (place.colliders.empty()) return;
    RigidBody* body = BodyAbove(&object);
    const Vector3 scale = object.WorldScale();
    for (Collider* collider : place.colliders) {
        // A shape without an actor is left when the place was not finite; a move may have cured
        // that, so it is tried again.
        const bool isMissing = collider->shape.shape && !collider->actor;
        // Another body or scale needs a new shape and grouping, while a mere move is handled in
        // place below.
        if (collider->body != body || collider->shapeScale != scale || isMissing) {
            Change(*collider);
        } else if (collider->alone) {
            collider->alone->Place();
        } else if (collider->actor && !body->actor->Fits(*collider)) {
            body->actor->Arrange();
        }
    }
}

// Colliders go first, because grouping them queues the bodies that the second loop builds.
void PhysicsWorld::Group() {
    for (std::size_t i = 0; i < changedColliders.size(); ++i) Group(*changedColliders[i]);
    changedColliders.clear();
    for (std::size_t i = 0; i < changedBodies.size(); ++i) Build(*changedBodies[i]);
    changedBodies.clear();
}

void PhysicsWorld::Group(Collider& collider) {
    Leave(collider);
    collider.isChanged = false;
    const SceneObject& object = collider.Object();
    object.ToWorld(); // from now on its moves are noticed
    collider.body = BodyAbove(&object);
    collider.shapeScale = object.WorldScale();
    collider.shape = collider.MakeShape(collider.shapeScale, collider.body != nullptr);
    if (collider.body) {
        InsertById(collider.body->colliders, &collider);
        // Done before the checks below, so that a body knows its wheels even if they have no
        // shape.
        if (auto* wheel = dynamic_cast<WheelCollider*>(&collider)) InsertById(collider.body->wheels, wheel);
    }
    if (!collider.shape.shape) return;
    if (!Actor::IsFinite(Actor::PoseOf(collider))) {
        Log::Warning("the place of the collider '{}' is no number", object.name);
        return;
    }
    // On a body, what stops nobody stands apart: the library lets only whole objects pass through others.
    const bool stopsNobody = collider.isTrigger || Layers::CollidingWith(object.Layer()) == 0;
    // Build gives it the body's actor later in the same Refresh. A trigger on a body gets its own
    // actor instead, yet still counts among the body's colliders.
    if (collider.body && !stopsNobody) return Change(*collider.body);
    collider.alone = std::make_unique<Actor>(*world, collider);
    collider.actor = collider.alone.get();
}

void PhysicsWorld::Build(RigidBody& body) {
    body.isChanged = false;
    body.Object().ToWorld();
    std::vector<Collider*> solids;
    for (Collider* collider : body.colliders) {
        if (collider->shape.shape && !collider->alone) solids.push_back(collider);
    }
    // The old actor goes first; plain assignment would make the new one while the old one still
    // exists.
    body.actor.reset();
    body.actor = std::make_unique<BodyActor>(*world, body, solids);
    for (Collider* collider : solids) collider->actor = body.actor.get();
}

std::shared_ptr<const CollisionMesh> PhysicsWorld::TrianglesOf(const std::shared_ptr<Mesh>& mesh) {
    // The list holds only weak references, so triangles live as long as somebody uses them;
    // entries without users are dropped here.
    std::erase_if(knownMeshes, [](const KnownMesh& known) { return known.triangles.expired(); });
    for (const KnownMesh& known : knownMeshes) {
        if (known.mesh.lock() == mesh && known.version == mesh->Version()) return known.triangles.lock();
    }
    mesh->Build();
    std::vector<std::uint32_t> indices;
    // Submeshes index the same vertices, so their lists are joined unchanged: 6 and 3 indices make
    // 9, or three triangles.
    for (const auto& submesh : mesh->submeshes) indices.insert(indices.end(), submesh.begin(), submesh.end());
    const auto triangles = std::make_shared<const CollisionMesh>(mesh->vertices, std::move(indices));
    knownMeshes.push_back({mesh, mesh->Version(), triangles});
    return triangles;
}

} // namespace engine
