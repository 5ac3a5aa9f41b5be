/*
 * Wraps a routine in an outer one that steps it by hand and passes its waits on. The outer loop
 * looks at `state` between steps, which is how the controller's pause, resume and stop reach the
 * inner routine.
 */
#include "game/core/time/RoutineController.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace game {

using namespace engine;

Routine RoutineController::Run(Routine inner) {
    if (state != RoutineState::Ready) throw std::logic_error("a routine can't be started when it is " + NameOf(state));
    state = RoutineState::Running;
    while (state != RoutineState::Finished) {
        if (state == RoutineState::Paused) {
            // The inner routine is not stepped while paused, so it goes on later from where it
            // stood.
            co_yield NextFrame;
            continue;
        }
        bool goesOn = false;
        try {
            goesOn = inner.Step();
        } catch (...) {
            state = RoutineState::Finished;
            throw;
        }
        // After a failed `TryExecute` the wait that this step asked for is not begun.
        if (!goesOn || isDropped) break;
        co_yield inner.Pending();
    }
    state = RoutineState::Finished;
}

void RoutineController::TryExecute(const std::function<void()>& action) {
    try {
        // Only a `std::exception` is caught here; anything else travels on to the caller.
        action();
    } catch (const std::exception& exception) {
        Log::Info("A routine of {} ends: {}", ReadableTypeName(name), exception.what());
        isDropped = true;
    }
}

RoutineHandle StartRoutineEx(Component& component, Routine routine, std::shared_ptr<RoutineController>& controller) {
    // Checked before `controller` is assigned, so a refused call leaves the caller's old one in
    // place.
    if (!routine) throw std::invalid_argument("routine");
    controller = std::make_shared<RoutineController>(std::move(routine), component);
    return component.Start(controller->Start());
}

} // namespace game
