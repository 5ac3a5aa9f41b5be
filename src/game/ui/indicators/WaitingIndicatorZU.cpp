#include "game/ui/indicators/WaitingIndicatorZU.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace game {

void WaitingIndicatorZU::Rotate(engine::SceneObject& circle) {
    constexpr float ROUNDING = 1e-4f; // five steps of 0.02 s are one pause of 0.1 s
    rotateSmoothlyPauseCounter += engine::Time::StepDelta();
    if (rotateSmoothlyPauseCounter < rotateSmoothlyPause - ROUNDING) return;
    rotateSmoothlyPauseCounter = 0;
    circle.Rotate({0, 0, rotateSmoothlyAngle});
}

} // namespace game
