#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"

namespace engine {

/// On a body its hull takes the place of the surface.
class MeshCollider : public Collider {
public:
    const std::shared_ptr<const CollisionMesh>& Mesh() const { return mesh; }
    void SetMesh(std::shared_ptr<const CollisionMesh> value) { Set(mesh, value); }
    /// Uses the hull in any case.
    bool IsConvex() const { return isConvex; }
    void SetConvex(bool value) { Set(isConvex, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    std::shared_ptr<const CollisionMesh> mesh;
    bool isConvex = false;
    mutable bool hasWarned = false;
};

} // namespace engine
