#pragma once
#include <chrono>
#include <mutex>
#include <string>

#include "server/Endpoints.h"
#include "server/HttpServer.h"
#include "server/Misbehaviour.h"

namespace server {

struct ServerOptions {
    std::string address = HttpServer::LOOPBACK;
    int port = 0;              ///< 0: any free one
    std::string dataFolder;    ///< accounts
    std::string contentFolder; ///< content/server of this tree
    std::string bundlesFolder; ///< packed content, with the platform's folder in it
    std::string signatureKey;  ///< shared with the game
    std::string realtimeRegion = "local";
    ServerClock clock = [] { return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()); };
};

/// The game's server for one machine: accounts, options, battle books, translations and bundles.
class GameServer {
public:
    /// Throws when the content, the port or the key is missing.
    explicit GameServer(ServerOptions options);

    int Port() const { return http.Port(); }
    std::string Url() const;

    /// From now on, until told otherwise. Any thread may call it.
    void Misbehave(Misbehaviour misbehaviour);

private:
    HttpAnswer Answer(const HttpQuery& query);
    HttpAnswer AnswerPost(const HttpQuery& query, Misbehaviour::Kind fault);
    HttpAnswer AnswerGet(const std::string& path) const;
    /// The reply of the endpoint, or why there is none.
    engine::Value::Table Run(const Endpoint& endpoint, const engine::Form& form);

    ServerOptions options;
    ServerContent content;
    engine::Folder bundles;
    Accounts accounts;
    std::vector<Endpoint> endpoints;
    std::mutex mutex;
    Misbehaviour misbehaviour;
    HttpServer http; ///< begins when all else is there, ends first
};

} // namespace server
