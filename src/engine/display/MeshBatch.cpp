/*
 * Turns a sequence of mesh uses into instanced draws. `Add` collects instances while the look
 * stays the same and calls `Flush` when it changes, so the caller's sorting decides how many draws
 * there are. `Flush` uploads the mesh, has `SetMaterial` choose a shader variant through `Use` and
 * set its uniforms, then draws. Call `Begin` before the first `Add`, and `Flush` at the end of the
 * pass, while the lighting still exists.
 */
#include "engine/display/MeshBatch.h"

#include "engine/display/ShadowMap.h"
#include "engine/display/SurfaceTexts.h"
#include "engine/render/Rendering.h"

namespace engine {
namespace {

using Surface = Shader::Surface;

struct MaterialNumber {
    const char* name;
    float otherwise;              ///< where the shader does not list it
    const char* needed = nullptr; ///< a keyword without which it counts as not listed
};
// clang-format off
constexpr std::array<MaterialNumber, 10> MATERIAL_NUMBERS{{
    {"_Outline", 0}, {"_RimMult", 1}, {"_Slice", 1}, {"_InstDist", 0}, {"_FadeDist", 0}, {"_NearFade", 0},
    {"_Exposure", 1}, {"_FogHeight", 0}, {"_Speed", 0, "_FLOWSKY_ON"}, {"_FogCrease", 0, "_FAKEFOG_ON"},
}};
// clang-format on

Material::TextureUse SecondPicture(const Material& material, const Rendering& scene) {
    // What the second texture unit holds depends on the surface. Plants and foliage take a texture
    // of the whole scene rather than of the material; without a texture the variant is built
    // without `SECOND`.
    switch (material.UsedShader().surface) {
        case Surface::Armor: return material.GetTextureUse("_MaskTex");
        case Surface::Cliff: return material.GetTextureUse("_Strata");
        case Surface::Ground:
        case Surface::Water: return material.GetTextureUse("_Detail");
        case Surface::Plant:
        case Surface::Foliage: {
            const auto gusts = scene.globalTextures.find("_WindMap");
            return {gusts == scene.globalTextures.end() ? nullptr : gusts->second};
        }
        default: return {};
    }
}

/// A card between two of its frames, or a dome that flows.
bool BlendsTwoPictures(const Material& material) {
    return material.GetFloat("_FrameBlend") > 0.5f || material.HasKeyword("_FLOWSKY_ON");
}

void ChooseFaces(Surface surface, MeshBatch::Pass pass, bool isMirrored) {
    // Mirroring turns the winding of every triangle around, so the front face must change with it,
    // or culling would remove the wrong side.
    glFrontFace(isMirrored ? GL_CCW : GL_CW);
    // An outline draws only the back faces of the mesh, so it shows around the edge and does not
    // cover the front.
    glCullFace(pass == MeshBatch::Pass::Outline ? GL_FRONT : GL_BACK);
    // Cards, effects and domes show both sides. They rely on `Flush` switching culling off after
    // each draw.
    if (surface != Surface::Card && surface != Surface::Effect && surface != Surface::Dome) glEnable(GL_CULL_FACE);
}

} // namespace

MeshBatch::Look MeshBatch::LookOf(const MeshUse& use) {
    // A material with neither shader nor textures differs only by colour, which travels with each
    // instance. Leaving it out of the look lets objects of many such colours share one draw.
    const bool isOnlyColor = use.material && !use.material->shader && use.material->textures.empty();
    // A scale of (-1,1,1) gives a determinant of -1: mirrored. Such uses need another winding and
    // cannot share a draw with the rest.
    const bool isMirrored = glm::determinant(glm::mat3(use.matrix)) < 0;
    return {use.mesh.Get(), isOnlyColor ? nullptr : use.material.Get(), use.submesh, isMirrored, use.receivesShadows};
}

void MeshBatch::Begin(Pass newPass, const Lighting& light) {
    pass = newPass;
    lighting = &light;
    // A new number makes every program take the lighting again at its next use.
    ++passes;
}

void MeshBatch::Add(const MeshUse& use, const Color& color) {
    const Look look = LookOf(use);
    // `Flush` resets `current` but not `currentLook`, so an empty batch must take the new use even
    // if the look is equal. The flush comes before the change because it draws with the old
    // values.
    if (instances.empty() || look != currentLook) {
        Flush();
        current = use;
        currentLook = look;
    }
    instances.push_back({use.matrix, color});
}

const ShaderProgram& MeshBatch::Use(const Variant& variant) {
    auto found = programs.find(variant);
    if (found == programs.end()) {
        const auto [surface, forPass, shadowSamples, hasPicture, hasSecond, blendsTwo, fadesNear] = variant;
        // In the outline pass `OUTLINE` takes the place of the surface's name.
        std::string head = fmt::format("#version 330 core\n#define {}\n#define SHADOW_SAMPLES {}\n",
                                       forPass == Pass::Outline ? "OUTLINE" : NameOf(surface), shadowSamples);
        if (forPass == Pass::Depth) head += "#define DEPTH\n";
        if (hasPicture) head += "#define PICTURE\n";
        if (hasSecond) head += "#define SECOND\n";
        if (blendsTwo) head += "#define TWO_PICTURES\n";
        if (fadesNear) head += "#define NEAR_FADE\n";
        // `PASSED` becomes `out` for the vertex text and `in` for the fragment text, so one shared
        // text serves both.
        const auto text = [&](const char* passed, const char* own) {
            return fmt::format("{}#define PASSED {}\n{}{}", head, passed, SURFACE_SHARED_TEXT, own);
        };
        const ShaderProgram made(text("out", SURFACE_VERTEX_TEXT).c_str(), text("in", SURFACE_FRAGMENT_TEXT).c_str());
        found = programs.emplace(variant, Program{made}).first;
    }
    const ShaderProgram& program = found->second.program;
    program.Use();
    // Uniforms stay in a program, so lighting is set once per program and pass. `toldIn` starts at
    // 0 and `passes` is at least 1 after `Begin`, so a new program is always told.
    if (std::exchange(found->second.toldIn, passes) != passes) {
        lighting->Tell(program);
        program.Set("second", 1);
        program.Set("shadowMap", ShadowMap::TEXTURE_UNIT);
    }
    return program;
}

void MeshBatch::SetMaterial(const Material& material) {
    const Shader& shader = material.UsedShader();
    const Material::TextureUse picture = material.GetTextureUse("_MainTex");
    const Material::TextureUse second = SecondPicture(material, lighting->scene);
    const bool isColor = pass == Pass::Color;
    // Shadows, second picture and near fade matter only in the colour pass. Turning them off
    // elsewhere lets more materials share a program.
    const ShaderProgram& program = Use(
        {shader.surface, pass, isColor && current.receivesShadows ? lighting->shadowSamples : 0, bool(picture.texture),
         isColor && second.texture, BlendsTwoPictures(material), isColor && material.GetFloat("_NearFade") > 0});

    program.Set("pictureWindow", Vector4(picture.scale, picture.offset));
    program.Set("secondWindow", Vector4(second.scale, second.offset));
    program.Set("additive", shader.additive);
    for (const char* name : {"_Color1", "_Color2", "_Color3", "_OutlineColor"})
        program.Set(name, material.GetColor(name));
    for (const auto& [name, otherwise, keyword] : MATERIAL_NUMBERS) {
        // A number whose keyword is off falls back even if the material lists it: `_Speed` without
        // `_FLOWSKY_ON` is 0.
        const bool counts = material.HasProperty(name) && (!keyword || material.HasKeyword(keyword));
        program.Set(name, counts ? material.GetFloat(name) : otherwise);
    }
    // Unit 1 comes first so that unit 0 is active afterwards; `QuadBatch` binds its texture
    // without choosing a unit. A missing picture is bound as white.
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, assets.Upload(second.texture.Share()));
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, assets.Upload(picture.texture.Share()));
    ChooseFaces(shader.surface, pass, std::get<3>(currentLook));
}

void MeshBatch::Flush() {
    if (instances.empty()) return;
    const GpuMesh& mesh = assets.Upload(current.mesh.Share());
    // A submesh the mesh does not have draws nothing, but its instances are still cleared below.
    if (current.submesh >= 0 && current.submesh < int(mesh.submeshes.size())) {
        const GpuMesh::Part& part = mesh.submeshes[current.submesh];
        SetMaterial(current.material ? *current.material : plain);
        assets.SetInstances(instances);
        glBindVertexArray(mesh.lists);
        glDrawElementsInstanced(GL_TRIANGLES, part.count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(part.start),
                                GLsizei(instances.size()));
        glDisable(GL_CULL_FACE);
        // Three indices make a triangle: 36 indices drawn for 10 instances count as 120.
        assets.counts.Add(part.count / 3 * int(instances.size()));
    }
    instances.clear();
    current = {};
}

} // namespace engine
