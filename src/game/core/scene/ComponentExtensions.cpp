#include "game/core/scene/ComponentExtensions.h"

#include "engine/core/Time.h"

namespace game {

using namespace engine;

Routine ComponentExtensions::RunAsyncInRoutine(RoutineHandle task, int secondsToBrake) {
    for (double waited = 0; !task.IsDone() && waited < secondsToBrake; waited += Time::Delta()) co_yield NextFrame;
    if (!task.IsDone() || task.HasFailed()) {
        throw std::runtime_error("Не удалось дождаться выполнения асинхронного метода");
    }
}

} // namespace game
