#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Time.h"

namespace engine {

/// Resumes the routines and tasks of one App when their waits are over, in the order in which they were started.
class Scheduler {
public:
    enum class Phase { Frame, PhysicsStep, EndOfFrame };

    explicit Scheduler(const Clocks& clocks) : clocks(clocks) {}
    Scheduler(const Scheduler&) = delete;
    Scheduler& operator=(const Scheduler&) = delete;
    ~Scheduler() { StopEverything(); }

    /// Runs the first part. With an owner it is a routine, which ends with it; without one a task.
    void Run(std::coroutine_handle<> frame, WaitingCode& code, std::shared_ptr<CodeState> state, Component* owner);
    void Resume(Phase phase);
    void Stop(const CodeState& state);
    void StopAll(const Component& owner);
    void StopEverything();

private:
    struct Entry {
        std::coroutine_handle<> frame; ///< none once it has ended
        WaitingCode* code = nullptr;
        std::shared_ptr<CodeState> state;
        Component* owner = nullptr;
        Wait::Kind kind = Wait::Kind::NextFrame;
        std::int64_t since = -1; ///< frame in which it began to wait; none before its first part
        std::int64_t due = 0;
        bool isExecuting = false;
        bool mustStop = false;
    };

    bool IsOver(const Entry& entry, Phase phase) const;
    static bool HasLostObject(const Entry& task);
    void Execute(std::size_t index);
    void End(std::size_t index);
    void StopAt(std::size_t index);
    void Sweep();

    const Clocks& clocks;
    std::vector<Entry> entries;
    std::array<bool, 3> awaited{true, false, false}; ///< by phase: whether looking through the entries can find one
    int walks = 0;
    bool hasEnded = false; ///< since the last look at those who wait for another
    bool mustSweep = false;
};

} // namespace engine
