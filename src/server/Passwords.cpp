#include "server/Passwords.h"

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

} // namespace server
