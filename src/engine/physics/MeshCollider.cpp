/*
 * Gives a collider its shape from shared triangles, either set directly or taken from a render
 * mesh when a shape is first needed.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/core/App.h"
#include "engine/physics/world/PhysicsWorld.h"
#include "engine/render/Mesh.h"

namespace engine {

void MeshCollider::SetMesh(Asset<Mesh> value) {
    mesh = std::move(value);
    // Without this MakeShape() would go on using the triangles of the previous mesh.
    triangles = nullptr;
    if (IsRunning()) Changed();
}

void MeshCollider::SetTriangles(std::shared_ptr<const CollisionMesh> value) {
    mesh = nullptr;
    triangles = std::move(value);
    if (IsRunning()) Changed();
}

Collider::Shape MeshCollider::MakeShape(const Vector3& scale, bool isOnBody) const {
    if (!triangles && mesh) triangles = HomeApp().Use<PhysicsWorld>().TrianglesOf(mesh.Share());
    if (!triangles) return {};
    // The exchange comes last in the condition, so the one warning isn't used up before it
    // applies.
    if (isOnBody && !isConvex && !std::exchange(hasWarned, true)) {
        Log::Warning("the mesh collider of '{}' is on a body and not convex: its hull is used", Object().name);
    }
    return {isOnBody || isConvex ? triangles->Hull(scale) : triangles->Surface(scale)};
}

} // namespace engine
