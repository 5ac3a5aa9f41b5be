#pragma once
#include <cstdint>
#include <exception>
#include <memory>

namespace engine {

/// Something that ends once: a routine, a task, a load, a transfer. Waiting code holds it by a handle.
class Completion : public std::enable_shared_from_this<Completion> {
public:
    virtual ~Completion() = default;

    bool IsDone() const { return isDone; }
    /// Ended by an exception, which is thrown again at the `Until` of whoever waits.
    bool HasFailed() const { return error != nullptr; }
    const std::exception_ptr& Error() const { return error; }

    void Finish(std::exception_ptr failure = nullptr);

private:
    bool isDone = false;
    std::exception_ptr error;
};

/// What waiting code yields: a plain value that a wrapper can hand on.
struct Wait {
    enum class Kind : std::uint8_t { NextFrame, NextPhysicsStep, EndOfFrame, Seconds, RealSeconds, Until };

    Kind kind = Kind::NextFrame;
    bool goesOnAnyway = false; ///< a task goes on after this wait even when its object is gone
    bool isHandedOn = false;   ///< yielded by a wrapper: a failure is thrown in the inner routine, not here
    double seconds = 0;
    Completion* completion = nullptr;
};

inline constexpr Wait NextFrame{Wait::Kind::NextFrame};
inline constexpr Wait NextPhysicsStep{Wait::Kind::NextPhysicsStep};
inline constexpr Wait EndOfFrame{Wait::Kind::EndOfFrame};

/// Game time.
inline Wait Seconds(double seconds) { return {.kind = Wait::Kind::Seconds, .seconds = seconds}; }
/// Real time, which runs on while the game is paused.
inline Wait RealSeconds(double seconds) { return {.kind = Wait::Kind::RealSeconds, .seconds = seconds}; }

/// Until a routine, task, transfer or load is over; goes on at once when it is. Takes a named handle only, since the
/// wait must not outlive it.
template <class Handle>
Wait Until(const Handle& handle) {
    return {.kind = Wait::Kind::Until, .completion = handle.State()};
}
template <class Handle>
Wait Until(const Handle&& handle) = delete;

/// For the rules that clean up or warn: a task goes on after `wait` even when its object is gone by then.
inline Wait Anyway(Wait wait) {
    wait.goesOnAnyway = true;
    return wait;
}

} // namespace engine
