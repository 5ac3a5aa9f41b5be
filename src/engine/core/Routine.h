#pragma once
#include <coroutine>
#include <optional>
#include <string_view>
#include <utility>

#include "engine/core/Wait.h"

namespace engine {

class Component;
class Scheduler;

/// Keeps the memory of a component and of its scene object while waiting code may still read it.
class Pin {
public:
    explicit Pin(Component* component = nullptr);
    Pin(const Pin&) = delete;
    Pin& operator=(const Pin&) = delete;
    ~Pin();
    Component* Get() const { return component; }

private:
    Component* component;
};

/// The part of a coroutine's frame that routines and tasks share.
class WaitingCode {
public:
    WaitingCode(Component* owner, std::shared_ptr<const void> keptAlive)
        : owner(owner), keptAlive(std::move(keptAlive)) {}
    ~WaitingCode();

    struct Pause {
        WaitingCode& code;
        bool await_ready() const noexcept { return code.IsOverAlready(); }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const {
            if (code.wait.kind == Wait::Kind::Until) code.RethrowFailure();
        }
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }
    Pause yield_value(const Wait& next) {
        wait = next;
        if (wait.kind == Wait::Kind::Until) KeepAwaited();
        return {*this};
    }
    /// g++ 12 generates wrong code for everyday `co_await` expressions, so only `co_yield` is offered.
    void await_transform(auto&&) = delete;

    Wait wait;
    Pin owner;
    std::exception_ptr error;

    /// Whether `error` came from what this code waited for, where it was logged already.
    bool HasForeignError() const { return error && error == awaitedError; }

private:
    bool IsOverAlready() const noexcept {
        return wait.kind == Wait::Kind::Until && (!wait.completion || wait.completion->IsDone());
    }
    void KeepAwaited();
    void RethrowFailure();

    std::shared_ptr<const void> keptAlive;
    std::shared_ptr<Completion> awaited;
    std::exception_ptr awaitedError;
};

namespace detail {

template <class T>
concept SharedObject = requires(T& object) {
    object.shared_from_this();
}
&&!std::is_base_of_v<Component, T>;

/// What a coroutine may take: its own component or shared object first (`this`), then values only, since the caller's
/// references are gone after the first wait.
template <class T>
concept SafeArgument = !std::is_reference_v<T> && !std::is_pointer_v<T> && !std::is_same_v<T, std::string_view>;

template <class T>
concept SafeSelf = std::is_base_of_v<Component, std::remove_cvref_t<T>> || SharedObject<std::remove_cvref_t<T>>;

template <class First = int, class... Rest>
constexpr bool AreSafe() {
    return (SafeArgument<First> || (std::is_lvalue_reference_v<First> && SafeSelf<First>)) &&
           (SafeArgument<Rest> && ...);
}

template <class... Args>
Component* FindOwner(Args&...) {
    return nullptr;
}
template <class Self, class... Args>
requires std::is_base_of_v<Component, Self> Component* FindOwner(Self& self, Args&...) { return &self; }
template <class... Args>
std::shared_ptr<const void> FindShared(Args&...) {
    return nullptr;
}
template <class Self, class... Args>
requires SharedObject<Self> std::shared_ptr<const void> FindShared(Self& self, Args&...) {
    return self.shared_from_this();
}

} // namespace detail

/// Waiting code that belongs to a component: it ends when the object is destroyed or becomes inactive.
/// Started by `Start(Blink(0.4f))`, or stepped by hand by a wrapper that hands its waits on.
class [[nodiscard]] Routine {
public:
    struct Promise : WaitingCode {
        template <class... Args>
        explicit Promise(Args&... args) : WaitingCode(detail::FindOwner(args...), detail::FindShared(args...)) {}
        Routine get_return_object() { return Routine(std::coroutine_handle<Promise>::from_promise(*this)); }
        void return_void() noexcept {}
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : code(std::exchange(other.code, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(code, other.code);
        return *this;
    }
    ~Routine() {
        if (code) code.destroy();
    }

    explicit operator bool() const { return code != nullptr; }
    /// Runs the next part; false when it was the last. A failure is thrown here.
    bool Step();
    /// What it waits for now, to be yielded unchanged. Ask only after a `Step` that returned true.
    Wait Pending() const {
        Wait wait = code.promise().wait;
        wait.isHandedOn = true;
        return wait;
    }

private:
    friend class Component;
    explicit Routine(std::coroutine_handle<Promise> code) : code(code) {}
    std::coroutine_handle<Promise> code;
};

/// The end of a started routine or task.
class CodeState : public Completion {
public:
    void Stop();

private:
    friend class Scheduler;
    Scheduler* scheduler = nullptr; ///< lives as long as the App
};

/// A started routine: can be stopped, also by itself from inside, and waited for.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<CodeState> state) : state(std::move(state)) {}

