/*
 * Runs the coroutines of routines and tasks in parts, each up to its next wait. `Run` executes the
 * first part at once; `Resume` then executes, phase by phase, those whose wait is over. An ended
 * entry stays in `entries` with an empty frame, because walks address entries by index; Sweep
 * removes such entries once no walk is under way.
 */
#include "engine/core/Scheduler.h"

#include "engine/core/App.h"

namespace engine {

void Scheduler::Run(std::coroutine_handle<> frame, WaitingCode& code, std::shared_ptr<CodeState> state,
                    Component* owner) {
    // Set before the first part runs, so that the code can already be stopped from inside it.
    state->scheduler = this;
    if (owner) ++owner->routines;
    entries.push_back({.frame = frame, .code = &code, .state = std::move(state), .owner = owner});
    ++walks;
    Execute(entries.size() - 1);
    --walks;
    Sweep();
}

bool Scheduler::IsOver(const Entry& entry, Phase phase) const {
    switch (entry.kind) {
        // A wait begun in frame 7 is not over before frame 8. The timed waits keep this rule too,
        // so even zero seconds last until the next frame.
        case Wait::Kind::NextFrame: return phase == Phase::Frame && entry.since < clocks.frame;
        case Wait::Kind::Seconds: return phase == Phase::Frame && entry.since < clocks.frame && clocks.now >= entry.due;
        case Wait::Kind::RealSeconds:
            return phase == Phase::Frame && entry.since < clocks.frame && clocks.real >= entry.due;
        // No frame check here, which lets a chain of waiting code go on within one frame. The
        // completion isn't null, as such a wait doesn't suspend.
        case Wait::Kind::Until: return phase == Phase::Frame && entry.code->wait.completion->IsDone();
        case Wait::Kind::NextPhysicsStep: return phase == Phase::PhysicsStep;
        case Wait::Kind::EndOfFrame: return phase == Phase::EndOfFrame;
    }
    return false;
}

void Scheduler::Resume(Phase phase) {
    bool& isAwaited = awaited[static_cast<std::size_t>(phase)];
    if (!isAwaited) return;
    isAwaited = phase == Phase::Frame; // set again by whoever yields such a wait
    ++walks;
    // Code started during this walk lies beyond `count`, so its new wait isn't ended by the same
    // phase.
    const std::size_t count = entries.size();
    hasEnded = false;
    for (std::size_t i = 0; i < count; ++i) {
        if (entries[i].frame && IsOver(entries[i], phase)) Execute(i);
    }
    // Whoever waits for one that has just ended goes on in the same frame, however long the chain.
    while (phase == Phase::Frame && hasEnded) {
        // Repeats until a pass ends nothing. If A waits for B and B for C, stored in that order,
        // and C ends in the walk above, the first pass resumes B and the second A.
        hasEnded = false;
        for (std::size_t i = 0; i < entries.size(); ++i) {
            const Entry& entry = entries[i];
            if (entry.frame && !entry.isExecuting && entry.kind == Wait::Kind::Until && IsOver(entry, phase))
                Execute(i);
        }
    }
    --walks;
    Sweep();
}

void Scheduler::Execute(std::size_t index) {
    Entry* entry = &entries[index];
    // Only tasks are checked here; entries with an owner are ended through StopAll.
    if (!entry->owner && HasLostObject(*entry)) {
        End(index);
        return;
    }
    entry->isExecuting = true;
    entry->frame.resume(); // may start others, which moves the entries
    // The index still holds, since Sweep removes nothing while `walks` is above 0.
    entry = &entries[index];
    entry->isExecuting = false;
    if (entry->mustStop || entry->frame.done()) {
        End(index);
        return;
    }
    const Wait& wait = entry->code->wait;
    entry->kind = wait.kind;
    entry->since = clocks.frame;
    if (wait.kind == Wait::Kind::NextPhysicsStep) awaited[static_cast<std::size_t>(Phase::PhysicsStep)] = true;
    if (wait.kind == Wait::Kind::EndOfFrame) awaited[static_cast<std::size_t>(Phase::EndOfFrame)] = true;
    // A wait of 2 seconds begun at 10 is due at 12.
    if (wait.kind == Wait::Kind::Seconds) entry->due = clocks.now + Clocks::FromSeconds(wait.seconds);
    if (wait.kind == Wait::Kind::RealSeconds) entry->due = clocks.real + Clocks::FromSeconds(wait.seconds);
}

bool Scheduler::HasLostObject(const Entry& task) {
    const Component* self = task.code->owner.Get();
    // The object's memory is still readable through the Pin in `owner`. `since` is set after each
    // part that ends in a wait.
    return task.since >= 0 && self && self->IsGone() && !task.code->wait.goesOnAnyway;
}

void Scheduler::End(std::size_t index) {
    // The slot is emptied first: destructors run by `destroy` may call Stop, which then finds no
    // frame to end twice.
    Entry ended = std::exchange(entries[index], {});
    mustSweep = true;
    hasEnded = true;
    if (ended.owner) --ended.owner->routines;
    // Copied because destroying the frame also destroys the promise that holds it.
    const std::exception_ptr error = ended.code->error;
    if (error && !ended.code->HasForeignError()) {
        try {
            // LogCaught needs an exception being handled, so it is thrown again just for the log.
            std::rethrow_exception(error);
        } catch (...) {
            const Component* self = ended.code->owner.Get();
            LogCaught(self ? typeid(*self).name() : "task");
        }
    }
    ended.frame.destroy();
    // Comes after `destroy`, so whoever waits sees the end only when the code's locals are gone.
    ended.state->Finish(error);
}

void Scheduler::StopAt(std::size_t index) {
    Entry& entry = entries[index];
    if (!entry.frame) return;
    if (entry.isExecuting) {
        // A running frame can't be destroyed; Execute ends it as soon as it suspends.
        entry.mustStop = true;
    } else {
        End(index);
    }
}

void Scheduler::Stop(const CodeState& state) {
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (entries[i].state.get() == &state) StopAt(i);
    }
    Sweep();
}

void Scheduler::StopAll(const Component& owner) {
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (entries[i].owner == &owner) StopAt(i);
    }
    Sweep();
}

void Scheduler::StopEverything() {
    for (std::size_t i = 0; i < entries.size(); ++i) StopAt(i);
    Sweep();
}

void Scheduler::Sweep() {
    // With nested walks, the outermost one does the removal.
    if (walks > 0 || !mustSweep) return;
    mustSweep = false;
    std::erase_if(entries, [](const Entry& entry) { return !entry.frame; });
}

} // namespace engine
