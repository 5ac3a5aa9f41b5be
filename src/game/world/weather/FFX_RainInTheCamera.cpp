/*
 * Sets the rates of two particle systems from the main camera's yaw, applying in each frame the
 * amounts worked out in an earlier one.
 */
#include "game/world/weather/FFX_RainInTheCamera.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void FFX_RainInTheCamera::OnFrame() {
    drops->emissionRate = static_cast<float>(amountDrops);
    drippingDrops->maxParticles = amountDrippingDrops;

    const Camera* camera = Camera::Main();
    if (!camera) return;
    const float yaw = camera->Object().Angles().y;
    // Yaws of 18 and 342 both give 72 degrees, so 5 to 100 drops become 5 + 76 = 81.
    const float intoRain = std::max({90 - yaw, yaw - 270, 0.0f}); // degrees
    const auto amount = [&](int least, int most) {
        return least + Nearest(static_cast<float>(most - least) * intoRain / 90);
    };
    amountDrops = amount(minDrops, maxDrops);
    amountDrippingDrops = amount(minDrippingDrops, maxDrippingDrops);
}

} // namespace game
