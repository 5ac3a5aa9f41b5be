/*
 * Links coroutines to the Scheduler, which runs their frames and is reached again through
 * CodeState when a handle stops them. Pins count the waiting code that may still read a
 * component's memory, and failures pass from awaited code to whoever waits for it.
 */
#include "engine/core/Routine.h"

#include "engine/core/App.h"
#include "engine/core/Scheduler.h"

namespace engine {

void Completion::Finish(std::exception_ptr failure) {
    error = std::move(failure);
    isDone = true;
}

Pin::Pin(Component* component) : component(component) {
    if (!component) return;
    ++component->pins;
    ++component->object->pins;
}

Pin::~Pin() {
    if (!component) return;
    --component->object->pins;
    --component->pins;
}

WaitingCode::~WaitingCode() = default;

void WaitingCode::KeepAwaited() {
    // Shares ownership, so the Completion outlives handles that are dropped during the wait.
    if (wait.completion) awaited = wait.completion->shared_from_this();
}

void WaitingCode::RethrowFailure() {
    const std::shared_ptr<Completion> over = std::move(awaited);
    // A handed-on wait belongs to an inner routine: its own resume throws the failure, inside the
    // wrapper's `Step`.
    if (!over || !over->HasFailed() || wait.isHandedOn) return;
    // Remembered so that HasForeignError recognises it and Scheduler::End doesn't log it twice.
    awaitedError = over->Error();
    std::rethrow_exception(awaitedError);
}

bool Routine::Step() {
    if (!code || code.done()) return false;
    code.resume();
    if (code.promise().error) std::rethrow_exception(code.promise().error);
    return !code.done();
}

void CodeState::Stop() {
    if (scheduler && !IsDone()) scheduler->Stop(*this);
}

void RoutineHandle::Stop() const {
    if (state) state->Stop();
}

void RunTask(std::coroutine_handle<> frame, WaitingCode& code, std::shared_ptr<CodeState> state) {
    App& app = code.owner.Get() ? code.owner.Get()->HomeApp() : App::Current();
    // Without an owner it isn't counted in `routines`, so StopAll passes it by.
    app.scheduler->Run(frame, code, std::move(state), nullptr);
}

RoutineHandle Component::Start(Routine routine) {
    const auto state = std::make_shared<CodeState>();
    if (!object->IsActive()) {
        Log::Warning("A routine of '{}' was not started: the object is inactive", object->name);
        // Finished at once, so that code waiting for this handle doesn't hang.
        state->Finish();
        return RoutineHandle(state);
    }
    // From here the scheduler destroys the frame; the emptied Routine must not.
    auto code = std::exchange(routine.code, nullptr);
    HomeApp().scheduler->Run(code, code.promise(), state, this);
    return RoutineHandle(state);
}

void Component::StopRoutines() {
    if (routines > 0) HomeApp().scheduler->StopAll(*this);
}

} // namespace engine
