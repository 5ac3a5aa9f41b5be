#include "server/Accounts.h"

#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/Secrets.h"
#include "server/ServerContent.h"

namespace server {

using engine::Value;

namespace {

/// Unique columns hold none in place of an empty text.
Value OrNone(const std::string& text) { return text.empty() ? Value() : Value(text); }

} // namespace

Value Account::Document() const { return Value::Table{{"data", profile}, {"timestamp", timestamp}, {"playerId", id}}; }

Accounts::Accounts(Database& database, const std::string& folder) : database(database), folder(folder) {
    TakeOverFiles();
}

void Accounts::TakeOverFiles() {
    if (!folder.Exists("accounts")) return;
    Database::Transaction transaction(database);
    for (const std::string& file : folder.List()) {
        if (!file.starts_with("accounts/") || !file.ends_with(".json")) continue;
        const Value stored = ReadContent(folder, file);
        const int id = stored["id"].AsInt();
        if (id < 1) throw std::runtime_error(fmt::format("{}/{} is no account", folder.Root(), file));
        if (FindById(id)) continue;
        database.Run("INSERT INTO accounts (id, device) VALUES (?, ?)", {id, stored["device"]});
        Save({id, stored["device"].AsText(), stored["sessionKey"].AsText(), stored["email"].AsText(),
              stored["password"].AsText(), stored["isBanned"].AsBool(), stored["timestamp"].AsInt64(),
              stored["profile"].AsTable(), stored["battle"].AsTable()});
    }
    transaction.Commit();
    folder.Rename("accounts", "accounts.taken-over");
}

Account Accounts::Create() {
    Account account;
    account.device = NewSecret();
    database.Run("INSERT INTO accounts (device) VALUES (?)", {account.device});
    account.id = static_cast<int>(database.LastId());
    return account;
}

void Accounts::Save(const Account& account) {
    database.Run(
        R"(UPDATE accounts SET (sessionKey, email, password, isBanned, timestamp, profile, battle) = (?2, ?3, ?4, ?5, ?6, ?7, ?8)
                    WHERE id = ?1 AND (sessionKey, email, password, isBanned, timestamp, profile, battle) IS NOT (?2, ?3, ?4, ?5, ?6, ?7, ?8))",
        {account.id, OrNone(account.sessionKey), OrNone(account.email), account.password, account.isBanned,
         account.timestamp, WriteJson(account.profile), WriteJson(account.battle)});
}

void Accounts::PutLetter(const Account& account, const std::string& text) {
    if (!folder.Write(fmt::format("letters/{}.txt", account.id), text)) throw Database::Failure("Can't write a letter");
}

std::optional<Account> Accounts::Find(const char* sql, const Value& key) {
    const std::vector<Database::Row> rows = database.Run(sql, {key});
    if (rows.empty()) return std::nullopt;
    const Database::Row& row = rows.front();
    const engine::Json profile = engine::ReadJson(row[7].AsText()), battle = engine::ReadJson(row[8].AsText());
    if (!profile.Ok() || !battle.Ok()) throw Database::Failure(fmt::format("Account {} is damaged", row[0].AsInt()));
    return Account{row[0].AsInt(),   row[1].AsText(),         row[2].AsText(),
                   row[3].AsText(),  row[4].AsText(),         row[5].AsInt() != 0,
                   row[6].AsInt64(), profile.value.AsTable(), battle.value.AsTable()};
}

std::optional<Account> Accounts::FindById(int id) { return Find("SELECT * FROM accounts WHERE id = ?", id); }

std::optional<Account> Accounts::FindByDevice(const std::string& device) {
    return Find("SELECT * FROM accounts WHERE device = ?", device);
}

std::optional<Account> Accounts::FindByEmail(const std::string& email) {
    return Find("SELECT * FROM accounts WHERE email = ?", email);
}

std::optional<Account> Accounts::FindByToken(const std::string& token) {
    return Find("SELECT * FROM accounts WHERE sessionKey = ?", engine::Sha512Hex(token));
}

std::string Accounts::StartSession(Account& account) {
    const std::string token = NewSecret();
    account.sessionKey = engine::Sha512Hex(token);
    return token;
}

} // namespace server
