// The hangar's chat: the room of the country, one for each clan, and what keeps them civil.
#include <map>

#include "engine/core/Log.h"
#include "engine/text/Case.h"
#include "server/Clans.h"
#include "server/Endpoints.h"
#include "server/PlayerCard.h"
#include "server/PlayerText.h"
#include "server/boards/Friends.h"
#include "server/economy/Levels.h"

namespace server {

using engine::Value;

namespace {

constexpr int MESSAGES_KEPT = 100;             ///< in each room: as many as its page in the game holds
constexpr std::size_t LONGEST_CHAT_LINE = 150; ///< characters
constexpr int LINES_AT_ONCE = 8, SECONDS_FOR_LINES = 30;

const Value& ChatOption(const Call& call, std::string_view name) { return call.Options("Chat")[name]; }
int PrivilegeOf(const Account& account) { return Value(account.profile)["PlayerPrivilege"].AsInt(); }

std::string CountryRoomKey(const Call& call) {
    return "country/" + engine::Lower(call.content.options["location"]["country_code"].AsText());
}

/// Those after `lastId`, the oldest first, without those of players whom the reader does not want to hear.
Value::List MessagesOf(const Call& call, const std::string& room, std::int64_t lastId) {
    Value::List messages;
    std::map<int, Value::Table> senders;
    for (const Database::Row& row : call.database.Run(
             R"(SELECT id, account, time, message, isModerator FROM chatMessages WHERE room = ? AND id > ?
                AND account NOT IN (SELECT unheard FROM chatBlacklist WHERE account = ?) ORDER BY id)",
             {room, lastId, call.account.id})) {
        const auto [sender, isNew] = senders.try_emplace(row[1].AsInt());
        if (const auto account = isNew ? call.accounts.FindById(sender->first) : std::nullopt)
            sender->second = PlayerSummary(call, *account);
        Value::Table message = sender->second;
        message["messageId"] = row[0];
        message["createTime"] = row[2];
        message["message"] = row[3];
        message["isModerator"] = row[4].AsInt() != 0;
        messages.emplace_back(std::move(message));
    }
    return messages;
}

/// One player can't push the others' lines out.
bool HasWrittenTooMuch(const Call& call) {
    const auto lines =
        call.database.Run("SELECT COUNT(*) FROM chatMessages WHERE account = ? AND time > ? AND time <= ?",
                          {call.account.id, call.now - SECONDS_FOR_LINES, call.now});
    return lines[0][0].AsInt() >= LINES_AT_ONCE;
}

void WriteMessage(Call& call, const std::string& room) {
    const std::string message = call.Field("message");
    if (PlayerLevel(call) < ChatOption(call, "minAccessLevel").AsInt())
        return call.Fail(ServerError::InvalidParameters);
    if (IsBlank(message) || !IsPlainLine(message, LONGEST_CHAT_LINE) || HasWrittenTooMuch(call))
        return call.Fail(ServerError::InvalidChatMessage);
    call.database.Run("INSERT INTO chatMessages (room, account, time, message, isModerator) VALUES (?, ?, ?, ?, ?)",
                      {room, call.account.id, call.now, message, PrivilegeOf(call.account) > 0});
    call.database.Run(R"(DELETE FROM chatMessages WHERE room = ?1
                         AND id <= (SELECT id FROM chatMessages WHERE room = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2))",
                      {room, MESSAGES_KEPT});
}

void ReplyWithCountryRoom(Call& call, std::int64_t lastId) {
    const Value& location = call.content.options["location"];
    call.reply["messages"].EditTable()["country"] =
        Value::Table{{"name", location["country_name"]},
                     {"code", location["country_code"]},
                     {"messages", MessagesOf(call, CountryRoomKey(call), lastId)}};
}

void GetMessages(Call& call) {
    ReplyWithCountryRoom(call, call.Number("country"));
    const auto clan = ClanOf(call.database, call.account.id);
    call.reply["clanId"] = clan ? clan->id : 0; // others may have changed it
}

/// The game shows a notice for every reply that tells of a ban, so a banned player hears of it only when he writes.
void SetMessage(Call& call) {
    if (call.Field("room") != "country") return call.Fail(ServerError::InvalidParameters);
    const auto ban =
        call.database.Run("SELECT until FROM chatBans WHERE account = ? AND until > ?", {call.account.id, call.now});
    if (ban.empty()) {
        WriteMessage(call, CountryRoomKey(call));
    } else {
        call.reply["ban"] = ban[0][0];
    }
    ReplyWithCountryRoom(call, call.Number("lastMessageId"));
}

void ReplyWithClanRoom(Call& call, const Clan& clan, std::int64_t lastId) {
    call.reply["name"] = clan.name;
    call.reply["messages"] = MessagesOf(call, clan.ChatRoomKey(), lastId);
    if (clan.commander != call.account.id) return;
    for (const ClanRequest& request : Clans(call).RequestsTo(clan.id)) {
        const auto applicant = call.accounts.FindById(request.account);
        if (!applicant) continue;
        Value::Table entry = PlayerSummary(call, *applicant);
        entry["requestId"] = request.id;
        entry["createTime"] = request.time;
        call.reply["requests"].EditList().emplace_back(std::move(entry));
    }
}

void GetClanMessages(Call& call) {
    const auto clan = ClanOf(call.database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    ReplyWithClanRoom(call, *clan, call.Number("clan"));
}

/// A ban does not reach into this room: there the commander keeps order.
void SetClanMessage(Call& call) {
    const auto clan = ClanOf(call.database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    WriteMessage(call, clan->ChatRoomKey());
    ReplyWithClanRoom(call, *clan, call.Number("lastMessageId"));
}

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
        {target->id, call.now + ChatOption(call, "moderatorAvailableBanTime").AsInt64(), call.account.id});
    engine::Log::Info("Moderator {} bans player {} from the chat", call.account.id, target->id);
}

void Complain(Call& call) {
    const auto target = OtherChatter(call);
    if (!target || !ChatOption(call, "isComplaintsEnabled").AsBool() ||
        PlayerLevel(call) < ChatOption(call, "minComplainLevel").AsInt())
        return call.Fail(ServerError::InvalidParameters);
    call.database.Run("INSERT OR REPLACE INTO chatComplaints (target, account, time) VALUES (?, ?, ?)",
                      {target->id, call.account.id, call.now});
    const auto all = call.database.Run("SELECT COUNT(*) FROM chatComplaints WHERE target = ?", {target->id});
    engine::Log::Info("Player {} complains about player {}; so far {} did", call.account.id, target->id,
                      all[0][0].AsInt());
}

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

std::vector<Endpoint> ChatEndpoints() {
    return {
        {"/chat/getMessages", {}, GetMessages, Endpoint::ONLY_READS},
        {"/chat/getClanMessages", {}, GetClanMessages, Endpoint::ONLY_READS},
        {"/chat/setMessage", {"room", "message"}, SetMessage},
        {"/chat/setClanMessage", {"message"}, SetClanMessage},
        {"/chat/blacklist/add", {"playerId"}, AddToBlacklist},
        {"/player/chatBan", {"playerId"}, BanFromChat},
        {"/player/chatComplaint", {"playerId"}, Complain},
        {"/player/info", {"playerId"}, SendPlayerCard, Endpoint::ONLY_READS},
    };
}

} // namespace server
