#include <benchmark/benchmark.h>

#include "app/playtest/Pilot.h"
#include "app/playtest/Stage.h"
#include "engine/display/Display.h"
#include "engine/render/Rendering.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// One frame of a fight of ten in the canyon, 1280 x 720 at the first quality, with the time of all threads: without a
/// graphics card that is the whole cost of drawing.
void BattleDrawing(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    playtest::Stage stage({ProjectFolder(), BundlesFolder()});
    playtest::Player& player = stage.Add({.isAtDesk = true, .canTakePictures = true});
    player.AwaitHangar();
    player.beforeFrame = playtest::Pilot();
    player.ChooseBattle("scnb_zgm_canyon");
    player.AwaitBattle();
    stage.RunFor(20); // the teams meet at the mine

    const App::Scope scope(player.Game());
    Rendering& rendering = player.Game().Use<Rendering>();
    if (!rendering.GetDisplay()) return state.SkipWithError("no display");
    rendering.drawsEachFrame = true;
    const auto draw = [&] {
        rendering.OnDraw();
        benchmark::DoNotOptimize(rendering.GetDisplay()->Picture()); // waits until it is drawn
    };
    draw(); // compiles the programs and uploads the meshes
    for (auto _ : state) draw();
    state.counters["battleDraws"] = rendering.GetDisplay()->Counts().draws;
    state.counters["triangles"] = rendering.GetDisplay()->Counts().triangles;
}
BENCHMARK(BattleDrawing)->Name("report/battleDrawing")->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

} // namespace
