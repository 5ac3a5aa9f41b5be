// The server's answer with all leaderboards and the own places, for a player in the middle of 100,000. The yardstick is
// the same among 100.
#include <benchmark/benchmark.h>

#include <random>

#include "Town.h"
#include "server/boards/Standings.h"
#include "server/boards/Tournament.h"

namespace {

using server::Standings;

/// All have fought this week. Most have little experience, so that many scores are equal.
void Rank(server::Database& database, int accounts) {
    constexpr int MIDDLE = 1000;
    Standings allTime(database, Standings::ALL_TIME, Standings::Of::Players);
    Standings week(database, server::EndOfWeek(Town::NOW), Standings::Of::Players);
    database.Run("UPDATE accounts SET profile = json_set(profile, '$.Experience', ?) WHERE id = 1", {MIDDLE});
    std::mt19937 random(1);
    for (int id = 1; id <= accounts; ++id) {
        const double share = std::uniform_real_distribution(0.0, 2.0)(random);
        const long score = id == 1 ? MIDDLE : std::lround(std::pow(MIDDLE, share));
        allTime.SetScore(id, score);
        week.SetScore(id, score / 10 + 1);
    }
}

template <int ACCOUNTS>
void Board(benchmark::State& state) {
    static Town town(ACCOUNTS, Rank);
    const server::HttpQuery query = town.Query("/statistics/setScore", "requestNum=1&nickName=&score=");
    if (town.Ask(query)["stats"]["week"]["world"]["leaderBoard"].AsList().size() != 17)
        state.SkipWithError("rows are missing");
    for (auto _ : state) benchmark::DoNotOptimize(town.gameServer->Answer(query));
}
BENCHMARK(Board<100'000>)->Name("board/ours");
BENCHMARK(Board<100>)->Name("board/yardstick");

} // namespace
