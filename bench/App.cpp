/*
 * Measures what it costs to bring up an App with nine services and run its first frame, in time
 * and in resident memory. The timed loop drops each App at once; afterwards fifty are kept alive
 * together, so that the growth of the process divided by fifty gives the share of one.
 */
#include <benchmark/benchmark.h>

#include <unistd.h>
#include <fstream>
#include <memory>
#include <vector>

#include "engine/animation/Animations.h"
#include "engine/audio/Audio.h"
#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/http/Web.h"
#include "engine/input/InputMapping.h"
#include "engine/physics/world/PhysicsWorld.h"
#include "engine/render/Rendering.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"

using namespace engine;

namespace {

/// An App with its services, all silent, after its first frame.
std::unique_ptr<App> Start() {
    auto app = std::make_unique<App>();
    const App::Scope scope(*app);
    app->Use<Scenes>();
    app->Use<Prefs>();
    app->Use<InputMapping>();
    app->Use<PhysicsWorld>();
    app->Use<Animations>();
    app->Use<Rendering>();
    app->Use<Audio>();
    app->Use<Web>();
    app->Use<Rooms>();
    app->Frame();
    return app;
}

/// Of this process, in MB.
double Memory() {
    // The second number is the resident set in pages: 2560 pages of 4096 bytes come out as 10.
    std::ifstream pages("/proc/self/statm");
    double all = 0, resident = 0;
    pages >> all >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void StartApp(benchmark::State& state) {
    for (auto _ : state) Start();
    const double before = Memory();
    std::vector<std::unique_ptr<App>> apps(50);
    for (auto& app : apps) app = Start();
    state.counters["MB"] = (Memory() - before) / 50;
}
BENCHMARK(StartApp)->Name("report/startApp")->Unit(benchmark::kMicrosecond);

} // namespace
