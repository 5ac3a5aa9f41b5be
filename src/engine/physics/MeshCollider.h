#pragma once
#include "engine/content/Asset.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"

namespace engine {

class Mesh;

/// On a body its hull takes the place of the surface.
class MeshCollider : public Collider {
public:
    /// What it is made of: a mesh as it looks, all its parts together, as it is now.
    void SetMesh(Asset<Mesh> value);
    /// The same from plain triangles.
    void SetTriangles(std::shared_ptr<const CollisionMesh> value);
    const std::shared_ptr<const CollisionMesh>& Triangles() const { return triangles; }

    /// Uses the hull in any case.
    bool IsConvex() const { return isConvex; }
    void SetConvex(bool value) { Set(isConvex, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    Asset<Mesh> mesh;
    bool isConvex = false;
    mutable std::shared_ptr<const CollisionMesh> triangles; ///< made from the mesh when first needed
    mutable bool hasWarned = false;

    BOOST_DESCRIBE_CLASS(MeshCollider, (Component), (mesh, isConvex, center, isTrigger, friction, bounce), (), ())
};

} // namespace engine
