/*
 * Turns the vehicle's motion into the look of its running gear, frame by frame. OnFrame reads the
 * local velocity and turn rate, SpeedsFor makes a speed for each side, and Run shifts the track
 * textures and rotates the wheels by the metres covered. OnCreated gathers wheels and materials
 * first; the materials are fetched again on two bus events, since Run writes to the cached ones.
 */
#include "game/vehicles/ground/parts/CaterpillarMotion.h"

#include "engine/core/Time.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void CaterpillarMotion::OnCreated() {
    vehicleController = Object().Get<VehicleController>();
    const auto wheelsOf = [](const Ref<SceneObject>& parent) {
        const auto children = parent ? parent->Children() : std::vector<SceneObject*>();
        return std::vector<Ref<SceneObject>>(children.begin(), children.end());
    };
    left.wheels = wheelsOf(wheelsLeft);
    right.wheels = wheelsOf(wheelsRight);
    CacheMaterials();
    bus.Add(EventId::QualitySettingsChanged, On<&CaterpillarMotion::CacheMaterials>(this));
    // The spawn gives a vehicle the materials of the quality level, too.
    bus.Add(EventId::TankJoinedBattle, On<&CaterpillarMotion::CacheMaterials>(this));
}

void CaterpillarMotion::CacheMaterials() {
    // A track without an object or renderer yields null, which Run skips.
    const auto materialOf = [](const Ref<SceneObject>& track) {
        auto* renderer = track ? track->Get<Renderer>() : nullptr;
        return renderer ? renderer->Material() : nullptr;
    };
    left.tracks = {materialOf(caterpillarLeft), materialOf(caterpillarLeftLOD)};
    right.tracks = {materialOf(caterpillarRight), materialOf(caterpillarRightLOD)};
}

CaterpillarMotion::TrackSpeeds CaterpillarMotion::SpeedsFor(float forwardSpeed, float turnRate) const {
    constexpr float STANDING = 0.4f; // metres a second
    const float gain = std::abs(turnRate) < 0.000001f ? 0 : turnRate * turningGain;
    if (std::abs(forwardSpeed) < STANDING) return {gain, -gain};
    return {forwardSpeed + (turnRate > 0 ? gain : 0), forwardSpeed - (turnRate < 0 ? gain : 0)};
}

void CaterpillarMotion::OnFrame() {
    if (!vehicleController) return;
    const TrackSpeeds speeds =
        SpeedsFor(vehicleController->LocalVelocity().z, vehicleController->LocalAngularVelocity().y);
    Run(left, speeds.left * Time::Delta());
    Run(right, speeds.right * Time::Delta());
}

void CaterpillarMotion::Run(const Side& side, float metres) const {
    if (metres == 0) return;
    const Vector2 shift = (perpendicular ? Vector2(1, 0) : Vector2(0, 1)) * (metres * trackSpinSpeed);
    for (const Asset<Material>& track : side.tracks) {
        // The offset is read back and moved on; fract wraps it, so 0.9 plus 0.2 becomes 0.1 and a
        // long drive does not cost it precision.
        if (track) track->SetTextureOffset("_MainTex", glm::fract(track->GetTextureUse("_MainTex").offset + shift));
    }
    for (const Ref<SceneObject>& wheel : side.wheels) wheel->Rotate({wheelSpinSpeed * metres, 0, 0});
}

} // namespace game
