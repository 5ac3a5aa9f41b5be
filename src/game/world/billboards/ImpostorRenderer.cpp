/*
 * Swaps the mesh of one renderer between ready-made cards, by the direction from which a camera
 * looks. `InitImposter` builds the meshes once; without an asset the renderer stays unset and the
 * update does nothing.
 */
#include "game/world/billboards/ImpostorRenderer.h"

namespace game {

using namespace engine;

void ImpostorRenderer::OnEnabled() {
    InitImposter();
    Camera::OnBeforeRender().Add(On<&ImpostorRenderer::UpdateImposter>(this));
}

void ImpostorRenderer::OnDisabled() { Camera::OnBeforeRender().Remove(On<&ImpostorRenderer::UpdateImposter>(this)); }

void ImpostorRenderer::InitImposter() {
    if (!impostor) return;
    CreateMeshes();
    renderer = &Object().GetOrAdd<MeshRenderer>();
    renderer->SetSharedMaterial(impostor->material);
    if (!meshes.empty()) renderer->mesh = meshes[0];
}

void ImpostorRenderer::CreateMeshes() {
    meshes.clear();
    for (const ImpostorMesh& card : impostor->meshes)
        meshes.emplace_back(card.ToMesh(fmt::format("frame_{}", meshes.size())));
}

void ImpostorRenderer::UpdateImposter(Camera& camera) {
    if (!renderer || meshes.empty() || !camera.layerMask.Has(Object().Layer())) return;
    const Vector3 camPos = camera.Object().Position();
    const float yaw = TurnCardTowards(Object(), camPos, Object().Parent() ? Object().Parent()->Up() : UP);
    // Half a turn more, so the axis that pointed at the eye now points away from it.
    Object().SetLocalAngles({0, yaw + 180, 0});
    frame = GetFrame(camPos, Object(), int(meshes.size()));
    renderer->mesh = meshes[frame];
}

int ImpostorRenderer::GetFrame(const Vector3& target, const SceneObject& card, int count) {
    constexpr float FIRST_ANGLE = 1.9634955f;
    constexpr float FULL_TURN = 6.2831855f;
    Vector3 direction = Normalized(target - card.Position());
    if (card.Parent()) direction = card.Parent()->VectorToLocal(direction);
    // Of 8 cards, a target straight ahead of the parent has angle 0, so turns is 112.5 / 360 =
    // 0.3125 and the card is 2, from 2.5. The cap keeps the index below `count`: 8 * 0.99999 still
    // gives 7.
    const float turns = (FIRST_ANGLE - std::atan2(direction.x, direction.z)) / FULL_TURN;
    return Floor(float(count) * std::min(glm::fract(turns), 0.99999f));
}

} // namespace game
