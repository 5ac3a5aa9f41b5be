#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// Stand-in for the social network's library on the device. Nobody is logged in, unless a script answers "Init" (a
/// login kept from an earlier run), "Login" or a refresh with a session: {"expiresAt", "canRefresh"}.
class OdnoklassnikiSdk : public Service {
public:
    static constexpr const char* PORT = "Odnoklassniki";
    using Done = Callback<const PortAnswer&>;
    using Succeeded = Callback<bool>;

    // Of the current App.
    static void Init(const Succeeded& done);
    static bool IsInitialized();
    static bool IsLoggedIn();
    static void Login(const Succeeded& done) { AskForSession("Login", done); }
    static void Logout();

    static std::int64_t AccessTokenExpiresAt(); ///< seconds since 1970
    static bool IsRefreshTokenValid();
    static void RefreshAccessToken(const Succeeded& done) { AskForSession("RefreshAccessToken", done); }
    static void RefreshOAuth(const Succeeded& done) { AskForSession("RefreshOAuth", done); }

    /// Answers {"uid", "firstName", "lastName", "pic1"}.
    static void GetCurrentUser(const Done& done) { Ports::Ask(PORT, "GetCurrentUser", {}, {}, done); }
    /// A call of the network's REST interface; the operation is the method's name.
    static void Api(const std::string& method, Value::Table arguments, const Done& done);
    /// `closed` comes with the dialogue's result, or when the player closes it.
    static void OpenInviteDialog(const std::string& message, const Done& closed);
    static void OpenPublishDialog(Value::List attachments, const Done& closed);

private:
    static void AskForSession(const std::string& operation, const Succeeded& done);

    bool isInitialized = false;
    Value session;
};

} // namespace engine
