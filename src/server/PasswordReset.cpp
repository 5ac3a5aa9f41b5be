#include "server/PasswordReset.h"

#include "engine/core/Log.h"

namespace server {

// The table newPasswords holds the last one that was mailed to a player under his id, and the one before under -id.

void SetPassword(Call& call, Account& account, const std::string& hash) {
    call.database.Run("DELETE FROM newPasswords WHERE account IN (?1, -?1)", {account.id});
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
    // While its letter lies there, the last one is renewed. Then it may be on its way to him, and only after a day its
    // letter counts as lost.
    const std::string letter = fmt::format("{}-new-password", account->id);
    const UnixSecond end = call.now + 14 * DAY;
    const bool isWaiting = call.accounts.HasLetter(letter);
    if (!call.database
             .Run("UPDATE newPasswords SET until = iif(?1, ?2, until) WHERE account = ?3 AND until > ?4 RETURNING 1",
                  {isWaiting, end, account->id, isWaiting ? call.now : end - DAY})
             .empty())
        return;
    // But it may have lain there for days and been sent only now. So it holds beside the new one, or any request, a
    // stranger's too, would spoil it before it is read.
    call.database.Run("UPDATE OR REPLACE newPasswords SET account = -account WHERE account = ?", {account->id});
    call.database.Run("INSERT INTO newPasswords (account, password, until) VALUES (?, ?, ?)",
                      {account->id, password->hash, end});
    call.accounts.PutLetter(
        letter,
        fmt::format("To: {}\n\nLog in with the new password within two weeks of asking for it, or keep the old one.\n"
                    "Your password is {}\n",
                    account->email, password->text));
}

bool TakeNewPassword(Call& call, Account& account, const std::string& password) {
    for (const Database::Row& mailed : call.database.Run(
             "SELECT password FROM newPasswords WHERE account IN (?1, -?1) AND until > ?2", {account.id, call.now})) {
        if (!call.passwords->Fits(password, mailed[0].AsText())) continue;
        SetPassword(call, account, mailed[0].AsText());
        return true;
    }
    return false;
}

} // namespace server
