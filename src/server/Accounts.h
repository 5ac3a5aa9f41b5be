#pragma once
#include <optional>
#include <string>
#include <unordered_map>

#include "engine/storage/Folder.h"
#include "engine/value/Value.h"
#include "server/Database.h"
#include "server/ServerClock.h"

namespace server {

/// One player as the server keeps him.
struct Account {
    int id = 0;             ///< from 1
    std::string device;     ///< the id of the device that made or found this copy; stored only as a digest
    std::string sessionKey; ///< digest of the token of the running session
    std::string email;
    std::string password; ///< as `HashPassword` gives it
    bool isBanned = false;
    /// Game clock of the last accepted save. A game that knows another one is sent the stored profile, so whoever
    /// changes an account behind its player's back moves this on.
    std::int64_t timestamp = 0;
    engine::Value::Table profile;
    engine::Value::Table battle; ///< the running or last battle, see endpoints/Battle.cpp

    /// The profile in the form in which the game loads it.
    engine::Value Document() const;
};

/// All players. What is found is a copy: a change counts when it is saved, within the request's transaction.
class Accounts {
public:
    /// Takes over, once, the accounts that an older server kept as files in that folder.
    Accounts(Database& database, const std::string& folder);

    Account Create();
    /// Writes nothing when nothing has changed.
    void Save(const Account& account);
    /// Mail to a player: this server sends none, the letter lies in its folder until the operator takes it.
    void PutLetter(const std::string& name, const std::string& text);
    bool HasLetter(const std::string& name) const;

    std::optional<Account> FindById(int id);
    std::optional<Account> FindByDevice(const std::string& device);
    std::optional<Account> FindByEmail(const std::string& email);
    std::optional<Account> FindByToken(const std::string& token);
    /// The only one from now on; the text is not kept, only its digest.
    std::string StartSession(Account& account);
    /// The id by which a device opens the account from now on: the one that it has, if that does so already.
    std::string AdmitDevice(const Account& account, const std::string& device);
    /// With a new password: only this device stays.
    void ShutOutOtherDevices(const Account& account, const std::string& device);
    bool IsShutOut(const std::string& device);

    void NoteRequest(int id, UnixSecond now) { lastRequests[id] = now; }
    /// When that player's game last asked for anything; 0 when it has not since the server's start.
    UnixSecond LastRequest(int id) const;

private:
    void TakeOverFiles();
    void AddDevice(int account, const std::string& device);
    std::optional<Account> Find(const char* sql, const engine::Value& key);

    Database& database;
    engine::Folder folder;
    std::unordered_map<int, UnixSecond> lastRequests; ///< by account
};

} // namespace server
