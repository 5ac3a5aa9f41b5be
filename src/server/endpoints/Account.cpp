// The game's own accounts: an e-mail address and a password that bring a profile to another device.
#include "engine/core/Log.h"
#include "server/Endpoints.h"
#include "server/PasswordReset.h"

namespace server {

namespace {

constexpr std::size_t LONGEST_EMAIL = 254;

bool IsEmail(std::string_view text) {
    const std::size_t at = text.find('@');
    return at != text.npos && at > 0 && at + 1 < text.size() && text.size() <= LONGEST_EMAIL &&
           std::ranges::all_of(text, [](char c) { return c > ' ' && c < 127; });
}

/// The token alone, which stands in the addresses of web pages, must not be enough to take an account away.
bool ComesFromItsDevice(const Call& call) {
    const auto opened = call.accounts.FindByDevice(call.Field("device"));
    return opened && opened->id == call.account.id;
}

void Register(Call& call) {
    if (!ComesFromItsDevice(call)) return call.Fail(ServerError::InvalidParameters);
    const std::string email = call.Field("email");
    if (!IsEmail(email)) return call.Fail(ServerError::InvalidParameters);
    if (const auto owner = call.accounts.FindByEmail(email)) {
        if (owner->id != call.account.id) call.Fail(ServerError::EmailTaken);
        return; // the page has his own address in its field: a tap must not cost him his password and his other devices
    }
    const auto& password = call.passwords->Make();
    if (!password) return call.Fail(ServerError::InvalidParameters);
    call.account.email = email;
    SetPassword(call, call.account, password->hash);
    call.reply["device"] = call.accounts.AdmitDevice(call.account, call.Field("device"));
    call.Change("Email", email);
    call.accounts.PutLetter(std::to_string(call.account.id),
                            fmt::format("To: {}\n\nYour password is {}\n", email, password->text));
}

/// The device gets an id that opens the account. The running session goes over at once, unless the game keeps it for
/// the present account: such a game starts anew when it has heard of the id.
void Login(Call& call) {
    auto account = call.accounts.FindByEmail(call.Field("email"));
    const std::string password = call.Field("password");
    const bool isHis = call.passwords->Fits(password, account ? account->password : ""); // as slow without an account
    if (!account || !(isHis || TakeNewPassword(call, *account, password)))
        return call.Fail(ServerError::InvalidParameters);
    if (account->isBanned) return call.Fail(ServerError::PlayerBanned);
    if (account->id != call.account.id && call.Field("keepsSession").empty()) {
        if (!ComesFromItsDevice(call)) return call.Fail(ServerError::InvalidParameters);
        account->sessionKey = std::exchange(call.account.sessionKey, "");
        call.accounts.Save(call.account); // first: a session belongs to one account
        call.accounts.Save(*account);
    }
    call.reply["device"] = call.accounts.AdmitDevice(*account, call.Field("device"));
    call.reply["profile"] = account->Document();
}

} // namespace

std::vector<Endpoint> AccountEndpoints() {
    return {
        {"/player/registration/register", {"email"}, Register},
        {"/player/login", {"email", "password"}, Login},
    };
}

} // namespace server
