#pragma once
#include <mutex>
#include <optional>
#include <string>

#include "engine/random/RandomStream.h"
#include "engine/storage/FolderLock.h"
#include "server/Endpoints.h"
#include "server/HttpServer.h"
#include "server/StagedFault.h"
#include "server/Throttle.h"

namespace server {

struct ServerOptions {
    std::string address = HttpServer::LOOPBACK;
    int port = 0;                     ///< 0: any free one
    bool listens = true;              ///< otherwise it is asked through `Answer` alone
    std::string dataFolder;           ///< accounts
    std::string contentFolder;        ///< content/server of this tree
    std::string bundlesFolder;        ///< packed content, with the platform's folder in it
    std::string signatureKey;         ///< shared with the game
    engine::Value changedOptions{};   ///< laid over the options of the content, table by table
    std::string sibling{};            ///< the kind of vehicle of another product, whose options it serves
    bool allowsTestPurchases = false; ///< believes the game's stand-in of a store: everything in the bank is free
    int connectionsPerAddress = HttpLimits().connectionsPerAddress;
    std::string realtimeRegion = "local";
    std::optional<std::uint64_t> seed{}; ///< makes the draws of the wheel repeat; else the system gives one
    ServerClock clock = LastingClock();
};

/// The game's server for one machine: accounts, options, battle books, translations and bundles.
class GameServer {
public:
    /// Throws when the content, the port or the key is missing, or its data is damaged, in use or not writable.
    explicit GameServer(ServerOptions options);

    int Port() const { return http.value().Port(); }
    std::string Url() const;

    /// From now on, until told otherwise. Any thread may call it.
    void Misbehave(StagedFault stagedFault);
    /// All of it on the caller's thread.
    HttpAnswer Answer(const HttpQuery& query);

    // For whoever runs the server.
    /// A new player whose profile differs in these values.
    Account CreateAccount(const engine::Value::Table& changes);
    /// Does what a request of that player would, in one transaction. Throws when the deed fails the call.
    void ActFor(int id, const std::function<void(Call&)>& deed);
    std::optional<Account> StoredAccount(int id);

private:
    Account NewAccount();
    /// Leaves what is slow to the answer's `later`.
    HttpAnswer Attempt(const HttpQuery& query, Passwords passwords);
    HttpAnswer Route(const HttpQuery& query, Passwords& passwords);
    HttpAnswer AnswerPost(const HttpQuery& query, StagedFault::Kind fault, Passwords& passwords);
    HttpAnswer AnswerGet(const HttpQuery& query);
    /// The reply of the endpoint, or why there is none.
    engine::Value::Table Run(const Endpoint& endpoint, const HttpQuery& query, const engine::Form& form,
                             Passwords& passwords);

    ServerOptions options;
    ServerContent content;
    engine::Folder bundles;
    engine::FolderLock dataLock;
    Database database;
    Accounts accounts;
    std::vector<Endpoint> endpoints;
    engine::RandomStream luck;
    std::mutex mutex;
    StagedFault stagedFault;
    PasswordAttempts passwordAttempts;
    Throttle foreignKeys{1, 60};    ///< log lines for each address
    Throttle starts{100, 10};       ///< log lines for each address
    Throttle leavings{30, 60};      ///< of each address, in the log and on the disk
    Throttle newcomers{8192, 1};    ///< accounts of each address
    std::optional<HttpServer> http; ///< begins when all else is there, ends first
};

} // namespace server
