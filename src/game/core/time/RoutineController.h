#pragma once
#include <functional>
#include <memory>

#include "engine/core/Component.h"
#include "engine/value/Enum.h"

namespace game {

ENUM(RoutineState, int, Ready = 0, Running = 1, Paused = 2, Finished = 3)

/// Holds, resumes and ends one routine from outside. Each takes effect when the wait that the routine is in is over.
class RoutineController : public std::enable_shared_from_this<RoutineController> {
public:
    /// `component` is the one that the routine will run on.
    RoutineController(engine::Routine routine, const engine::Component& component)
        : name(typeid(component).name()), routine(std::move(routine)) {}

    /// The routine under this control, to be started once.
    engine::Routine Start() { return Run(std::move(routine)); }
    void Pause() { state = RoutineState::Paused; }
    void Resume() { state = RoutineState::Running; }
    void Stop() { state = RoutineState::Finished; }
    RoutineState State() const { return state; }

    /// To be called by the routine itself: when `action` throws, the routine ends after its present step.
    void TryExecute(const std::function<void()>& action);

private:
    /// The routine lives in this coroutine and not in the controller: its component may own the controller.
    engine::Routine Run(engine::Routine inner);

    const char* name; ///< of the component's type
    engine::Routine routine;
    RoutineState state = RoutineState::Ready;
    bool isDropped = false;
};

/// Starts a routine under a new controller, which is there before the routine's first step.
engine::RoutineHandle StartRoutineEx(engine::Component& component, engine::Routine routine,
                                     std::shared_ptr<RoutineController>& controller);

} // namespace game
