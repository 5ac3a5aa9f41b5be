#pragma once
#include "game/core/time/RoutineHelper.h"

namespace game {

/// An endless warning blink. It goes on while its control is hidden, so its owner stops it when it is destroyed.
class BlinkRun {
public:
    /// In place of the one that runs.
    void Restart(engine::Routine routine) {
        Stop();
        run = RoutineHelper::Play(std::move(routine));
    }
    void Stop() const { RoutineHelper::Stop(run); }

private:
    engine::RoutineHandle run;
};

} // namespace game
