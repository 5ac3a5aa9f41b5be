#include "server/PasswordReset.h"

namespace server {

void SetPassword(Call& call, Account& account, const std::string& hash) {
    call.database.Run("DELETE FROM newPasswords WHERE account = ?", {account.id});
    call.accounts.ShutOutOtherDevices(account, call.Field("device"));
    account.password = hash;
    if (account.id == call.account.id) call.account.password = hash;
}

void MailNewPassword(Call& call) {
    const auto& password = call.passwords->Make(); // slow, and so for unknown addresses too
    if (!password) return call.Fail(ServerError::InvalidParameters);
    const auto account = call.accounts.FindByEmail(call.Field("email"));
    if (!account) return;
    // The letter that waits stays good: else a stranger's requests would spoil each new password before it is used.
    if (!call.database
             .Run("UPDATE newPasswords SET until = ?1 + ?3 WHERE account = ?2 AND until > ?1 RETURNING 1",
                  {call.now, account->id, DAY})
             .empty())
        return;
    call.database.Run("INSERT OR REPLACE INTO newPasswords (account, password, until) VALUES (?, ?, ?)",
                      {account->id, password->hash, call.now + DAY});
    call.accounts.PutLetter(*account,
                            fmt::format("To: {}\n\nLog in with a new password within a day, or keep the old one.\n"
                                        "Your password is {}\n",
                                        account->email, password->text));
}

bool TakeNewPassword(Call& call, Account& account, const std::string& password) {
    const auto mailed =
        call.database.Run("SELECT password FROM newPasswords WHERE account = ? AND until > ?", {account.id, call.now});
    if (mailed.empty() || !call.passwords->Fits(password, mailed[0][0].AsText())) return false;
    SetPassword(call, account, mailed[0][0].AsText());
    return true;
}

} // namespace server
