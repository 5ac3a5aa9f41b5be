/*
 * Moves its object by a cosine of the scene's time: half way after a quarter of the duration, at
 * the far end after half.
 */
#include "app/ground/Shuttle.h"

#include "engine/core/Time.h"

using namespace engine;

namespace ground {

void Shuttle::OnFrame() {
    const auto turn = static_cast<float>(std::fmod(Time::SceneNow(), duration)) / duration;
    Object().SetPosition(start + way * (0.5f - 0.5f * std::cos(glm::radians(360 * turn))));
}

} // namespace ground
