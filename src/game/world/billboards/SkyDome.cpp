/*
 * Draws a sky mesh around each camera without a renderer of its own. `Init` prepares a mesh with
 * flow data and a material; `SkyUpdate`, called before culling, requests one draw for the camera
 * at hand. Until both are there, as on a machine without a display, it draws nothing.
 */
#include "game/world/billboards/SkyDome.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Rendering.h"

namespace game {

using namespace engine;

void SkyDome::OnEnabled() {
    const auto update = On<&SkyDome::SkyUpdate>(this);
    // Disabling leaves the handler in place and only `OnDestroyed` removes it, so enabling again
    // must not add a second one.
    if (!Camera::OnBeforeCull().Has(update)) Camera::OnBeforeCull().Add(update);
}

void SkyDome::OnStarted() {
    if (HomeApp().options.hasDisplay) Init();
}

void SkyDome::OnDestroyed() { Camera::OnBeforeCull().Remove(On<&SkyDome::SkyUpdate>(this)); }

void SkyDome::Init() {
    constexpr int CULL_FRONT = 1;
    meshGenerated = GenerateFlowMap(meshSkyDome);
    material = std::make_shared<Material>("SkyDome", shader);
    material->SetMainTexture(skyTexture);
    material->SetFloat("_Speed", flowSpeed);
    // A wider spread gives a smaller value: 0.1 becomes 0.9 to the fourth, about 0.656, and 1
    // becomes 0.
    material->SetFloat("_FogCrease", std::pow(1 - fogSpread, 4.0f));
    material->SetFloat("_FogHeight", fogHeight);
    material->SetFloat("_Exposure", exposure + 1);
    // The camera is inside the dome, so the faces turned inwards are the ones to draw.
    material->SetInt("_Cull", CULL_FRONT);
    material->SetKeyword("_FLOWSKY_ON", flow);
    material->SetKeyword("_FAKEFOG_ON", imitateFog);
}

void SkyDome::SkyUpdate(Camera& camera) {
    if (!IsRunning() || !meshGenerated || !material) return;
    DrawRequest request;
    request.mesh = meshGenerated;
    request.material = material;
    // Only the rotation comes from this object; moving it doesn't move the dome.
    request.matrices = {Matrix(camera.Object().Position() + UP * domeHeight, Object().Rotation())};
    request.castsShadows = request.receivesShadows = false;
    request.layer = Object().Layer();
    request.camera = &camera;
    request.hasCamera = true;
    Rendering::DrawInstanced(std::move(request));
}

Asset<Mesh> SkyDome::GenerateFlowMap(const Asset<Mesh>& mesh) const {
    if (!mesh) return nullptr;
    mesh->Build();
    auto copy = std::make_shared<Mesh>();
    copy->vertices = mesh->vertices;
    copy->normals = mesh->normals;
    copy->uvs[0] = mesh->uvs[0];
    if (!mesh->submeshes.empty()) copy->submeshes = {mesh->submeshes[0]};
    copy->RecalculateBounds();
    if (copy->normals.size() != copy->vertices.size()) copy->RecalculateNormals();
    const bool isCylinder = type == SkyDomeType::Cylindrical;
    if (isCylinder) copy->tangents = mesh->tangents;
    // The loop below reads a normal and a tangent for each vertex, so both lists must be as long
    // as the vertices by then.
    if (copy->tangents.size() != copy->vertices.size()) copy->RecalculateTangents();

    const Vector3 direction = FromEuler(0, flowRotate, 0) * FORWARD;
    for (std::size_t i = 0; i < copy->vertices.size(); ++i) {
        const Vector3 tangent(copy->tangents[i]);
        const float across = glm::dot(glm::cross(copy->normals[i], tangent), direction);
        // With `flowRotate` 0, a normal pointing up and a tangent pointing right, `across` is -1:
        // the second uv is (0, -0.05) on a hemisphere and (0, 0.2) on a cylinder.
        copy->uvs[1].emplace_back(glm::dot(tangent, direction) * 0.05f, across * (isCylinder ? -0.2f : 0.05f), 0, 0);
    }
    return copy;
}

Vector2 SkyDome::RotateVector(const Vector2& vec, const Vector2& around, float degrees) {
    const Vector2 away = vec - around;
    const float angle = glm::radians(degrees);
    // A quarter turn takes (1, 0) around the origin to (0, 1).
    return around + away * std::cos(angle) + Vector2(-away.y, away.x) * std::sin(angle);
}

void SkyDome::DrawGizmos(Gizmos& gizmos, bool /*isSelected*/) {
    gizmos.color = {0, 0, 1, 1};
    gizmos.matrix = Object().ToWorld() * Matrix(Vector3(0), FromEuler(0, flowRotate + 180, 0));
    gizmos.Arrow(RIGHT);
    gizmos.WireSphere(4);
}

} // namespace game
