/*
 * Fades lamp particle systems by how the vehicle drives and by what stands before it. OnStarted
 * gathers the beams and stores the colours the lamps begin with; OnFrame then works out a
 * multiplier for each kind of lamp. Each new colour is the stored one times that multiplier, never
 * the present one, so the changes do not pile up from frame to frame.
 */
#include "game/vehicles/ground/parts/VehicleEffectsControllerZR.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Physics.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/map/Map.h"
#include "game/data/GraphicsLevel.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void VehicleEffectsControllerZR::OnStarted() {
    VehicleEffectsControllerZL::OnStarted();
    headLampEnabled = Map::IsDark() && Settings::GraphicsLevel() > GraphicsLevel::mediumQuality;
    // The turret's beam may be absent. Leaving it out here lets the later loops use each volume
    // without a null check.
    for (const Ref<ParticleSystem>& volume : {headlampVolumeLeft, headlampVolumeRight, headlampVolumeTurret}) {
        if (volume) headLamps.push_back({volume});
    }
    headLampStartSourceColor = headlampVolumeLeft->startColor;
    tailLampSourceColor = tailLampsLeft->Material()->GetColor(COLOR_PROPERTY_KEY);
    SetHeadLamp();
}

void VehicleEffectsControllerZR::SetHeadLamp() {
    for (const HeadLamp& lamp : headLamps) lamp.volume->Object().SetActive(headLampEnabled);
}

void VehicleEffectsControllerZR::OnFrame() {
    if (!vehicleController->IsInitialized()) return;
    UpdateTailLamps();
    UpdateHeadLamps();
}

void VehicleEffectsControllerZR::UpdateTailLamps() {
    // A copy has no controls: its lamps tell how fast it reverses.
    const VehicleController& vehicle = *vehicleController;
    const float drive = vehicle.IsMine() ? vehicle.YAxisControl() : Ratio(vehicle.CurrentSpeed(), vehicle.MaxSpeed());
    // Reversing at half gives -drive = 0.5 and a target of 0.6; standing still gives 0.2.
    const float target = Lerp(MIN_TAIL_ALPHA_MILTIPLIER, MAX_TAIL_ALPHA_MILTIPLIER, -drive);
    if (std::abs(currentAlphaMultiplier - target) < 0.000001f) return;
    // At 2 a second, going from 0.2 to 1 takes 0.4 seconds.
    currentAlphaMultiplier = MoveTowards(currentAlphaMultiplier, target, TAIL_ALPHA_SMOOTHING * Time::Delta());
    for (const Ref<ParticleSystem>& lamps : {tailLampsLeft, tailLampsRight}) {
        lamps->Material()->SetColor(COLOR_PROPERTY_KEY, tailLampSourceColor * Color(1, 1, 1, currentAlphaMultiplier));
    }
}

void VehicleEffectsControllerZR::UpdateHeadLamps() {
    if (!headLampEnabled) return;
    for (HeadLamp& lamp : headLamps) UpdateHeadLamp(lamp);
}

void VehicleEffectsControllerZR::UpdateHeadLamp(HeadLamp& lamp) const {
    constexpr float REACH = 4.5f; // metres
    ParticleSystem& volume = *lamp.volume;
    const auto hit = Physics::RayCast(volume.Object().Position(), volume.Object().Forward(), REACH);
    // An obstacle at 0.9 m gives 0.2, and so a brightness of 2.5 - 1.5 * 0.2 = 2.2. With nothing
    // in reach the ratio is 1 and the beam keeps its full length.
    const float ratio = hit ? Clamp01(hit->distance / REACH) : 1;
    if (std::abs(ratio - lamp.lastAlphaKeyTime) < 0.000001f) return;
    for (Gradient::AlphaKey& key : volume.colorOverLifetime.alphas) {
        // Only the keys that are fully transparent move, as they mark where the beam ends; the
        // visible keys keep their times.
        if (std::abs(key.alpha) < 0.000001f) key.time = lamp.lastAlphaKeyTime = ratio;
    }
    volume.startColor =
        headLampStartSourceColor * Color(1, 1, 1, Lerp(MAX_HEAD_ALPHA_MILTIPLIER, MIN_HEAD_ALPHA_MILTIPLIER, ratio));
}

} // namespace game
