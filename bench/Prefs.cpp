// Typed reads by path from the options that the game loads at its start, against a look-up written by hand.
#include <benchmark/benchmark.h>

#include <fstream>

#include "engine/core/App.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "support/Folders.h"

using namespace engine;
using namespace game;

namespace {

// Reads and parses the file anew at each call, so the benchmarks call it before their loops to
// keep disk and parser out of the time.
Value Options() {
    std::ifstream file(ProjectFolder() + "/content/server/options.json");
    const std::string text(std::istreambuf_iterator<char>(file), {});
    return ReadJson(text, JsonSyntax::Content).value["options"];
}

constexpr const char* SECTION = "GameData";
constexpr const char* KEY = "maxPlayers";

void Ours(benchmark::State& state) {
    const JsonPrefs prefs(Options());
    // Joined once, before the loop, into "GameData/maxPlayers".
    const std::string path = fmt::format("{}/{}", SECTION, KEY);
    // Without this check a renamed option would go unnoticed and the loop would time a miss.
    if (!prefs.Contains(path)) state.SkipWithError("no such option");
    for (auto _ : state) benchmark::DoNotOptimize(prefs.ValueInt(path));
}
BENCHMARK(Ours)->Name("prefs/ours");

void Yardstick(benchmark::State& state) {
    const Value options = Options();
    for (auto _ : state) benchmark::DoNotOptimize(options[SECTION][KEY].AsInt());
}
BENCHMARK(Yardstick)->Name("prefs/yardstick");

void ApplyOptions(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    const Value options = Options();
    for (auto _ : state) {
        // Made anew in each round, so the measured time includes building the JsonPrefs from the
        // parsed options as well as loading them.
        JsonPrefs prefs(options);
        if (!GameData::LoadServerOptions(prefs)) state.SkipWithError("refused");
    }
}
BENCHMARK(ApplyOptions)->Name("report/applyOptions")->Unit(benchmark::kMicrosecond);

} // namespace
