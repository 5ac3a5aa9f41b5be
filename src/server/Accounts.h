#pragma once
#include <map>
#include <string>

#include "engine/storage/Folder.h"
#include "engine/value/Value.h"

namespace server {

/// One player as the server keeps him.
struct Account {
    int id = 0;             ///< from 1
    std::string device;     ///< what his device is known by, given by the server
    std::string sessionKey; ///< digest of the token of the running session
    std::string email;
    std::string password; ///< as `HashPassword` gives it
    bool isBanned = false;
    std::int64_t timestamp = 0; ///< game clock of the last accepted save
    engine::Value::Table profile;
    engine::Value::Table battle; ///< the running or last battle, see endpoints/Battle.cpp

    /// The profile in the form in which the game loads it.
    engine::Value Document() const;
};

/// All players, one JSON file for each, written whole at every change.
class Accounts {
public:
    explicit Accounts(const std::string& folder);

    Account& Create();
    void Save(const Account& account);
    /// Mail to a player: this server sends none, the letter stays in its folder.
    void PutLetter(const Account& account, const std::string& text);

    Account* FindById(int id);
    Account* FindByDevice(std::string_view device);
    Account* FindByEmail(std::string_view email);
    Account* FindByToken(std::string_view token);
    /// The only one from now on; the text is not kept, only its digest.
    std::string StartSession(Account& account);

private:
    void Load(const std::string& file);

    engine::Folder folder;
    std::map<int, Account> accounts; ///< by id; a local server has few
};

} // namespace server
