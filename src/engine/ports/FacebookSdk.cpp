/*
 * Asks the social network's port and keeps the login as an optional token in the current App's
 * FacebookSdk. Initialize and LogInWithReadPermissions both pass their result to TakeToken, the
 * one place where a token is set; LogOut clears it. Answers come after the call has returned, so
 * the lambdas copy `done`.
 */
#include "engine/ports/FacebookSdk.h"

#include "engine/core/App.h"

namespace engine {

void FacebookSdk::Initialize(const Callback<>& done) {
    FacebookSdk& sdk = App::Current().Use<FacebookSdk>();
    Ports::Ask(PORT, "Initialize", {}, {}, [&sdk, done](const PortAnswer& answer) {
        sdk.isInitialized = answer.error.empty();
        sdk.TakeToken(answer.result);
        // Called after a failure too; IsInitialized tells which it was.
        done();
    });
}

bool FacebookSdk::IsInitialized() { return App::Current().Use<FacebookSdk>().isInitialized; }

const std::optional<FacebookSdk::AccessToken>& FacebookSdk::CurrentAccessToken() {
    return App::Current().Use<FacebookSdk>().token;
}

void FacebookSdk::TakeToken(const Value& result) {
    // Without a user id the earlier token stays, as after a refused login, whose result is empty.
    if (!result["userId"].IsText()) return;
    // Starts with no permissions, so that those of an earlier login do not linger.
    token = AccessToken{result["userId"].AsText(), {}};
    for (const Value& name : result["permissions"].AsList()) token->permissions.push_back(name.AsText());
}

void FacebookSdk::LogInWithReadPermissions(const std::vector<std::string>& permissions, const Done& done) {
    FacebookSdk& sdk = App::Current().Use<FacebookSdk>();
    Ports::Ask(PORT, "Login", {{"permissions", Value::List(permissions.begin(), permissions.end())}}, {},
               [&sdk, done](const PortAnswer& answer) {
                   sdk.TakeToken(answer.result);
                   done(answer);
               });
}

void FacebookSdk::LogOut() {
    Ports::Tell(PORT, "Logout");
    App::Current().Use<FacebookSdk>().token.reset();
}

void FacebookSdk::GraphGet(const std::string& path, const Done& done) {
    // For "me?fields=name" the operation is "me"; without a '?' `find` gives npos and the whole
    // path is taken.
    Ports::Ask(PORT, path.substr(0, path.find('?')), {{"path", path}}, {}, done);
}

void FacebookSdk::AppRequest(const std::string& message, const Done& done) {
    Ports::Ask(PORT, "AppRequest", {{"message", message}}, {}, done);
}

void FacebookSdk::ShareLink(const std::string& address, const Done& done) {
    // Without a script the player counts as having cancelled.
    Ports::Ask(PORT, "ShareLink", {{"address", address}}, Value::Table{{"cancelled", true}}, done);
}

void FacebookSdk::GetAppLink(const Callback<const std::string&>& done) {
    Ports::Ask(PORT, "GetAppLink", {}, "", [done](const PortAnswer& answer) { done(answer.result.AsText()); });
}

} // namespace engine
