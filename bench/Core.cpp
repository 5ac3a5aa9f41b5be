/*
 * Sets the engine's frame, event, reference and coroutine mechanisms beside plain C++ or sigc++
 * code of comparable work. The two halves of a pair share a prefix in their names and end in ours
 * and yardstick. Setup stands before the timed loop, so only the repeated step is measured. A
 * frame of an App without objects is timed too, as the fixed part of the cost.
 */
#include <benchmark/benchmark.h>
#include <sigc++/sigc++.h>

#include <coroutine>

#include "PlainObject.h"
#include "engine/core/App.h"

using namespace engine;

namespace {

// Doesn't override OnFrame, so it adds components to the objects without adding work of its own to
// the frame.
template <int N>
class Silent : public Component {
public:
    int value = N;
};
class Counting : public Component {
public:
    void OnFrame() override { ++count; }
    int count = 0;
};

void FrameOurs(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    // Gives 20 x 16 = 320 counting components and 20 x 15 = 300 silent ones.
    for (int i = 0; i < 20; ++i) {
        SceneObject& object = app.Create("object");
        for (int k = 0; k < 16; ++k) object.Add<Counting>();
        for (int k = 0; k < 15; ++k) object.Add<Silent<1>>();
    }
    for (auto _ : state) app.Frame();
}
BENCHMARK(FrameOurs)->Name("frame/ours");

void EmptyFrame(benchmark::State& state) {
    App app;
    for (auto _ : state) app.Frame();
}
BENCHMARK(EmptyFrame)->Name("report/emptyFrame");

void FrameYardstick(benchmark::State& state) {
    std::vector<std::unique_ptr<PlainObject>> objects;
    // As many objects as FrameOurs has counting components.
    for (int i = 0; i < 320; ++i) objects.push_back(PlainObject::Make());
    for (auto _ : state) {
        for (auto& object : objects) object->OnFrame();
        // Makes the compiler treat memory as read and changed here, so it can't merge the counting
        // of several passes.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(FrameYardstick)->Name("frame/yardstick");

class Listener : public Component, public sigc::trackable {
public:
    void Hear(int number) { sum += number; }
    long sum = 0;
};

void EventOurs(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    Event<int> event;
    for (int i = 0; i < 10; ++i) event.Add(On<&Listener::Hear>(&app.Create("listener").Add<Listener>()));
    for (auto _ : state) event.Raise(1);
}
BENCHMARK(EventOurs)->Name("event/ours");

void EventYardstick(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    sigc::signal<void, int> signal;
    for (int i = 0; i < 10; ++i) signal.connect(sigc::mem_fun(app.Create("listener").Add<Listener>(), &Listener::Hear));
    for (auto _ : state) signal.emit(1);
}
BENCHMARK(EventYardstick)->Name("event/yardstick");

void RefOurs(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    std::vector<Ref<SceneObject>> references;
    for (int i = 0; i < 1000; ++i) references.emplace_back(&app.Create("object"));
    for (auto _ : state) {
        int living = 0;
        for (const auto& reference : references) living += reference ? 1 : 0;
        benchmark::DoNotOptimize(living);
    }
}
BENCHMARK(RefOurs)->Name("ref/ours");

void RefYardstick(benchmark::State& state) {
    // Four bytes of generation and 60 of filler, so that each check reads from a place of its own
    // in memory.
    struct Target {
        std::uint32_t generation = 1;
        char rest[60];
    };
    // Counts as living while the number copied at the start equals the target's. Nothing changes
    // either here, so all 1000 checks succeed.
    struct Plain {
        Target* target;
        std::uint32_t generation;
    };
    std::vector<std::unique_ptr<Target>> targets;
    std::vector<Plain> references;
    for (int i = 0; i < 1000; ++i) {
        targets.push_back(std::make_unique<Target>());
        references.push_back({targets.back().get(), 1});
    }
    for (auto _ : state) {
        int living = 0;
        for (const auto& reference : references) living += reference.target->generation == reference.generation ? 1 : 0;
        benchmark::DoNotOptimize(living);
    }
}
BENCHMARK(RefYardstick)->Name("ref/yardstick");

constexpr int ROUTINES = 1000;

class Waiter : public Component {
public:
    // Never ends: each resumption adds one to count and yields again.
    Routine Run() {
        for (;;) {
            ++count;
            co_yield NextFrame;
        }
    }
    long count = 0;
};

void RoutineOurs(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    Waiter& waiter = app.Create("object").Add<Waiter>();
    for (int i = 0; i < ROUTINES; ++i) waiter.Start(waiter.Run());
    for (auto _ : state) app.Frame();
}
BENCHMARK(RoutineOurs)->Name("routine/ours");

// The least that a coroutine needs: a handle and no owner. It suspends before its first statement,
// so creating one counts nothing until the first resume.
struct Bare {
    struct promise_type {
        Bare get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(int) noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<promise_type> handle;
};

Bare Count(long* count) {
    for (;;) {
        ++*count;
        co_yield 0;
    }
}

void RoutineYardstick(benchmark::State& state) {
    long count = 0;
    std::vector<Bare> routines;
    // Each coroutine keeps this pointer in its frame, so count must outlive them all.
    for (int i = 0; i < ROUTINES; ++i) routines.push_back(Count(&count));
    for (auto _ : state) {
        for (auto& routine : routines) routine.handle.resume();
    }
    // Count never returns and Bare has no destructor, so the frames have to be freed by hand.
    for (auto& routine : routines) routine.handle.destroy();
}
BENCHMARK(RoutineYardstick)->Name("routine/yardstick");

} // namespace
