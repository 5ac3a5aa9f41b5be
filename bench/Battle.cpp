// A whole copy of the game as the master of a battle with nine bots. The yardstick stands in Physics.cpp.
#include <benchmark/benchmark.h>

#include <ctime>

#include "app/playtest/Pictures.h"
#include "app/playtest/Pilot.h"
#include "app/playtest/Soak.h"
#include "engine/display/Display.h"
#include "engine/render/Rendering.h"
#include "support/Folders.h"

namespace {

constexpr int MINUTE = 3000; ///< frames

struct Fight {
    explicit Fight(const std::string& map = "scnb_zgm_canyon", bool isSeen = false)
        : player(stage.Add({.isAtDesk = true, .canTakePictures = isSeen})) {
        player.AwaitHangar();
        player.beforeFrame = playtest::Pilot();
        player.ChooseBattle(map);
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

/// Of processor time, that of all threads together.
double Milliseconds(std::clock_t ticks) { return 1000.0 * static_cast<double>(ticks) / CLOCKS_PER_SEC; }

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
        Report(state, Milliseconds(worst), "ms");
    }
}
BENCHMARK(WorstFrame)->Name("report/battleWorstFrame")->Iterations(1);

struct DrawingCost {
    double mostDraws = 0;
    double meanMilliseconds = 0;
};

/// One picture a second of the fight, at the quality level that this machine starts with.
DrawingCost CostOn(const std::string& map) {
    constexpr int PICTURES = 20;
    Fight fight(map, true);
    fight.UntilAllFight();
    auto& rendering = fight.player.Game().Use<engine::Rendering>();
    const auto draw = [&] {
        rendering.drawsEachFrame = true;
        fight.stage.Frame();
        rendering.drawsEachFrame = false;
    };
    DrawingCost cost;
    for (int picture = 0; picture < PICTURES; ++picture) {
        fight.stage.RunFor(1);
        draw(); // as in a running game, the frame before has made the programs and copied the meshes
        const std::clock_t start = std::clock();
        draw();
        cost.meanMilliseconds += Milliseconds(std::clock() - start) / PICTURES;
        cost.mostDraws = std::max<double>(cost.mostDraws, rendering.GetDisplay()->Counts().draws);
    }
    return cost;
}

/// The figure of the dearest map; those of all maps are its counters.
void Drawing(benchmark::State& state, double DrawingCost::*figure, const char* unit) {
    for (auto _ : state) {
        double worst = 0;
        for (const std::string& map : playtest::BATTLE_MAPS) {
            const double own = CostOn(map).*figure;
            state.counters[map] = own;
            worst = std::max(worst, own);
        }
        Report(state, worst, unit);
    }
}
BENCHMARK_CAPTURE(Drawing, , &DrawingCost::mostDraws, "draws")
    ->Name("report/battleDraws")
    ->Iterations(1)
    ->Repetitions(2);
BENCHMARK_CAPTURE(Drawing, , &DrawingCost::meanMilliseconds, "ms")
    ->Name("report/battleDrawing")
    ->Iterations(1)
    ->Repetitions(3);

} // namespace