    void Stop() const;
    bool IsDone() const { return !state || state->IsDone(); }
    bool HasFailed() const { return state && state->HasFailed(); }
    explicit operator bool() const { return state != nullptr; }
    Completion* State() const { return state.get(); }

private:
    std::shared_ptr<CodeState> state;
};

/// Thrown where the result of a task is read that was stopped or lost its object before it had one.
struct NoResult : std::logic_error {
    NoResult() : std::logic_error("the task ended without a result") {}
};

template <class T>
class TaskState : public CodeState {
public:
    std::optional<T> result;
};
template <>
class TaskState<void> : public CodeState {};

/// A started task: can be stopped, waited for, and asked for its result.
template <class T = void>
class TaskHandle : public RoutineHandle {
public:
    TaskHandle() = default;
    explicit TaskHandle(std::shared_ptr<TaskState<T>> state) : RoutineHandle(state), typed(state.get()) {}

    /// After the wait. A task that was stopped has none.
    bool HasResult() const requires(!std::is_void_v<T>) { return typed && typed->result.has_value(); }
    decltype(auto) Result() const requires(!std::is_void_v<T>) {
        if (!HasResult()) throw NoResult();
        return (*typed->result);
    }

private:
    TaskState<T>* typed = nullptr;
};

namespace detail {
template <class T>
struct TaskPromise : WaitingCode {
    using WaitingCode::WaitingCode;
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
    void return_value(T value) { state->result.emplace(std::move(value)); }
};
template <>
struct TaskPromise<void> : WaitingCode {
    using WaitingCode::WaitingCode;
    std::shared_ptr<TaskState<void>> state = std::make_shared<TaskState<void>>();
    void return_void() noexcept {}
};
} // namespace detail

/// Waiting code that belongs to the App: it goes on when its object is inactive, and ends at the first wait that is
/// over after its object's destruction, but for waits under `Anyway`. Started by `StartTask(Save())`.
template <class T = void>
class [[nodiscard]] Task {
public:
    struct Promise : detail::TaskPromise<T> {
        template <class... Args>
        explicit Promise(Args&... args)
            : detail::TaskPromise<T>(detail::FindOwner(args...), detail::FindShared(args...)) {}
        Task get_return_object() { return Task(std::coroutine_handle<Promise>::from_promise(*this)); }
    };

    Task(Task&& other) noexcept : code(std::exchange(other.code, nullptr)) {}
    Task& operator=(Task&&) = delete;
    ~Task() {
        if (code) code.destroy();
    }

private:
    template <class U>
    friend TaskHandle<U> StartTask(Task<U> task);
    explicit Task(std::coroutine_handle<Promise> code) : code(code) {}
    std::coroutine_handle<Promise> code;
};

/// Hands a coroutine to the App; runs its first part.
void RunTask(std::coroutine_handle<> frame, WaitingCode& code, std::shared_ptr<CodeState> state);

/// The first part runs inside this call.
template <class T>
TaskHandle<T> StartTask(Task<T> task) {
    auto code = std::exchange(task.code, nullptr);
    TaskHandle<T> handle(code.promise().state);
    RunTask(code, code.promise(), code.promise().state);
    return handle;
}

} // namespace engine

template <class... Args>
struct std::coroutine_traits<engine::Routine, Args...> {
    static_assert(
        engine::detail::AreSafe<Args...>(),
        "a routine takes its parameters by value: references, pointers and string views are gone after a wait");
    using promise_type = engine::Routine::Promise;
};

template <class T, class... Args>
struct std::coroutine_traits<engine::Task<T>, Args...> {
    static_assert(engine::detail::AreSafe<Args...>(),
                  "a task takes its parameters by value: references, pointers and string views are gone after a wait");
    using promise_type = typename engine::Task<T>::Promise;
};
