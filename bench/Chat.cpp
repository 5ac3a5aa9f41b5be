// A poll of the chat that brings ten lines, on a server with 100,000 accounts. The yardstick is the same with 100.
#include <benchmark/benchmark.h>

#include "Town.h"

using namespace engine;

namespace {

constexpr int LINES = 10;

/// Every tenth player commands a clan with one line in its room, and each has a blacklist.
void Populate(server::Database& database, int accounts) {
    database.Run("INSERT INTO clans SELECT id, id, id, '', 'star', id FROM accounts WHERE id % 10 = 0");
    database.Run("INSERT INTO clanMembers SELECT commander, id, 0 FROM clans");
    database.Run("INSERT INTO chatBlacklist SELECT id, id + 1 FROM accounts");
    database.Run("INSERT INTO chatMessages SELECT NULL, 'clan/' || id, commander, 0, 'Hello', 0 FROM clans");
    database.Run("INSERT INTO chatMessages SELECT NULL, 'country/xx', id, 0, 'Hello', 0 FROM accounts WHERE id % ? = 0",
                 {accounts / LINES});
}

template <int ACCOUNTS>
void ChatPoll(benchmark::State& state) {
    static Town town(ACCOUNTS, Populate);
    const server::HttpQuery poll = town.Query("/chat/getMessages", "requestNum=1");
    const Value reply = town.Ask(poll);
    if (reply["messages"]["country"]["messages"].AsList().size() != LINES) state.SkipWithError("lines are missing");
    for (auto _ : state) benchmark::DoNotOptimize(town.gameServer->Answer(poll));
}
BENCHMARK(ChatPoll<100'000>)->Name("chatPoll/ours");
BENCHMARK(ChatPoll<100>)->Name("chatPoll/yardstick");

} // namespace
