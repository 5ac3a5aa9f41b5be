/*
 * Ties weather particles to the player's vehicle. Creation fetches the synchroniser first, because
 * finding the vehicle hands it the target; each frame then moves it while the vehicle is
 * available.
 */
#include "game/world/weather/PointForWeatherEffectsController.h"

#include "engine/core/SceneObject.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/IPositionSynchroniser.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void PointForWeatherEffectsController::OnCreated() {
    positionSynchroniser = Object().Get<IPositionSynchroniser>();
    // The vehicle may be there already, in which case its event may have passed. The subscription
    // is made regardless, so a later appearance sets the new target and plays the effects again.
    if (BattleController::MyVehicle()) FindMainVehicleAndStartFallowing();
    Dispatcher::Subscribe(EventId::MainTankAppeared,
                          On<&PointForWeatherEffectsController::FindMainVehicleAndStartFallowing>(this));
}

void PointForWeatherEffectsController::FindMainVehicleAndStartFallowing() {
    ourVehicle = BattleController::MyVehicle();
    if (ourVehicle && positionSynchroniser) positionSynchroniser->SetTarget(&ourVehicle->Object());
    PlayEffects();
}

void PointForWeatherEffectsController::PlayEffects() const {
    for (const Ref<ParticleSystem>& effect : effectsForPlay) {
        if (effect) effect->Play();
    }
}

void PointForWeatherEffectsController::OnFrame() {
    if (ourVehicle && ourVehicle->IsAvailable() && positionSynchroniser) positionSynchroniser->Synchronise();
}

} // namespace game
