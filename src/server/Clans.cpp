#include "server/Clans.h"

#include "engine/text/Case.h"
#include "engine/text/Utf8.h"
#include "server/PlayerText.h"
#include "server/boards/Leaderboards.h"
#include "server/economy/Levels.h"

namespace server {

using engine::Value;

namespace {

constexpr int CLANS_FOUND = 50;    ///< by one search
constexpr int REQUESTS_SHOWN = 50; ///< the others move up as these are answered

/// `condition` is a text of our own.
std::vector<Clan> SelectClans(Database& database, std::string_view condition, const std::vector<Value>& parameters) {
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

std::optional<Clan> SelectClan(Database& database, std::string_view condition, const Value& key) {
    std::vector<Clan> clans = SelectClans(database, condition, {key});
    return clans.empty() ? std::nullopt : std::optional(std::move(clans.front()));
}

bool IsClanName(const std::string& name) {
    return IsPlainLine(name, Clans::LONGEST_NAME) && engine::Length(name) >= Clans::SHORTEST_NAME &&
           name.front() != ' ' && name.back() != ' ';
}

} // namespace

Value::Table Clan::Record() const {
    return {{"id", id}, {"name", name}, {"slogan", slogan}, {"image", image}, {"membersCount", membersCount}};
}

std::optional<Clan> FindClan(Database& database, std::int64_t id) { return SelectClan(database, "id = ?", id); }

std::optional<Clan> FindClanByName(Database& database, const std::string& name) {
    return SelectClan(database, "lowerName = ?", engine::Lower(name));
}

std::optional<Clan> ClanOf(Database& database, int account) {
    return SelectClan(database, "id = (SELECT clan FROM clanMembers WHERE account = ?)", account);
}

std::vector<Clan> SearchClans(Database& database, const std::string& text) {
    return SelectClans(database, "instr(lowerName, ?) > 0 ORDER BY size DESC, id LIMIT ?",
                       {engine::Lower(text), CLANS_FOUND});
}

std::vector<int> ClanMembers(Database& database, int clan) {
    std::vector<int> members;
    for (const Database::Row& row :
         database.Run("SELECT account FROM clanMembers WHERE clan = ? ORDER BY joinedAt, account", {clan}))
        members.push_back(row[0].AsInt());
    return members;
}

int Clans::MaxMembers() const { return call.Options("ClanSettings")["maxMembers"].AsInt(); }

std::vector<ClanRequest> Clans::RequestsTo(int clan) const {
    std::vector<ClanRequest> requests;
    for (const Database::Row& row : database.Run(
             "SELECT id, account, time FROM clanRequests WHERE clan = ? ORDER BY id LIMIT ?", {clan, REQUESTS_SHOWN}))
        requests.push_back({row[0].AsInt(), clan, row[1].AsInt(), row[2].AsInt64()});
    return requests;
}

bool Clans::HasApplied(int clan) const {
    return !database.Run("SELECT 1 FROM clanRequests WHERE clan = ? AND account = ?", {clan, call.account.id}).empty();
}

void Clans::Found(const std::string& name, const std::string& slogan, const std::string& image) {
    if (ClanOf(database, call.account.id)) return call.Fail(ServerError::ClanMemberAlreadyInClan);
    if (PlayerLevel(call) < MIN_LEVEL) return call.Fail(ServerError::ClanLowLevelForCreateClan);
    if (!IsClanName(name)) return call.Fail(ServerError::ClanInvalidName);
    if (!IsPlainLine(slogan, LONGEST_SLOGAN)) return call.Fail(ServerError::ClanInvalidSlogan);
    if (std::ranges::count(EMBLEMS, image) == 0) return call.Fail(ServerError::InvalidParameters);
    if (FindClanByName(database, name)) return call.Fail(ServerError::ClanNameAlreadyExists);
    database.Run("INSERT INTO clans (name, lowerName, slogan, image, commander) VALUES (?, ?, ?, ?, ?)",
                 {name, engine::Lower(name), slogan, image, call.account.id});
    Join(static_cast<int>(database.LastId()), call.account.id);
}

void Clans::Join(int clan, int account) {
    database.Run("INSERT INTO clanMembers (account, clan, joinedAt) VALUES (?, ?, ?)", {account, clan, call.now});
    database.Run("DELETE FROM clanRequests WHERE account = ?", {account});
    RecountClan(call, clan);
}

void Clans::Apply(std::int64_t clanId) {
    const auto clan = FindClan(database, clanId);
    if (!clan) return call.Fail(ServerError::InvalidParameters);
    if (ClanOf(database, call.account.id)) return call.Fail(ServerError::ClanMemberAlreadyInClan);
    if (PlayerLevel(call) < MIN_LEVEL) return call.Fail(ServerError::ClanLowLevelForJoinClan);
    if (clan->membersCount >= MaxMembers()) return call.Fail(ServerError::ClanIsFull);
    if (HasApplied(clan->id)) return;
    database.Run("INSERT INTO clanRequests (clan, account, time) VALUES (?, ?, ?)",
                 {clan->id, call.account.id, call.now});
}

void Clans::Leave() {
    const auto clan = ClanOf(database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    const bool isCommander = clan->commander == call.account.id;
    if (isCommander && clan->membersCount > 1) return call.Fail(ServerError::ClanCanNotRemoveCommander);
    database.Run("DELETE FROM clanMembers WHERE account = ?", {call.account.id});
    if (isCommander) {
        database.Run("DELETE FROM clans WHERE id = ?", {clan->id});
        database.Run("DELETE FROM chatMessages WHERE room = ?", {clan->ChatRoomKey()});
    }
    RecountClan(call, clan->id);
}

std::optional<Clan> Clans::CommandedClan() {
    auto clan = ClanOf(database, call.account.id);
    if (clan && clan->commander == call.account.id) return clan;
    call.Fail(clan ? ServerError::ClanMemberIsNotCommander : ServerError::PlayerNotInClan);
    return std::nullopt;
}

std::optional<ClanRequest> Clans::TakeRequest(const Clan& clan, std::int64_t requestId) {
    const auto rows = database.Run("DELETE FROM clanRequests WHERE id = ? AND clan = ? RETURNING id, account, time",
                                   {requestId, clan.id});
    if (rows.empty()) return std::nullopt;
    return ClanRequest{rows[0][0].AsInt(), clan.id, rows[0][1].AsInt(), rows[0][2].AsInt64()};
}

void Clans::Approve(std::int64_t requestId) {
    const auto clan = CommandedClan();
    if (!clan) return;
    if (clan->membersCount >= MaxMembers()) return call.Fail(ServerError::ClanIsFull);
    const auto request = TakeRequest(*clan, requestId);
    if (!request) return call.Fail(ServerError::InvalidParameters);
    Join(clan->id, request->account);
}

/// One that is gone already counts as rejected: the game removes its entry only after a success.
void Clans::Reject(std::int64_t requestId) {
    if (const auto clan = CommandedClan()) TakeRequest(*clan, requestId);
}

void Clans::Remove(std::int64_t account) {
    const auto clan = CommandedClan();
    if (!clan) return;
    if (account == clan->commander) return call.Fail(ServerError::ClanCanNotRemoveCommander);
    if (database.Run("DELETE FROM clanMembers WHERE account = ? AND clan = ? RETURNING 1", {account, clan->id}).empty())
        return call.Fail(ServerError::ClanPlayerIsNotInClan);
    RecountClan(call, clan->id);
}

bool Clans::UpdateProfile() {
    const auto clan = ClanOf(database, call.account.id);
    if (call.Profile("ClanInfo")["id"].AsInt() == (clan ? clan->id : 0)) return false;
    call.account.profile["ClanInfo"] = clan ? clan->Record() : Value::Table();
    return true;
}

} // namespace server
