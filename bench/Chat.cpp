// A poll of the chat that brings ten lines, on a server with 100,000 accounts. The yardstick is the same with 100.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "support/Folders.h"

using namespace engine;

namespace {

constexpr int LINES = 10;

/// Copies of the first account. Every tenth commands a clan with one line in its room, and each has a blacklist.
void Populate(const std::string& file, int accounts) {
    server::Database database(file);
    server::Database::Transaction transaction(database);
    database.Run(R"(WITH RECURSIVE numbers (n) AS (SELECT 2 UNION ALL SELECT n + 1 FROM numbers WHERE n < ?)
                    INSERT INTO accounts (device, sessionKey, profile) SELECT n, n, profile FROM numbers, accounts WHERE id = 1)",
                 {accounts});
    database.Run("INSERT INTO clans SELECT id, id, id, '', 'star', id FROM accounts WHERE id % 10 = 0");
    database.Run("INSERT INTO clanMembers SELECT commander, id, 0 FROM clans");
    database.Run("INSERT INTO chatBlacklist SELECT id, id + 1 FROM accounts");
    database.Run("INSERT INTO chatMessages SELECT NULL, 'clan/' || id, commander, 0, 'Hello', 0 FROM clans");
    database.Run("INSERT INTO chatMessages SELECT NULL, 'country/xx', id, 0, 'Hello', 0 FROM accounts WHERE id % ? = 0",
                 {accounts / LINES});
    transaction.Commit();
}

server::HttpQuery Signed(const char* path, const std::string& body) {
    return {true, path, body, SignRequest("key", body)};
}

/// A server in a folder of its own, and the poll of its first player.
struct Town {
    explicit Town(int accounts) {
        const server::ServerOptions options{.listens = false,
                                            .dataFolder = folder,
                                            .contentFolder = ProjectFolder() + "/content/server",
                                            .bundlesFolder = folder,
                                            .signatureKey = "key"};
        const std::string device = server::GameServer(options).CreateAccount({}).device;
        Populate(folder + "/server.db", accounts);
        gameServer.emplace(options);
        const Value start =
            ReadJson(gameServer->Answer(Signed("/options/load", "SystemInfo=&device=" + device)).body).value;
        poll = Signed("/chat/getMessages", "requestNum=1&token=" + start["token"].AsText());
    }
    ~Town() {
        gameServer.reset();
        std::filesystem::remove_all(folder);
    }

    std::string folder = std::filesystem::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    std::optional<server::GameServer> gameServer;
    server::HttpQuery poll;
};

template <int ACCOUNTS>
void ChatPoll(benchmark::State& state) {
    static Town town(ACCOUNTS);
    const Value reply = ReadJson(town.gameServer->Answer(town.poll).body).value;
    if (reply["messages"]["country"]["messages"].AsList().size() != LINES) state.SkipWithError("lines are missing");
    for (auto _ : state) benchmark::DoNotOptimize(town.gameServer->Answer(town.poll));
}
BENCHMARK(ChatPoll<100'000>)->Name("chatPoll/ours");
BENCHMARK(ChatPoll<100>)->Name("chatPoll/yardstick");

} // namespace
