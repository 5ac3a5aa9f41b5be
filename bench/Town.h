/*
 * Prepares a game server on a temporary database with as many accounts as a benchmark wants. A
 * first, short-lived server creates account 1; its profile is then copied in SQL, and the caller
 * adds rows within the same transaction. Only after that does the lasting server start and hand
 * out the token that Query puts into each later request. Ask passes a request straight to the
 * server, without a socket, and parses the reply.
 */
#pragma once
#include <filesystem>

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "support/Folders.h"

/// A game server with many accounts in a folder of its own, and the session of its first player.
struct Town {
    static constexpr rules::UnixSecond NOW{1'800'000'000};

    /// The accounts are copies of a new one; `furnish` adds what is measured.
    Town(int accounts, void (*furnish)(server::Database& database, int accounts)) {
        const server::ServerOptions options{.listens = false,
                                            .dataFolder = folder,
                                            .contentFolder = ProjectFolder() + "/content/server",
                                            .bundlesFolder = folder,
                                            .signatureKey = "key",
                                            .clock = [] { return NOW; }};
        // This server is gone at the end of the statement, before the database is opened by hand
        // below.
        const std::string device = server::GameServer(options).CreateAccount({}).device;
        {
            server::Database database(folder + "/server.db");
            server::Database::Transaction transaction(database);
            // Counting starts at 2 because account 1 exists already: with 3 accounts wanted, it
            // adds those with the session keys 2 and 3.
            database.Run(
                R"(WITH RECURSIVE numbers (n) AS (SELECT 2 UNION ALL SELECT n + 1 FROM numbers WHERE n < ?)
                   INSERT INTO accounts (sessionKey, profile) SELECT n, profile FROM numbers, accounts WHERE id = 1)",
                {accounts});
            furnish(database, accounts);
            transaction.Commit();
        }
        gameServer.emplace(options);
        token = Ask(Query("/options/load", "SystemInfo=&device=" + device))["token"].AsText();
    }
    ~Town() {
        // The server goes first, so that it has let go of its files when the folder is removed.
        gameServer.reset();
        std::filesystem::remove_all(folder);
    }

    server::HttpQuery Query(const char* path, const std::string& fields) const {
        const std::string body = fields + "&token=" + token;
        // Signed over the finished body, token included, with the signatureKey of the options.
        return {true, path, body, engine::SignRequest("key", body)};
    }
    engine::Value Ask(const server::HttpQuery& query) { return engine::ReadJson(gameServer->Answer(query).body).value; }

    std::string folder = std::filesystem::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    std::optional<server::GameServer> gameServer;
    std::string token;
};
