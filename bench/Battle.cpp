// A whole copy of the game as the master of a battle with nine bots. The yardstick stands in Physics.cpp.
#include <benchmark/benchmark.h>

#include <ctime>

#include "app/playtest/Pilot.h"
#include "app/playtest/Soak.h"
#include "engine/display/Display.h"
#include "engine/render/Rendering.h"
#include "support/Folders.h"

namespace {

constexpr int MINUTE = 3000; ///< frames

struct Fight {
    explicit Fight(bool isSeen = false) : player(stage.Add({.isAtDesk = true, .canTakePictures = isSeen})) {
        player.AwaitHangar();
        player.beforeFrame = playtest::Pilot();
        player.ChooseBattle("scnb_zgm_canyon");
        player.AwaitBattle();
    }
    void UntilAllFight() { stage.RunFor(30); }

    playtest::Stage stage{{ProjectFolder(), BundlesFolder()}};
    playtest::Player& player;
};

/// A figure that is no time; bench.sh prints it with this unit.
void Report(benchmark::State& state, double figure, const char* unit) {
    state.counters["figure"] = figure;
    state.SetLabel(unit);
}

void Frames(benchmark::State& state) {
    Fight fight;
    fight.UntilAllFight();
    for (auto _ : state) fight.stage.Frame();
}
BENCHMARK(Frames)->Name("battle/ours")->Iterations(MINUTE);

/// The heap of the game and of its two servers, after a minute of the fight.
void Memory(benchmark::State& state) {
    for (auto _ : state) {
        const double before = playtest::HeapMegabytes();
        Fight fight;
        fight.stage.RunFor(90);
        Report(state, playtest::HeapMegabytes() - before, "MB");
    }
}
BENCHMARK(Memory)->Name("report/battleMemory")->Iterations(1);

/// From the first frame that the player sees: the bots' arrival and their first searches are in it.
void WorstFrame(benchmark::State& state) {
    for (auto _ : state) {
        Fight fight;
        std::clock_t worst = 0;
        for (int frame = 0; frame < 2 * MINUTE; ++frame) {
            const std::clock_t start = std::clock();
            fight.stage.Frame();
            worst = std::max(worst, std::clock() - start);
        }
        Report(state, 1000.0 * static_cast<double>(worst) / CLOCKS_PER_SEC, "ms");
    }
}
BENCHMARK(WorstFrame)->Name("report/battleWorstFrame")->Iterations(1);

/// One picture a second of the fight, at the quality level that this machine starts with.
void Drawing(benchmark::State& state, bool countsDraws) {
    Fight fight(true);
    fight.UntilAllFight();
    auto& rendering = fight.player.Game().Use<engine::Rendering>();
    const auto draw = [&] {
        rendering.drawsEachFrame = true;
        fight.stage.Frame();
        rendering.drawsEachFrame = false;
    };
    int mostDraws = 0;
    for (auto _ : state) {
        state.PauseTiming();
        fight.stage.RunFor(1);
        draw(); // as in a running game, the frame before has made the programs and copied the meshes
        state.ResumeTiming();
        draw();
        mostDraws = std::max(mostDraws, rendering.GetDisplay()->Counts().draws);
    }
    if (countsDraws) Report(state, mostDraws, "draws");
}
BENCHMARK_CAPTURE(Drawing, , true)->Name("report/battleDraws")->Iterations(20);
BENCHMARK_CAPTURE(Drawing, , false)
    ->Name("report/battleDrawing")
    ->Iterations(20)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

} // namespace
