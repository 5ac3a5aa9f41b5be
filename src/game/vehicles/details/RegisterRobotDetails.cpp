/*
 * Hands eight effect and step types of the robots to the engine's type table in one call. Each is
 * a template argument, so another type needs both its header above and its name in the list.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/audio/robot/StepSoundLibrary.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/details/AnimationStepEventListener.h"
#include "game/vehicles/details/EnergyBlockEffctController.h"
#include "game/vehicles/details/LowHpEffectsController.h"
#include "game/vehicles/details/ReactOnParametrEffects.h"
#include "game/vehicles/details/StepVisualEffectsLibrary.h"
#include "game/vehicles/details/WigglesEffect.h"

namespace game {

void RegisterRobotDetails(engine::Types& types) {
    types.Add<AnimationStepEventListener, StepVisualEffectsLibrary, LowHpEffectsController,
              ReactOnParametrEffectsStandart, ReactOnParametrEffectsAdvanced, EnergyBlockEffctController,
              EnergyBlockEffectSettings, WigglesEffect>();
}

} // namespace game
