// What a player can do about another one of the chat: look at his card, hear him no more, complain, or ban him.
#include "server/endpoints/ChatBansAndBlacklist.h"

#include "engine/core/Log.h"
#include "server/Endpoints.h"
#include "server/PlayerCard.h"
#include "server/boards/Friends.h"
#include "server/economy/PlayerLevel.h"

namespace server {

using engine::Value;

namespace {

int PrivilegeOf(const Account& account) { return Value(account.profile)["PlayerPrivilege"].AsInt(); }

/// The player whom the request names, unless that is its sender.
std::optional<Account> OtherChatter(Call& call) {
    const std::int64_t id = call.Number("playerId");
    return id == call.account.id || !std::in_range<int>(id) ? std::nullopt
                                                            : call.accounts.FindById(static_cast<int>(id));
}

/// Moderators ban players, administrators also moderators.
void BanFromChat(Call& call) {
    const auto target = OtherChatter(call);
    if (!target || PrivilegeOf(call.account) <= PrivilegeOf(*target)) return call.Fail(ServerError::InvalidParameters);
    call.database.Run(
        "INSERT OR REPLACE INTO chatBans (account, until, moderator) VALUES (?, ?, ?)",
        {target->id, call.now + call.Options("Chat")["moderatorAvailableBanTime"].AsInt64(), call.account.id});
    engine::Log::Info("Moderator {} bans player {} from the chat", call.account.id, target->id);
}

void Complain(Call& call) {
    const auto target = OtherChatter(call);
    const Value& rules = call.Options("Chat");
    if (!target || !rules["isComplaintsEnabled"].AsBool() || PlayerLevel(call) < rules["minComplainLevel"].AsInt())
        return call.Fail(ServerError::InvalidParameters);
    call.database.Run("INSERT OR REPLACE INTO chatComplaints (target, account, time) VALUES (?, ?, ?)",
                      {target->id, call.account.id, call.now});
    if (!call.mayLeaveMore()) return;
    const auto all = call.database.Run("SELECT COUNT(*) FROM chatComplaints WHERE target = ?", {target->id});
    engine::Log::Info("Player {} complains about player {}; so far {} did", call.account.id, target->id,
                      all[0][0].AsInt());
}

/// For good, and in all rooms: `MessagesOf` in Chat.cpp leaves out the lines of those whom the reader doesn't want to
/// hear.
void AddToBlacklist(Call& call) {
    const auto target = OtherChatter(call);
    if (!target) return call.Fail(ServerError::InvalidParameters);
    call.database.Run("INSERT OR IGNORE INTO chatBlacklist (account, unheard) VALUES (?, ?)",
                      {call.account.id, target->id});
}

void SendPlayerCard(Call& call) {
    const auto player = call.Number("playerId") == call.account.id ? call.account : OtherChatter(call);
    if (!player) return call.Fail(ServerError::InvalidParameters);
    call.reply["player"] = PlayerCard(call, *player);
    call.reply["player"].EditTable()["isFriend"] = Friends(call).Has(player->id);
}

} // namespace

std::optional<std::int64_t> EndOfChatBan(const Call& call) {
    const auto ban =
        call.database.Run("SELECT until FROM chatBans WHERE account = ? AND until > ?", {call.account.id, call.now});
    return ban.empty() ? std::nullopt : std::optional(ban[0][0].AsInt64());
}

std::vector<Endpoint> ChatBansAndBlacklistEndpoints() {
    return {
        {"/chat/blacklist/add", {"playerId"}, AddToBlacklist},
        {"/player/chatBan", {"playerId"}, BanFromChat},
        {"/player/chatComplaint", {"playerId"}, Complain},
        {"/player/info", {"playerId"}, SendPlayerCard, Endpoint::ONLY_READS},
    };
}

} // namespace server
