#include "server/PasswordReset.h"

#include "engine/core/Log.h"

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
    if (!account) return engine::Log::Info("A new password is asked for, for an address that no player has");
    engine::Log::Info("A new password is asked for, for player {}", account->id);
    // The last one holds for its day: else a stranger's requests would spoil each before it is used. The day begins
    // when its letter is taken.
    const std::string letter = fmt::format("{}-new-password", account->id);
    const UnixSecond tomorrow = call.now + DAY;
    if (!call.database
             .Run("UPDATE newPasswords SET until = iif(?1, ?2, until) WHERE account = ?3 AND until > ?4 RETURNING 1",
                  {call.accounts.HasLetter(letter), tomorrow, account->id, call.now})
             .empty())
        return;
    call.database.Run("INSERT OR REPLACE INTO newPasswords (account, password, until) VALUES (?, ?, ?)",
                      {account->id, password->hash, tomorrow});
    call.accounts.PutLetter(letter,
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
