#pragma once
#include "engine/core/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/MeshRenderer.h"

namespace game {

/// Makes an interface object touchable in the very shape of the mesh that it shows.
class ui2dMeshColliderCrutch : public engine::Component { // NOLINT(readability-identifier-naming)
public:
    void OnCreated() override {
        auto* collider = Object().Get<engine::MeshCollider>();
        const auto* shown = Object().Get<engine::MeshRenderer>();
        if (collider && shown) collider->SetMesh(shown->mesh);
    }

    BOOST_DESCRIBE_CLASS(ui2dMeshColliderCrutch, (engine::Component), (), (), ())
};

} // namespace game
