#include "engine/display/MeshBatch.h"

#include "engine/render/Light.h"
#include "engine/render/Rendering.h"

namespace engine {
namespace {

constexpr const char* VERTEX_TEXT = R"(#version 330 core
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in mat4 toWorld;
layout(location = 8) in vec4 instanceColor;
uniform mat4 toClip;
uniform vec2 uvOffset;
uniform vec2 uvScale;
out vec3 placeOut;
out vec3 normalOut;
out vec2 uvOut;
out vec4 colorOut;
void main() {
    vec4 world = toWorld * vec4(place, 1);
    gl_Position = toClip * world;
    placeOut = world.xyz;
    // Across a surface that the matrix stretches unevenly; cross products need no inverse.
    normalOut = mat3(cross(toWorld[1].xyz, toWorld[2].xyz), cross(toWorld[2].xyz, toWorld[0].xyz),
                     cross(toWorld[0].xyz, toWorld[1].xyz)) * normal;
    uvOut = uv * uvScale + uvOffset;
    colorOut = color * instanceColor;
})";

// Light adds up in linear space: colours are squared first, and the root is taken at the end. The true curve makes a
// frame a third dearer where the processor draws.
constexpr const char* FRAGMENT_TEXT = R"(#version 330 core
in vec3 placeOut;
in vec3 normalOut;
in vec2 uvOut;
in vec4 colorOut;
uniform sampler2D picture;
uniform vec3 eye;
uniform vec3 toSun;
uniform vec3 sunColor;
uniform vec3 ambient;
uniform vec4 fogColor;
uniform vec2 fogRange;
out vec4 result;
void main() {
    vec4 surface = texture(picture, uvOut) * colorOut;
    vec3 toEye = eye - placeOut;
    vec3 normal = normalize(normalOut);
    if (dot(normal, toEye) < 0.0) normal = -normal;

    vec3 sky = ambient * ambient;
    vec3 soft = mix(sky * vec3(0.5, 0.45, 0.4), sky * 1.5, normal.y * 0.5 + 0.5);
    vec3 light = soft + sunColor * max(dot(normal, toSun), 0.0);
    vec3 lit = surface.rgb * sqrt(light);

    float fog = clamp((length(toEye) - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
    result = vec4(mix(lit, fogColor.rgb, fog * fogColor.a), surface.a);
})";

} // namespace

MeshBatch::MeshBatch(GpuAssets& assets) : assets(assets), program(VERTEX_TEXT, FRAGMENT_TEXT) {}

void MeshBatch::Begin(const Camera& camera, const Rendering& scene) {
    Vector3 toSun = Normalized(Vector3(0.4f, 1, -0.5f));
    Color sunColor = Colors::WHITE;
    for (const Light* light : scene.lights) {
        if (light->kind != Light::Kind::Directional) continue;
        toSun = -light->Object().Forward();
        sunColor = light->color * light->intensity;
        break;
    }
    const Atmosphere& air = scene.atmosphere;
    program.Use();
    program.Set("toClip", camera.Projection() * camera.ToView());
    program.Set("eye", camera.Object().Position());
    program.Set("toSun", toSun);
    program.Set("sunColor", Vector3(sunColor));
    program.Set("ambient", Vector3(air.ambient));
    program.Set("fogColor", Color(Vector3(air.fogColor), air.isFoggy ? 1 : 0));
    program.Set("fogRange", Vector2(air.fogStart, std::max(air.fogEnd, air.fogStart + 0.01f)));
}

void MeshBatch::Add(const MeshUse& use, const Color& color) {
    if (!(use.mesh == current.mesh && use.submesh == current.submesh && use.material == current.material)) {
        Flush();
        current = use;
    }
    instances.push_back({use.matrix, color});
}

void MeshBatch::Flush() {
    if (instances.empty()) return;
    const GpuMesh& mesh = assets.Upload(current.mesh.Share());
    const Material::TextureUse picture =
        current.material ? current.material->GetTextureUse("_MainTex") : Material::TextureUse{};
    if (current.submesh >= 0 && current.submesh < int(mesh.submeshes.size())) {
        const GpuMesh::Part& part = mesh.submeshes[current.submesh];
        program.Use();
        program.Set("uvOffset", picture.offset);
        program.Set("uvScale", picture.scale);
        glBindTexture(GL_TEXTURE_2D, assets.Upload(picture.texture.Share()));
        assets.SetInstances(instances);
        glBindVertexArray(mesh.lists);
        glDrawElementsInstanced(GL_TRIANGLES, part.count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(part.start),
                                GLsizei(instances.size()));
    }
    instances.clear();
}

} // namespace engine
