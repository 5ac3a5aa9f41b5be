/*
 * Adds the aiming's two scene components to the engine's types; the containers' base class is not
 * added.
 */
#include "engine/content/Describe.h"
#include "engine/render/Camera.h"
#include "game/weapons/aiming/AreaInCameraScreenForAimingWrapper.h"
#include "game/weapons/aiming/SpecialPointsForAimingContainer.h"

namespace game {

void RegisterAiming(engine::Types& types) {
    types.Add<AreaInCameraScreenForAimingWrapper, SpecialPointsForAimingContainerStandart>();
}

} // namespace game
