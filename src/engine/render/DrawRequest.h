#pragma once
#include "engine/core/Ref.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {

/// A mesh to be drawn at each of these places in one frame, without a scene object.
struct DrawRequest {
    Asset<Mesh> mesh;
    int submesh = 0;
    Asset<Material> material;
    std::vector<Matrix4> matrices;
    Material::Table<std::vector<Vector4>> properties; ///< one value for each place: "_Color"
    bool castsShadows = true;
    bool receivesShadows = true;
    int layer = 0;
    Ref<Camera> camera; ///< none was named: all of them
    bool hasCamera = false;
};

} // namespace engine
