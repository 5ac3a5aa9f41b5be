// Who may ask to join a clan, and how its commander answers. He reads of it in the clan's room (Chat.cpp). Clans are
// founded and left on the web pages (Clans.cpp).
#include "server/Clans.h"
#include "server/Endpoints.h"
#include "server/economy/PlayerLevel.h"

namespace server {

namespace {
constexpr int REQUESTS_SHOWN = 10; ///< above the newest lines of the chat; the others move up as these are answered
} // namespace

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

std::vector<Endpoint> ClanRequestEndpoints() {
    return {
        {"/player/addClanRequest", {"clanId"}, [](Call& call) { Clans(call).Apply(call.Number("clanId")); }},
        {"/player/approveClanRequest",
         {"requestId"},
         [](Call& call) { Clans(call).Approve(call.Number("requestId")); }},
        {"/player/rejectClanRequest", {"requestId"}, [](Call& call) { Clans(call).Reject(call.Number("requestId")); }},
    };
}

} // namespace server
