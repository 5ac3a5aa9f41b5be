/*
 * Waits for the main tank to appear, then hangs a copy of the cloud effect below its effects node,
 * tinted and with its local position and angles zeroed. The other templates are only held for
 * callers of the getters.
 */
#include "game/world/effects/MapParticles.h"

#include "engine/content/Content.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/quality/QualitySettingsTools.h"

namespace game {

using namespace engine;

void MapParticles::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&MapParticles::OnMainTankAppeared>(this));
}

void MapParticles::OnMainTankAppeared() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    // Quality is read only when the event arrives; a later change of settings neither adds nor
    // removes clouds here.
    if (!vehicle || !cloudsTemplate || !QualitySettingsTools::IsActiveForActualSettings(GraphicsLevel::highQuality))
        return;
    SceneObject& clouds = Content::Instantiate(*cloudsTemplate, vehicle->Object().Child("Body/Effects"));
    if (auto* particles = clouds.GetBelow<ParticleSystem>()) particles->startColor = cloudsColor;
    clouds.SetLocalPosition(Vector3(0));
    clouds.SetAngles(Vector3(0));
}

} // namespace game
