#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// Stand-in for the social network's library on the device. Nobody is logged in, unless a script answers "Initialize"
/// (a login kept from an earlier run) or "Login" with {"userId", "permissions"}.
class FacebookSdk : public Service {
public:
    static constexpr const char* PORT = "Facebook";
    using Done = Callback<const PortAnswer&>;

    struct AccessToken {
        std::string userId;
        std::vector<std::string> permissions;
    };

    // Of the current App.
    static void Initialize(const Callback<>& done = {});
    static bool IsInitialized();
    static bool IsLoggedIn() { return CurrentAccessToken().has_value(); }
    static const std::optional<AccessToken>& CurrentAccessToken();
    /// A refusal leaves an earlier login as it was.
    static void LogInWithReadPermissions(const std::vector<std::string>& permissions, const Done& done);
    static void LogOut();
    /// The operation is the path, without its query.
    static void GraphGet(const std::string& path, const Done& done);
    static void AppRequest(const std::string& message, const Done& done); ///< answers {"to"}
    static void ShareLink(const std::string& address, const Done& done);  ///< answers {"cancelled", "postId"}
    /// Answers with the address through which the game was opened: empty, unless a script answers "GetAppLink".
    static void GetAppLink(const Callback<const std::string&>& done);

private:
    void TakeToken(const Value& result);

    bool isInitialized = false;
    std::optional<AccessToken> token;
};

} // namespace engine
