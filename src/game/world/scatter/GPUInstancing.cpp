/*
 * Draws batches of instances prepared beforehand, thinning them with distance and zoom. Init
 * builds a colour table and a culling sphere for each batch, both found by the batch's index, so
 * it must run again when the batches change. CameraUpdate remembers the camera, and OnFrame then
 * works out the drawing distance, passes it to the materials and draws each visible batch.
 */
#include "game/world/scatter/GPUInstancing.h"

#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"
#include "game/world/scatter/ToolsHelper.h"

namespace game {

using namespace engine;

void GPUInstancing::OnEnabled() {
    Init();
    Camera::OnBeforeCull().Add(On<&GPUInstancing::CameraUpdate>(this));
}

void GPUInstancing::OnDisabled() {
    Clear();
    Camera::OnBeforeCull().Remove(On<&GPUInstancing::CameraUpdate>(this));
}

void GPUInstancing::Init() {
    // With either asset missing, this returns before Clear, so whatever was built earlier stays.
    if (!instParams || !instances) return;
    Clear();
    for (const InstancesBatch& batch : instances->batches) matProps.emplace_back()["_Color"] = batch.colors;
    SetCulling();
}

void GPUInstancing::Clear() {
    culling.reset();
    matProps.clear();
}

void GPUInstancing::SetCulling() {
    culling.emplace();
    for (const InstancesBatch& batch : instances->batches) {
        // The radius is half the box's diagonal plus 2 percent: extents of 3, 4 and 0 give 5, then
        // 5.1.
        culling->spheres.push_back({batch.bound.center, glm::length(batch.bound.extents) * 1.02f});
    }
}

void GPUInstancing::CameraUpdate(Camera& camera) {
    // The cameras of the interface come last, and see nothing of a map.
    if (camera.layerMask.Has(Object().Layer())) currentCamera = &camera;
}

void GPUInstancing::OnFrame() {
    // The culling exists only once Init has found both assets, and nothing is drawn until a camera
    // has reported itself.
    if (!culling || !instances || !currentCamera) return;
    const SOInstancesParams& params = *instParams;
    distance = instances->lockDistance ? params.distance : ByZoom(params.distance, params.distanceZoom);
    distance *= instances->distanceMultiplier;
    culling->targetCamera = currentCamera;
    culling->referencePoint = &currentCamera->Object();
    culling->distanceBands = {distance};

    if (instances->overrideMaterial) TellDistances(instances->material);
    for (std::size_t i = 0; i < instances->batches.size(); ++i) {
        if (!culling->IsVisible(i)) continue;
        TellDistances(instances->batches[i].material);
        DrawInstances(i);
    }
}

float GPUInstancing::ByZoom(float normal, float zoomed) const {
    const Vector2 range = instParams->fovRange;
    // The range is passed in reverse, as the wide angle stands for the normal value: by default 60
    // degrees gives normal and 10 gives zoomed.
    const float value = ToolsHelper::Remap(currentCamera->fieldOfView, range.y, range.x, normal, zoomed);
    // The bounds are sorted because zoomed may be the larger, as with distance, or the smaller, as
    // with density; std::clamp needs them in order.
    return std::clamp(value, std::min(normal, zoomed), std::max(normal, zoomed));
}

void GPUInstancing::TellDistances(const Asset<Material>& material) const {
    if (!material || !material->HasProperty("_InstDist")) return;
    material->SetFloat("_InstDist", distance);
    material->SetFloat("_FadeDist", instParams->distanceFade);
}

// Draws only the first part of the batch, its length set by density. This looks even only if the
// matrices are in random order, as GPUReplicator leaves them.
void GPUInstancing::DrawInstances(std::size_t number) {
    const SOInstancesParams& params = *instParams;
    const InstancesBatch& batch = instances->batches[number];
    const float zoomed = instances->lockDensity ? params.density : ByZoom(params.density, params.densityZoom);
    const CullingGroup::Sphere& sphere = culling->spheres[number];
    // How far the sphere's near side lies beyond the start of the fade. With distance and fade
    // both 100, a centre 80 away and a radius of 30 give 50, so the fade is 0.5 and the density is
    // multiplied by 0.55.
    const float intoFade = glm::distance(currentCamera->Object().Position(), sphere.center) - sphere.radius -
                           (distance - params.distanceFade);
    // A fade length of 0 would divide by zero, so it becomes a hard step instead.
    const float fade =
        params.distanceFade > 0 ? std::clamp(intoFade / params.distanceFade, 0.0f, 1.0f) : float(intoFade >= 0);
    const float dens = zoomed * density * (1 - 0.9f * fade);
    const int all = int(batch.matrices.size());
    // A density above 1 can exceed countInstances, but the clamp keeps the count within the
    // matrices there are.
    const int count = std::clamp(Nearest(dens * float(std::min(all, params.countInstances))), 0, all);

    DrawRequest request;
    request.mesh = instances->overrideMesh ? instances->mesh : batch.mesh;
    request.material = instances->overrideMaterial ? instances->material : batch.material;
    request.matrices.assign(batch.matrices.begin(), batch.matrices.begin() + count);
    // The table holds the colours of the whole batch in the order of its matrices, so the first
    // ones match those drawn.
    if (instances->setColors) request.properties = matProps[number];
    request.castsShadows = instances->shadowCasting;
    request.receivesShadows = instances->recieveShadow;
    request.layer = instances->overrideLayer ? instances->layer : batch.layer;
    Rendering::DrawInstanced(std::move(request));
}

void GPUInstancing::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    if (!isSelected || !showCells || !instances) return;
    gizmos.color = {0.8f, 0.6f, 1, 0.5f};
    for (const InstancesBatch& batch : instances->batches) gizmos.WireBox(batch.bound);
}

} // namespace game
