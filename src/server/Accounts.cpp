/*
 * Keeps players as rows of the `accounts` table, with profile and battle as JSON texts, and their
 * devices as digests in `devices`. Every lookup of an account goes through `Find`, which builds a
 * detached copy; the caller changes that copy and hands it to `Save`, and `StartSession` too fills
 * only the copy. Devices go another way: adding them or shutting them out goes straight to the
 * database, and `Save` doesn't touch them. Letters are files in the folder, and the times of last
 * requests live in memory alone.
 */
#include "server/Accounts.h"

#include "engine/core/Log.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/Secrets.h"
#include "server/ServerContent.h"

namespace server {

using engine::Value;

namespace {

/// Unique columns hold none in place of an empty text.
Value OrNone(const std::string& text) { return text.empty() ? Value() : Value(text); }

std::string LetterFile(const std::string& name) { return fmt::format("letters/{}.txt", name); }

} // namespace

Value Account::Document() const { return Value::Table{{"data", profile}, {"timestamp", timestamp}, {"playerId", id}}; }

Accounts::Accounts(Database& database, const std::string& folder) : database(database), folder(folder) {
    TakeOverFiles();
}

// All files are taken over in one transaction, and the folder is renamed only after the commit. A
// file that throws on the way leaves the folder under its old name, so the next start tries again.
void Accounts::TakeOverFiles() {
    if (!folder.Exists("accounts")) return;
    Database::Transaction transaction(database);
    for (const std::string& file : folder.List()) {
        if (!file.starts_with("accounts/") || !file.ends_with(".json")) continue;
        const Value stored = ReadContent(folder, file);
        const int id = stored["id"].AsInt();
        if (id < 1) throw std::runtime_error(fmt::format("{}/{} is no account", folder.Root(), file));
        // If a start ends between the commit and the renaming, the next one meets the same files
        // again. Skipping known ids keeps it from putting old data over what players have saved
        // since.
        if (FindById(id)) continue;
        // `Save` only updates, so the row has to be there first.
        database.Run("INSERT INTO accounts (id) VALUES (?)", {id});
        AddDevice(id, stored["device"].AsText());
        Save({id, stored["device"].AsText(), stored["sessionKey"].AsText(), stored["email"].AsText(),
              stored["password"].AsText(), stored["isBanned"].AsBool(), stored["timestamp"].AsInt64(),
              stored["profile"].AsTable(), stored["battle"].AsTable()});
    }
    transaction.Commit();
    folder.Rename("accounts", "accounts.taken-over");
}

// The new row holds just its id and the defaults of the table until the caller saves. The returned
// copy has the only readable form of the device id, since `AddDevice` stores a digest.
Account Accounts::Create() {
    Account account;
    account.device = NewSecret();
    database.Run("INSERT INTO accounts DEFAULT VALUES");
    account.id = static_cast<int>(database.LastId());
    AddDevice(account.id, account.device);
    return account;
}

// `IS NOT` treats two nulls as equal and a null and a text as different. With `<>`, a first email
// in a column that held null would compare as unknown, and alone it would not be written. An id
// without a row changes nothing and raises no error here.
void Accounts::Save(const Account& account) {
    database.Run(
        R"(UPDATE accounts SET (sessionKey, email, password, isBanned, timestamp, profile, battle) = (?2, ?3, ?4, ?5, ?6, ?7, ?8)
                    WHERE id = ?1 AND (sessionKey, email, password, isBanned, timestamp, profile, battle) IS NOT (?2, ?3, ?4, ?5, ?6, ?7, ?8))",
        {account.id, OrNone(account.sessionKey), OrNone(account.email), account.password, account.isBanned,
         account.timestamp, WriteJson(account.profile), WriteJson(account.battle)});
}

void Accounts::PutLetter(const std::string& name, const std::string& text) {
    const std::string file = LetterFile(name);
    if (!folder.Write(file, text)) throw Database::Failure("Can't write a letter");
    engine::Log::Info("A letter waits in {}", folder.PathOf(file));
}

