#pragma once
#include <map>
#include <tuple>

#include "engine/display/GpuAssets.h"
#include "engine/display/Lighting.h"
#include "engine/render/DrawList.h"

namespace engine {

/// Draws meshes in the order given, those that follow each other with the same look in one go.
class MeshBatch {
public:
    enum class Pass { Color, Depth, Outline };

    /// Equal for uses that can be drawn together: mesh, material unless only its colour counts, submesh, whether it is
    /// mirrored, whether shadows fall on it.
    using Look = std::tuple<const Mesh*, const Material*, int, bool, bool>;
    static Look LookOf(const MeshUse& use);

    explicit MeshBatch(GpuAssets& assets) : assets(assets) {}

    /// `light` must last until the pass is flushed.
    void Begin(Pass newPass, const Lighting& light);
    void Add(const MeshUse& use, const Color& color);
    void Flush();

private:
    struct Program {
        ShaderProgram program;
        int toldIn = 0; ///< the pass whose lighting it has
    };
    /// Surface, pass, shadow samples, has a picture, has a second one, blends two places of the first, fades near the
    /// eye.
    using Variant = std::tuple<Shader::Surface, Pass, int, bool, bool, bool, bool>;

    const ShaderProgram& Use(const Variant& variant);
    void SetMaterial(const Material& material);

    GpuAssets& assets;
    std::map<Variant, Program> programs; ///< each compiled at its first use
    const Material plain;
    const Lighting* lighting = nullptr;
    Pass pass = Pass::Color;
    int passes = 0;
    std::vector<Instance> instances;
    MeshUse current;
    Look currentLook;
};

} // namespace engine
