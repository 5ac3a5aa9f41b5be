/*
 * Measures how fast ReadJson parses a large text, with boost::json on the same text as the
 * yardstick. Options makes that text with the engine's own writer and keeps it, so both parsers
 * get identical bytes.
 */
#include "engine/value/Json.h"

#include <benchmark/benchmark.h>
#include <boost/json.hpp>

using namespace engine;

namespace {

/// About 400 KB shaped like the options that the game loads at its start: a catalogue of tables with prices and texts.
const std::string& Options() {
    static const std::string text = [] {
        Value::List items;
        // Item 21, for example, costs 3150 in gold, since 21 divides by 3, and is hidden, since it
        // divides by 7.
        for (int i = 0; i < 1300; ++i)
            items.push_back(Value::Table{
                {"id", i},
                {"name", "BodyKit_" + std::to_string(i)},
                {"description", "A camouflage for winter maps, number " + std::to_string(i)},
                {"price", Value::Table{{"currency", i % 3 ? "silver" : "gold"}, {"value", i * 150}}},
                {"gain", 0.015 * i},
                {"isHidden", i % 7 == 0},
                {"availabilityLevel", i % 30},
                {"effects",
                 Value::List{Value::Table{{"parameter", "Armor"}, {"modifier", "Product"}, {"value", 1.05}}}},
                {"vehicles", Value::List{1, 2, 3, 5, 8}},
            });
        return WriteJson(Value::Table{{"bodykits", items}});
    }();
    return text;
}

void Ours(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(ReadJson(Options()));
    // Stands after the loop, when the number of iterations is final; the library turns these bytes
    // into a rate.
    state.SetBytesProcessed(int64_t(state.iterations() * Options().size()));
}
BENCHMARK(Ours)->Name("json/ours");

void Yardstick(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(Options()));
    state.SetBytesProcessed(int64_t(state.iterations() * Options().size()));
}
BENCHMARK(Yardstick)->Name("json/yardstick");

} // namespace
