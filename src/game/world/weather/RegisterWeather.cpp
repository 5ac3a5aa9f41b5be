/*
 * Hands the weather components to the engine's type registry in a single call; a new weather
 * component has to join this list to be registered with them.
 */
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/weather/FFX_RainInTheCamera.h"
#include "game/world/weather/NewYearEffects.h"
#include "game/world/weather/PointForWeatherEffectsController.h"
#include "game/world/weather/RoofForRainFinder.h"
#include "game/world/weather/ThunderLight.h"

namespace game {

void RegisterWeather(engine::Types& types) {
    types.Add<FFX_RainInTheCamera, NewYearEffects, PointForWeatherEffectsController, RoofForRainFinder, ThunderLight>();
}

} // namespace game
