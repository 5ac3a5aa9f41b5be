#pragma once
#include "engine/core/Routine.h"

namespace game::ComponentExtensions {

/// Waits for a task, at most this many seconds of game time; then it fails.
engine::Routine RunAsyncInRoutine(engine::RoutineHandle task, int secondsToBrake);

} // namespace game::ComponentExtensions
