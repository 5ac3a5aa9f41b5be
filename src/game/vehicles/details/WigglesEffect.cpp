/*
 * Moves an object out along z and back. PlayEffect only notes the time; OnFrame finishes the
 * running cycle, restores the start position and begins another while that call is recent enough.
 */
#include "game/vehicles/details/WigglesEffect.h"

#include "engine/core/Time.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void WigglesEffect::OnStarted() {
    if (!transformForMove) transformForMove = &Object();
    startPosition = transformForMove->LocalPosition();
    StartCycle();
}

void WigglesEffect::PlayEffect() { lastCallTime = Time::Now(); }

void WigglesEffect::StartCycle() {
    timeStartPosition = Time::Now();
    toPosition = startPosition + Vector3(0, 0, shakeDistance);
}

void WigglesEffect::OnFrame() {
    const auto elapsed = static_cast<float>(Time::Now() - timeStartPosition);
    if (elapsed < cycleDuration) {
        // The share goes 0, 1, 0: at 0.025 of 0.1 s it is 1 - |0.5 - 1| = 0.5.
        transformForMove->SetLocalPosition(
            Lerp(startPosition, toPosition, 1 - std::abs(2 * elapsed / cycleDuration - 1)));
        return;
    }
    if (transformForMove->LocalPosition() != startPosition) transformForMove->SetLocalPosition(startPosition);
    if (Time::Now() - lastCallTime < effectDuration) StartCycle();
}

} // namespace game
