#include "server/PasswordReset.h"

#include "server/Secrets.h"

namespace server {

void MailNewPassword(Call& call) {
    const std::string password = NewSecret(5);
    const std::string hash = HashPassword(password); // slow, and so for unknown addresses too
    const auto account = call.accounts.FindByEmail(call.Field("email"));
    if (!account) return;
    call.database.Run("INSERT OR REPLACE INTO newPasswords (account, password, until) VALUES (?, ?, ?)",
                      {account->id, hash, call.now + DAY});
    call.accounts.PutLetter(*account,
                            fmt::format("To: {}\n\nLog in with a new password within a day, or keep the old one.\n"
                                        "Your password is {}\n",
                                        account->email, password));
}

bool TakeNewPassword(Call& call, Account& account, std::string_view password) {
    const auto mailed =
        call.database.Run("SELECT password FROM newPasswords WHERE account = ? AND until > ?", {account.id, call.now});
    if (mailed.empty() || !IsPassword(password, mailed[0][0].AsText())) return false;
    call.database.Run("DELETE FROM newPasswords WHERE account = ?", {account.id});
    account.password = mailed[0][0].AsText();
    if (account.id == call.account.id) call.account.password = account.password;
    return true;
}

} // namespace server
