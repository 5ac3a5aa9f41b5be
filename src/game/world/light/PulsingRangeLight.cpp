/*
 * Moves the light's range back and forth by the game clock.
 */
#include "game/world/light/PulsingRangeLight.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/render/Light.h"

namespace game {

using namespace engine;

void PulsingRangeLight::OnCreated() { light = Object().Get<Light>(); }

void PulsingRangeLight::OnFrame() {
    // Between 2 and 5 at speed 1, after 4 seconds: 2 + PingPong(4, 3) = 4.
    if (light) light->range = minRange + PingPong(speed * static_cast<float>(Time::Now()), maxRange - minRange);
}

} // namespace game
