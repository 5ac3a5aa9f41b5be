// A local event of the game's bus with ten listeners.
#include <benchmark/benchmark.h>
#include <sigc++/sigc++.h>

#include "engine/core/App.h"
#include "game/core/events/Dispatcher.h"

using namespace engine;
using namespace game;

namespace {

constexpr int LISTENERS = 10;

// Serves both benchmarks, so the work at the receiving end is equal. Through sigc::trackable the
// signal drops its slot when the listener is destroyed.
struct Listener : Component, sigc::trackable {
    // The cast is unchecked: whoever sends this event must pass an EventInfo_I, as both loops do.
    void Hear(EventId, const EventInfo* info) { sum += static_cast<const EventInfo_I*>(info)->int1; }
    long sum = 0;
};

void Ours(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    app.Create("Dispatcher").Add<Dispatcher>();
    for (int i = 0; i < LISTENERS; ++i) {
        Dispatcher::Subscribe(EventId::FuelUpdated, On<&Listener::Hear>(&app.Create("listener").Add<Listener>()));
    }
    for (auto _ : state) Dispatcher::Send(EventId::FuelUpdated, EventInfo_I(1));
}
BENCHMARK(Ours)->Name("bus/ours");

void Yardstick(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    sigc::signal<void, EventId, const EventInfo*> signal;
    for (int i = 0; i < LISTENERS; ++i) {
        signal.connect(sigc::mem_fun(app.Create("listener").Add<Listener>(), &Listener::Hear));
    }
    for (auto _ : state) {
        // Made anew in each pass, because the other loop also makes its payload for each Send.
        const EventInfo_I info(1);
        signal.emit(EventId::FuelUpdated, &info);
    }
}
BENCHMARK(Yardstick)->Name("bus/yardstick");

} // namespace