bool Accounts::HasLetter(const std::string& name) const { return folder.Exists(LetterFile(name)); }

// Reads the columns of `SELECT *` by position, so the table must keep the order id, sessionKey,
// email, password, isBanned, timestamp, profile, battle. Only the first row is used; `device`
// stays empty because the table of accounts has none.
std::optional<Account> Accounts::Find(const char* sql, const Value& key) {
    const std::vector<Database::Row> rows = database.Run(sql, {key});
    if (rows.empty()) return std::nullopt;
    const Database::Row& row = rows.front();
    const engine::Json profile = engine::ReadJson(row[6].AsText()), battle = engine::ReadJson(row[7].AsText());
    // An unreadable text must not pass as an empty profile, or the next `Save` would write that
    // over the stored one.
    if (!profile.Ok() || !battle.Ok()) throw Database::Failure(fmt::format("Account {} is damaged", row[0].AsInt()));
    return Account{.id = row[0].AsInt(),
                   .device = {},
                   .sessionKey = row[1].AsText(),
                   .email = row[2].AsText(),
                   .password = row[3].AsText(),
                   .isBanned = row[4].AsInt() != 0,
                   .timestamp = row[5].AsInt64(),
                   .profile = profile.value.AsTable(),
                   .battle = battle.value.AsTable()};
}

std::optional<Account> Accounts::FindById(int id) { return Find("SELECT * FROM accounts WHERE id = ?", id); }

// For an unknown or shut-out device the inner query gives null, which equals no id, so nothing is
// found.
std::optional<Account> Accounts::FindByDevice(const std::string& device) {
    auto account = Find(R"(SELECT * FROM accounts
                            WHERE id = (SELECT account FROM devices WHERE digest = sha256(?) AND NOT isShutOut))",
                        device);
    if (account) account->device = device;
    return account;
}

std::optional<Account> Accounts::FindByEmail(const std::string& email) {
    return Find("SELECT * FROM accounts WHERE email = ?", email);
}

// The token is digested just as in `StartSession`. Once a newer session is saved, the old token
// finds nobody.
std::optional<Account> Accounts::FindByToken(const std::string& token) {
    return Find("SELECT * FROM accounts WHERE sessionKey = ?", engine::Sha512Hex(token));
}

UnixSecond Accounts::LastRequest(int id) const {
    const auto found = lastRequests.find(id);
    return found == lastRequests.end() ? UnixSecond() : found->second;
}

// Until the caller saves the account, the new token opens nothing and the previous one still does.
std::string Accounts::StartSession(Account& account) {
    const std::string token = NewSecret();
    account.sessionKey = engine::Sha512Hex(token);
    return token;
}

void Accounts::AddDevice(int account, const std::string& device) {
    database.Run("INSERT INTO devices (digest, account) VALUES (sha256(?), ?)", {device, account});
}

// An id that is unknown, shut out or tied to another account gets a fresh one in its place, and
// its old row stays as it was.
std::string Accounts::AdmitDevice(const Account& account, const std::string& device) {
    if (const auto opened = FindByDevice(device); opened && opened->id == account.id) return device;
    const std::string given = NewSecret();
    AddDevice(account.id, given);
    return given;
}

// Pass the id that `AdmitDevice` returned: one that has no row in this account spares none of its
// devices. The rows are marked and not deleted, which lets `IsShutOut` tell such a device from an
// unknown one.
void Accounts::ShutOutOtherDevices(const Account& account, const std::string& device) {
    database.Run("UPDATE devices SET isShutOut = 1 WHERE account = ? AND digest <> sha256(?)", {account.id, device});
}

bool Accounts::IsShutOut(const std::string& device) {
    return !database.Run("SELECT 1 FROM devices WHERE digest = sha256(?) AND isShutOut", {device}).empty();
}

} // namespace server
