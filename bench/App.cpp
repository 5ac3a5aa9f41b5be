#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/core/App.h"

using namespace engine;

namespace {

/// From nothing to the end of the first frame of a silent App.
void StartApp(benchmark::State& state) {
    for (auto _ : state) {
        App app;
        App::Scope scope(app);
        app.Create("object");
        app.Frame();
    }
    const auto before = mallinfo2().uordblks;
    App app;
    App::Scope scope(app);
    app.Frame();
    state.counters["bytes"] = static_cast<double>(mallinfo2().uordblks - before);
}
BENCHMARK(StartApp)->Name("report/startApp")->Unit(benchmark::kMicrosecond);

} // namespace
