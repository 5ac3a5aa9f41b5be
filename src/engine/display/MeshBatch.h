#pragma once
#include "engine/display/GpuAssets.h"
#include "engine/display/ShaderProgram.h"
#include "engine/render/DrawList.h"

namespace engine {

class Rendering;

/// Draws meshes in the order given, those that follow each other with the same material in one go.
class MeshBatch {
public:
    explicit MeshBatch(GpuAssets& assets);

    /// Takes light and air from the scene.
    void Begin(const Camera& camera, const Rendering& scene);
    void Add(const MeshUse& use, const Color& color);
    void Flush();

private:
    GpuAssets& assets;
    ShaderProgram program;
    std::vector<Instance> instances;
    MeshUse current;
};

} // namespace engine
