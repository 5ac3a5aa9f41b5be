#include "engine/physics/MeshCollider.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

namespace engine {

Collider::Shape MeshCollider::MakeShape(const Vector3& scale, bool isOnBody) const {
    if (!mesh) return {};
    if (isOnBody && !isConvex && !std::exchange(hasWarned, true)) {
        Log::Warning("the mesh collider of '{}' is on a body and not convex: its hull is used", Object().name);
    }
    return {isOnBody || isConvex ? mesh->Hull(scale) : mesh->Surface(scale)};
}

} // namespace engine
