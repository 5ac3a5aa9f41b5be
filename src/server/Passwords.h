#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/http/Form.h"
#include "server/Throttle.h"

namespace server {

/// The password digests of one request. Each takes some 30 ms, for which no other player may wait: a question whose
/// answer is not at hand throws `Pending`, the request is rolled back, and it runs again after `Work`.
class Passwords {
public:
    struct Pending {};
    struct New {
        std::string text;
        std::string hash;
    };

    /// An empty hash fits no password, and takes as long as any other.
    bool Fits(const std::string& password, const std::string& hash);
    /// A random one; none after `Refuse`.
    const std::optional<New>& Make();

    /// Answers the question that was pending.
    void Work() { pending(*this); }
    /// In place of `Work`, after too many attempts: nothing fits and nothing is made.
    void Refuse() { isRefused = true; }
    bool IsUntouched() const { return !made && verdicts.empty(); }

private:
    std::function<void(Passwords&)> pending;
    std::map<std::pair<std::string, std::string>, bool> verdicts; ///< by password and hash
    std::optional<New> made;
    bool isRefused = false;
};

/// Who guesses passwords must wait.
class PasswordAttempts {
public:
    PasswordAttempts();
    /// Counts this one, if it is allowed: a log-in, a registration or a request for a new password.
    bool Allows(const std::string& address, const engine::Form& request, UnixSecond now);

private:
    Throttle byAddress;
    Throttle byEmail; ///< of each address, so that a stranger's guesses don't keep the owner out
};

} // namespace server
