/*
 * Shows a far object as a card that turns to the camera and picks its view from an atlas. Enabling
 * it builds a mesh of its own from the container; then, before a camera renders, the card's yaw is
 * turned into a frame and the frame into a shift of the uv.
 */
#include "game/world/billboards/BillboardRender.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/random/Random.h"

namespace game {

using namespace engine;

void BillboardRender::OnEnabled() {
    Camera::OnBeforeRender().Add(On<&BillboardRender::BillboardUpdate>(this));
    meshFilter = &Object().GetOrAdd<MeshRenderer>();
    if (!billboardsContainer) return;
    GenMesh();
    randomRenderFrame = Random::Range(0, SkipFrames());
    const Asset<Material>& material = billboardsContainer->material;
    blendFrames = material && material->GetFloat("_FrameBlend") > 0.5f;
    if (material) meshFilter->SetSharedMaterial(material);
}

void BillboardRender::OnDisabled() { Camera::OnBeforeRender().Remove(On<&BillboardRender::BillboardUpdate>(this)); }

void BillboardRender::GenMesh() {
    if (billboardNumber < 0 || billboardNumber >= billboardsContainer->Count())
        return Log::Warning("Can't load billboard");
    const BillboardMesh& card = billboardsContainer->mesh[billboardNumber];
    dynamicMesh = card.ToMesh(billboardsContainer->name + "_mesh");
    dynamicMesh->changesOften = true;
    meshFilter->mesh = dynamicMesh;
    originalUV = card.uv;
    frameShift = card.frameShift;
    // No yaw gives frame -1, so the first update writes the uv.
    oldFrame = -1;
    billboardsContainer->needMeshUpdate = false;
}

void BillboardRender::BillboardUpdate(Camera& camera) {
    if (!billboardsContainer || !dynamicMesh || !camera.layerMask.Has(Object().Layer())) return;
    // With 5 skipped frames and a phase of 2, the card turns in frames 2, 7, 12 and so on.
    if (Time::Frame() % SkipFrames() != randomRenderFrame) return;
    float yaw = TurnCardTowards(Object(), camera.Object().Position(), Object().Up());
    // Half a frame more makes the truncation pick the nearest view: of 8 frames, a yaw of 30 gives
    // 52.5 / 360 * 8 = 1.17, so frame 1.
    if (!blendFrames) yaw += billboardsContainer->Delta();
    const float frame = yaw / 360 * float(billboardsContainer->frameCount);
    currentFrame = Truncate(frame);
    if (blendFrames) {
        FrameChanger(currentFrame, glm::fract(frame));
    } else if (std::exchange(oldFrame, currentFrame) != currentFrame) {
        FrameChanger(currentFrame, 0);
    }
}

void BillboardRender::FrameChanger(int frame, float blend) {
    std::vector<Vector4>& uvShift = dynamicMesh->uvs[0];
    uvShift.clear();
    // Starts from the original uv, so that shifts don't add up.
    for (const Vector2& uv : originalUV)
        uvShift.emplace_back(uv.x + float(frame) * frameShift, uv.y, frameShift, blend);
    dynamicMesh->Apply();
    if (meshFilter) meshFilter->mesh = dynamicMesh;
}

} // namespace game
