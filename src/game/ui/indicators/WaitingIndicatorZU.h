#pragma once
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

/// Its spinner ticks on like the hand of a clock.
class WaitingIndicatorZU : public WaitingIndicatorBase {
public:
    float rotateSmoothlyPause = 0.1f; ///< seconds between two ticks
    float rotateSmoothlyAngle = -18;  ///< degrees of a tick

    BOOST_DESCRIBE_CLASS(WaitingIndicatorZU, (WaitingIndicatorBase), (rotateSmoothlyPause, rotateSmoothlyAngle), (), ())

protected:
    void Rotate(engine::SceneObject& circle) override;

private:
    float rotateSmoothlyPauseCounter = 0;
};

} // namespace game
