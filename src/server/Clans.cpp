// What a clan is, who leaves it and who commands it. Who may join stands in endpoints/ClanRequests.cpp, and how many a
// clan can have in options.json ("maxMembers").
#include "server/Clans.h"

#include "engine/text/Case.h"
#include "engine/text/Utf8.h"
#include "server/PlayerText.h"
#include "server/boards/Leaderboards.h"
#include "server/economy/PlayerLevel.h"

namespace server {

using engine::Value;

namespace {

constexpr int CLANS_FOUND = 50; ///< by one search

/// `condition` is a text of our own.
std::vector<Clan> SelectClans(Database& database, std::string_view condition, const std::vector<Value>& parameters) {
    // Only `condition` becomes part of the SQL; values from players go in as parameters. The
    // columns are read by position into the fields of `Clan`, and `Search` sorts by the name
    // `size`.
    const std::string sql = fmt::format(
        "SELECT id, name, slogan, image, commander, (SELECT COUNT(*) FROM clanMembers WHERE clan = clans.id) AS size "
        "FROM clans WHERE {}",
        condition);
    std::vector<Clan> clans;
    for (const Database::Row& row : database.Run(sql.c_str(), parameters))
        clans.push_back(
            {row[0].AsInt(), row[1].AsText(), row[2].AsText(), row[3].AsText(), row[4].AsInt(), row[5].AsInt()});
    return clans;
}

// Takes the first row, so the condition should fit one clan at most.
std::optional<Clan> SelectClan(Database& database, std::string_view condition, const Value& key) {
    std::vector<Clan> clans = SelectClans(database, condition, {key});
    return clans.empty() ? std::nullopt : std::optional(std::move(clans.front()));
}

// The length is checked before `front` and `back`, which must not be called on an empty text. A
// name such as " abc" is refused for its leading space.
bool IsClanName(const std::string& name) {
    return IsPlainLine(name, Clans::LONGEST_NAME) && engine::Length(name) >= Clans::SHORTEST_NAME &&
           name.front() != ' ' && name.back() != ' ' && !IsBlank(name);
}

} // namespace

Value::Table Clan::Record() const {
    return {{"id", id}, {"name", name}, {"slogan", slogan}, {"image", image}, {"membersCount", membersCount}};
}

std::optional<Clan> FindClan(Database& database, std::int64_t id) { return SelectClan(database, "id = ?", id); }

// `Found` stores `lowerName` through the same `Lower`, so names that differ only in case count as
// one.
std::optional<Clan> FindClanByName(Database& database, const std::string& name) {
    return SelectClan(database, "lowerName = ?", engine::Lower(name));
}

std::optional<Clan> ClanOf(Database& database, int account) {
    return SelectClan(database, "id = (SELECT clan FROM clanMembers WHERE account = ?)", account);
}

// `size >= ?` is 0 for a clan with room and 1 for a full one, and 0 sorts first. With room for 20,
// clans of 20, 12 and 5 come as 12, 5, 20. The id settles ties, so that equal clans keep their
// order. `instr` takes "%" and "_" as plain characters, which `LIKE` would not.
std::vector<Clan> Clans::Search(const std::string& text) const {
    return SelectClans(database, "instr(lowerName, ?) > 0 ORDER BY size >= ?, size DESC, id LIMIT ?",
                       {engine::Lower(text), MaxMembers(), CLANS_FOUND});
}

std::vector<int> ClanMembers(Database& database, int clan) {
    std::vector<int> members;
    for (const Database::Row& row :
         database.Run("SELECT account FROM clanMembers WHERE clan = ? ORDER BY joinedAt, account", {clan}))
        members.push_back(row[0].AsInt());
    return members;
}

int Clans::MaxMembers() const { return call.Options("ClanSettings")["maxMembers"].AsInt(); }

// Every check comes before the first write, so a refusal leaves the tables as they were.
void Clans::Found(const std::string& name, const std::string& slogan, const std::string& image) {
    if (const auto own = ClanOf(database, call.account.id)) {
        // The same request may arrive again after it has succeeded. A commander whose clan already
        // has exactly this name gets neither an error nor a second clan.
        const bool isSentTwice = own->commander == call.account.id && own->name == name;
        return isSentTwice ? void() : call.Fail(ServerError::ClanMemberAlreadyInClan);
    }
    if (PlayerLevel(call) < MIN_LEVEL) return call.Fail(ServerError::ClanLowLevelForCreateClan);
    if (!IsClanName(name)) return call.Fail(ServerError::ClanInvalidName);
    if (!IsPlainLine(slogan, LONGEST_SLOGAN)) return call.Fail(ServerError::ClanInvalidSlogan);
    if (std::ranges::count(EMBLEMS, image) == 0) return call.Fail(ServerError::InvalidParameters);
    if (FindClanByName(database, name)) return call.Fail(ServerError::ClanNameAlreadyExists);
    database.Run("INSERT INTO clans (name, lowerName, slogan, image, commander) VALUES (?, ?, ?, ?, ?)",
                 {name, engine::Lower(name), slogan, image, call.account.id});
    // `LastId` is read before `Join` adds a row of its own, so it is still the id of the clan.
    Join(static_cast<int>(database.LastId()), call.account.id);
}

// Checks neither the level nor the room in the clan; that is up to the caller. All requests of the
// player go, those to other clans too, so that none of them can still be approved once he is a
// member.
void Clans::Join(int clan, int account) {
    database.Run("INSERT INTO clanMembers (account, clan, joinedAt) VALUES (?, ?, ?)", {account, clan, call.now});
    database.Run("DELETE FROM clanRequests WHERE account = ?", {account});
    RecountClan(call, clan);
}

void Clans::Leave() {
    const auto clan = ClanOf(database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    const bool isCommander = clan->commander == call.account.id;
    // In a clan of three the commander is refused; when he is the only member, he may go and the
    // clan is deleted below.
    if (isCommander && clan->membersCount > 1) return call.Fail(ServerError::ClanCanNotRemoveCommander);
    database.Run("DELETE FROM clanMembers WHERE account = ?", {call.account.id});
    if (isCommander) {
        database.Run("DELETE FROM clans WHERE id = ?", {clan->id});
        // Messages are filed under a text such as "clan/7" and not under the clan's row, so they
        // are removed by that key.
        database.Run("DELETE FROM chatMessages WHERE room = ?", {clan->ChatRoomKey()});
    }
    // `clan` is a copy taken before the deletions, so its id is still there. The recount also runs
    // for a clan that has just ended and has to cope with an id without a row.
    RecountClan(call, clan->id);
}

// When this returns nothing, the call has already failed with the fitting error, and the caller
// need only return.
std::optional<Clan> Clans::CommandedClan() {
    auto clan = ClanOf(database, call.account.id);
    if (clan && clan->commander == call.account.id) return clan;
    call.Fail(clan ? ServerError::ClanMemberIsNotCommander : ServerError::PlayerNotInClan);
    return std::nullopt;
}

void Clans::Remove(std::int64_t account) {
    const auto clan = CommandedClan();
    if (!clan) return;
    if (account == clan->commander) return call.Fail(ServerError::ClanCanNotRemoveCommander);
    // The clan in the condition keeps a commander from removing members of others. `RETURNING 1`
    // gives a row for a deleted member, so an empty answer means that the account wasn't in this
    // clan.
    if (database.Run("DELETE FROM clanMembers WHERE account = ? AND clan = ? RETURNING 1", {account, clan->id}).empty())
        return call.Fail(ServerError::ClanPlayerIsNotInClan);
    RecountClan(call, clan->id);
}

// Only the ids are compared, with 0 for no clan, so a new member count alone doesn't rewrite the
// stored record.
bool Clans::UpdateProfile() {
    const auto clan = ClanOf(database, call.account.id);
    if (call.Profile("ClanInfo")["id"].AsInt() == (clan ? clan->id : 0)) return false;
    // Written past `Change`, so the reply doesn't mention it. The caller has to save the account
    // and use the returned value to decide what the game is sent.
    call.account.profile["ClanInfo"] = clan ? clan->Record() : Value::Table();
    return true;
}

} // namespace server
