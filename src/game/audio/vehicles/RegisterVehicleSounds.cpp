/*
 * Adds four vehicle sound types to the registry passed in. SoundControllerBase, the base that
 * EngineSound and SoundControllerSpaceship describe, is not listed itself.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/audio/vehicles/EngineSound.h"
#include "game/audio/vehicles/SoundControllerSpaceship.h"
#include "game/audio/vehicles/SoundControllerTankZL.h"
#include "game/audio/vehicles/SoundControllerTankZR.h"

namespace game {

void RegisterVehicleSounds(engine::Types& types) {
    types.Add<EngineSound, SoundControllerSpaceship, SoundControllerTankZL, SoundControllerTankZR>();
}

} // namespace game
