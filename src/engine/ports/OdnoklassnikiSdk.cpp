/*
 * Keeps one session for the current App and gets its answers through Ports. Being logged in means
 * that the session is a table: Init, Login and the two refreshes set it, Logout empties it, and
 * the queries read it.
 */
#include "engine/ports/OdnoklassnikiSdk.h"

#include <limits>

#include "engine/core/App.h"

namespace engine {

namespace {
OdnoklassnikiSdk& OkSdk() { return App::Current().Use<OdnoklassnikiSdk>(); }
} // namespace

void OdnoklassnikiSdk::Init(const Succeeded& done) {
    Ports::Ask(PORT, "Init", {}, {}, [done](const PortAnswer& answer) {
        OkSdk().isInitialized = answer.error.empty();
        // Taken as it is, so an Init that brings no session also drops an earlier one.
        OkSdk().session = answer.result;
        done(IsInitialized());
    });
}

bool OdnoklassnikiSdk::IsInitialized() { return OkSdk().isInitialized; }

bool OdnoklassnikiSdk::IsLoggedIn() { return OkSdk().session.IsTable(); }

void OdnoklassnikiSdk::AskForSession(const std::string& operation, const Succeeded& done) {
    Ports::Ask(PORT, operation, {}, {}, [done](const PortAnswer& answer) {
        // Unlike in Init, a refusal keeps the earlier session; `done` then gets false although
        // IsLoggedIn may still be true.
        if (answer.result.IsTable()) OkSdk().session = answer.result;
        done(answer.result.IsTable());
    });
}

void OdnoklassnikiSdk::Logout() {
    Ports::Tell(PORT, "Logout");
    OkSdk().session = {};
}

std::int64_t OdnoklassnikiSdk::AccessTokenExpiresAt() {
    // A session that names no time counts as never expiring.
    return OkSdk().session["expiresAt"].AsInt64(std::numeric_limits<std::int64_t>::max());
}

bool OdnoklassnikiSdk::IsRefreshTokenValid() { return OkSdk().session["canRefresh"].AsBool(); }

void OdnoklassnikiSdk::Api(const std::string& method, Value::Table arguments, const Done& done) {
    Ports::Ask(PORT, method, std::move(arguments), {}, done);
}

void OdnoklassnikiSdk::OpenInviteDialog(const std::string& message, const Done& closed) {
    Ports::Ask(PORT, "Invite", {{"message", message}}, {}, closed);
}

void OdnoklassnikiSdk::OpenPublishDialog(Value::List attachments, const Done& closed) {
    Ports::Ask(PORT, "Publish", {{"attachments", std::move(attachments)}}, {}, closed);
}

} // namespace engine
