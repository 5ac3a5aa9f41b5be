/*
 * Answers from stored results, or leaves the slow work in pending and throws. Once Work has run
 * it, the same call with the same arguments finds its result. As pending holds one question, a
 * request with two goes through two rounds.
 */
#include "server/Passwords.h"

#include "engine/text/Digest.h"
#include "server/Secrets.h"

namespace server {

bool Passwords::Fits(const std::string& password, const std::string& hash) {
    if (isRefused) return false;
    if (const auto known = verdicts.find({password, hash}); known != verdicts.end()) return known->second;
    pending = [password, hash](Passwords& self) {
        self.verdicts[{password, hash}] = IsPassword(password, hash.empty() ? "no:digest" : hash);
    };
    throw Pending();
}

const std::optional<Passwords::New>& Passwords::Make() {
    if (made || isRefused) return made;
    pending = [](Passwords& self) {
        const std::string text = NewSecret(5);
        self.made = New{text, HashPassword(text)};
    };
    throw Pending();
}

// So many at once, and from then on one in so many seconds.
PasswordAttempts::PasswordAttempts() : byAddress(30, 6), byEmail(10, 60) {}

bool PasswordAttempts::Allows(const std::string& address, const engine::Form& request, UnixSecond now) {
    std::string email = request.Find("email") ? *request.Find("email") : "";
    for (char& c : email) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    // An address over its limit is refused before byEmail is asked, so nothing is counted there.
    return byAddress.Allows(address, now) && byEmail.Allows(engine::Sha256Hex(email) + address, now);
}

} // namespace server
