/*
 * Queues each clip of the object's player when the mine is enabled, then each frame turns its up
 * axis back towards the world's up while the two differ by more than a hundredth of a degree.
 */
#include "game/weapons/siblings/AirMineZEM.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void AirMineZEM::OnEnabled() {
    auto* animation = Object().Get<ClipPlayer>();
    if (!animation) return;
    for (const auto& [name, clip] : animation->clips) animation->PlayQueued(name);
}

void AirMineZEM::OnFrame() {
    constexpr float UPRIGHT = 0.01f; // degrees
    const Vector3 up = Object().Up();
    if (Angle(up, UP) > UPRIGHT) Object().SetUp(MoveTowards(up, UP, STABILIZATION_SPEED * Time::Delta()));
}

} // namespace game
