#include "server/Accounts.h"

#include "engine/core/Log.h"
#include "engine/text/Compare.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/Secrets.h"

namespace server {

using engine::Value;

namespace {

constexpr std::string_view FOLDER = "accounts/", ENDING = ".json";

template <class Condition>
Account* FindIf(std::map<int, Account>& accounts, const Condition& condition) {
    for (auto& [id, account] : accounts) {
        if (condition(account)) return &account;
    }
    return nullptr;
}

} // namespace

Value Account::Document() const { return Value::Table{{"data", profile}, {"timestamp", timestamp}, {"playerId", id}}; }

Accounts::Accounts(const std::string& folder) : folder(folder) {
    this->folder.CreateFolder("accounts");
    for (const std::string& file : this->folder.List()) {
        if (file.starts_with(FOLDER) && file.ends_with(ENDING)) Load(file);
    }
}

void Accounts::Load(const std::string& file) {
    const engine::Json json = engine::ReadJson(folder.Read(file).value_or(""));
    const Value& stored = json.value;
    if (stored["id"].AsInt() < 1) {
        engine::Log::Error("The account {} is damaged and was set aside: {}", file, json.error);
        folder.Rename(file, file + ".damaged");
        return;
    }
    const int id = stored["id"].AsInt();
    accounts[id] = {
        .id = id,
        .device = stored["device"].AsText(),
        .sessionKey = stored["sessionKey"].AsText(),
        .email = stored["email"].AsText(),
        .password = stored["password"].AsText(),
        .isBanned = stored["isBanned"].AsBool(),
        .timestamp = stored["timestamp"].AsInt64(),
        .profile = stored["profile"].AsTable(),
        .battle = stored["battle"].AsTable(),
    };
}

Account& Accounts::Create() {
    const int id = accounts.empty() ? 1 : accounts.rbegin()->first + 1;
    Account& account = accounts[id];
    account.id = id;
    account.device = NewSecret();
    return account;
}

void Accounts::Save(const Account& account) {
    const Value stored = Value::Table{
        {"id", account.id},
        {"device", account.device},
        {"sessionKey", account.sessionKey},
        {"email", account.email},
        {"password", account.password},
        {"isBanned", account.isBanned},
        {"timestamp", account.timestamp},
        {"profile", account.profile},
        {"battle", account.battle},
    };
    folder.Write(fmt::format("{}{}{}", FOLDER, account.id, ENDING), WriteJson(stored, engine::JsonLayout::Indented));
}

void Accounts::PutLetter(const Account& account, const std::string& text) {
    folder.Write(fmt::format("letters/{}.txt", account.id), text);
}

Account* Accounts::FindById(int id) { return accounts.contains(id) ? &accounts[id] : nullptr; }

Account* Accounts::FindByDevice(std::string_view device) {
    if (device.empty()) return nullptr;
    return FindIf(accounts, [&](const Account& account) { return AreSame(account.device, device); });
}

Account* Accounts::FindByEmail(std::string_view email) {
    if (email.empty()) return nullptr;
    return FindIf(accounts, [&](const Account& account) { return engine::EqualsIgnoreCase(account.email, email); });
}

Account* Accounts::FindByToken(std::string_view token) {
    if (token.empty()) return nullptr;
    const std::string key = engine::Sha512Hex(token);
    return FindIf(accounts, [&](const Account& account) { return account.sessionKey == key; });
}

std::string Accounts::StartSession(Account& account) {
    const std::string token = NewSecret();
    account.sessionKey = engine::Sha512Hex(token);
    return token;
}

} // namespace server
