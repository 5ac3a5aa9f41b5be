#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/data/Product.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpRequest.h"

namespace game::Http {

/// The client of the game's own server: which region was chosen, the login's token, and the making of requests.
class Manager : public engine::Component, public Singleton<Manager, SecondCopy::LosesObject> {
public:
    static constexpr std::size_t DEBUG_MESSAGE_MAX_LENGTH = 16300;
    static constexpr const char* ROUTE_PROFILE = "/public/profile/";
    static constexpr const char* ROUTE_RESETPASSWORD = "/public/resetPassword/";
    static constexpr const char* ROUTE_SUPPORT = "/public/profile/feedback";

    /// The client's component, made at first use; it lives on when the scene changes.
    static Manager& Instance();

    static std::string CurrentServer() { return server->Url(); }
    static const std::string& CurrentDomain() { return server->domain; }
    static const std::string& NetworkPostfix() { return server->networkPostfix; }
    static WorldRegion CurrentRegion() { return server->region; }
    static void SetRegion(WorldRegion region);
    /// Null when there is none; a deployment knows only the servers of its own product.
    static const Server* GetServer(Interface iface, WorldRegion region);
    /// Those that a player may choose.
    static std::vector<Server> GetAvailableServers();

    /// `path` begins with a slash.
    static std::shared_ptr<Request> CreateRequest(const std::string& path) {
        return std::make_shared<Request>(CurrentServer() + path);
    }
    /// One that something waits for: it is given up soon, and counts as missed.
    static std::shared_ptr<Request> CreateAwaitedRequest(const std::string& path);
    /// Goes on when the scene changes. Either callback may be empty.
    static void StartAsyncRequest(const std::shared_ptr<Request>& request, Request::WWWResultCallback success = {},
                                  Request::WWWResultCallback fail = {});
    /// The same for what the player has just asked for: it is given up soon, and when the server can't be reached, he
    /// is told, unless `fail` has already said something.
    static void StartForPlayer(const std::shared_ptr<Request>& request, Request::WWWResultCallback success = {},
                               Request::WWWResultCallback fail = {});
    /// Gets whether the request succeeded, and the reply.
    using OutcomeCallback = engine::Callback<bool, const Response&>;
    /// Makes a request and starts it for the player; success and failure go to one callback.
    static void Send(const std::string& path, const std::vector<std::pair<const char*, std::string>>& fields,
                     const OutcomeCallback& result);
    static std::string LocalizeServerErrCode(Error error);

    // Account and service calls (HttpManager.Account.cpp).
    static void Register(const std::string& email, const OutcomeCallback& result);
    static void Login(const std::string& email, const std::string& password, const OutcomeCallback& result);
    static void RejectNickName(const OutcomeCallback& result);
    static void FuelForInvite(const OutcomeCallback& result);
    static void RateThisGame(Request::WWWResultCallback success = {}, Request::WWWResultCallback fail = {});
    static void RateThisGameCancel(Request::WWWResultCallback success = {}, Request::WWWResultCallback fail = {});
    static void ChangeNickName(const std::string& newNickName, Request::WWWResultCallback success,
                               Request::WWWResultCallback fail);
    /// A line of the server's own log.
    static void ReportStats(const std::string& location, const std::string& action,
                            const std::vector<std::pair<std::string, std::string>>& query = {});
    static void ReportException(const std::string& action, const std::exception& exception);
    /// Shows one of the server's pages in the browser, logged in as this player.
    static void OpenURL(const std::string& path);

    /// Lines for developers, cut into pieces that every log takes. Give them nothing secret.
    static void dbg(const std::string& message);
    static void dbgWarn(const std::string& message);

    static inline engine::PerApp<std::string> sessionToken;
    static inline engine::PerApp<int> requestNum{0}; ///< of the request signed last
    static inline engine::PerApp<bool> useDebugOutput{false};

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static void WriteDebug(engine::LogLevel level, const std::string& message);

    static inline engine::PerApp<Server> server;
};

} // namespace game::Http
