#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "rules/Levels.h"
#include "server/Call.h"

namespace server {

struct Clan {
    int id = 0;
    std::string name;
    std::string slogan;
    std::string image; ///< one of `Clans::EMBLEMS`
    int commander = 0; ///< his account
    int membersCount = 0;

    /// As the game reads a clan, without "place" and "score", which are those of a board.
    engine::Value::Table Record() const;
    std::string ChatRoomKey() const { return "clan/" + std::to_string(id); }
};

struct ClanRequest {
    int id = 0;
    int clan = 0;
    int account = 0;
    std::int64_t time = 0;
};

std::optional<Clan> FindClan(Database& database, std::int64_t id);
std::optional<Clan> FindClanByName(Database& database, const std::string& name);
std::optional<Clan> ClanOf(Database& database, int account);
/// Their accounts, in the order of joining.
std::vector<int> ClanMembers(Database& database, int clan);

/// What the player of a request does about clans, from the game or from the web pages. What he may not do fails the
/// call.
class Clans {
public:
    static constexpr int MIN_LEVEL = rules::ACCOUNT_MANAGEMENT_MIN_LEVEL;           ///< to found or join one
    static constexpr int SHORTEST_NAME = 3, LONGEST_NAME = 16, LONGEST_SLOGAN = 60; ///< characters
    static constexpr std::string_view EMBLEMS[] = {"shield", "star",  "bolt",  "gear",
                                                   "crown",  "sight", "flame", "wings"};

    explicit Clans(Call& call) : call(call), database(call.database) {}

    int MaxMembers() const;
    /// The largest of those with this text in their names, the full ones last.
    std::vector<Clan> Search(const std::string& text) const;
    /// Those that still wait for an answer, the oldest first.
    std::vector<ClanRequest> RequestsTo(int clan) const;
    bool HasApplied(int clan) const;

    void Found(const std::string& name, const std::string& slogan, const std::string& image);
    void Apply(std::int64_t clanId);
    /// The commander goes last, and the clan ends with him.
    void Leave();

    // For the commander.
    void Approve(std::int64_t requestId);
    void Reject(std::int64_t requestId);
    void Remove(std::int64_t account);

    /// Writes "ClanInfo" into his profile; whether it was another. The game takes it only with a whole profile.
    bool UpdateProfile();

private:
    std::optional<Clan> CommandedClan();
    std::optional<ClanRequest> TakeRequest(const Clan& clan, std::int64_t requestId);
    void Join(int clan, int account);

    Call& call;
    Database& database;
};

} // namespace server
