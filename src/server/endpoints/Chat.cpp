// The hangar's chat: the room of the country and one for each clan, who may write there and how much.
#include <map>

#include "engine/text/Case.h"
#include "rules/ChatLimits.h"
#include "server/Clans.h"
#include "server/Endpoints.h"
#include "server/PlayerCard.h"
#include "server/PlayerText.h"
#include "server/economy/PlayerLevel.h"
#include "server/endpoints/ChatBansAndBlacklist.h"

namespace server {

using engine::Value;

namespace {

// Both bound one player over all rooms together: eight lines within 30 seconds pass, a ninth is
// refused.
constexpr int LINES_AT_ONCE = 8, SECONDS_FOR_LINES = 30;

// Lower case, so that "DE" and "de" lead to the same room.
std::string CountryRoomKey(const Call& call) {
    return "country/" + engine::Lower(call.content.options["location"]["country_code"].AsText());
}

/// Those after `lastId`, the oldest first, without those of players whom the reader does not want to hear.
Value::List MessagesOf(const Call& call, const std::string& room, std::int64_t lastId) {
    Value::List messages;
    // Each sender is looked up once per call, at his first line; his later lines reuse the
    // summary.
    std::map<int, Value::Table> senders;
    for (const Database::Row& row : call.database.Run(
             R"(SELECT id, account, time, message, isModerator FROM chatMessages WHERE room = ? AND id > ?
                AND account NOT IN (SELECT unheard FROM chatBlacklist WHERE account = ?) ORDER BY id)",
             {room, lastId, call.account.id})) {
        const auto [sender, isNew] = senders.try_emplace(row[1].AsInt());
        // When the account is not found, the summary stays empty and the line still goes out, with
        // its own fields only.
        if (const auto account = isNew ? call.accounts.FindById(sender->first) : std::nullopt)
            sender->second = PlayerSummary(call, *account);
        // A copy, so that the fields of this line don't get into the summary kept for the next.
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
    // The upper bound matters after the clock was set back: lines stamped later than now would
    // otherwise count against him until the clock has caught up.
    const auto lines =
        call.database.Run("SELECT COUNT(*) FROM chatMessages WHERE account = ? AND time > ? AND time <= ?",
                          {call.account.id, call.now - SECONDS_FOR_LINES, call.now});
    return lines[0][0].AsInt() >= LINES_AT_ONCE;
}

// A refused line leaves the table untouched. Either way the callers go on to fill in the room's
// messages.
void WriteMessage(Call& call, const std::string& room) {
    const std::string message = call.Field("message");
    if (PlayerLevel(call) < call.Options("Chat")["minAccessLevel"].AsInt())
        return call.Fail(ServerError::InvalidParameters);
    // The text is checked first, so the database is asked only about a line that could be stored.
    if (IsBlank(message) || !IsPlainLine(message, rules::LONGEST_CHAT_LINE) || HasWrittenTooMuch(call))
        return call.Fail(ServerError::InvalidChatMessage);
    // The moderator's mark is stored with the line: a later change of his privilege does not alter
    // lines already written.
    call.database.Run("INSERT INTO chatMessages (room, account, time, message, isModerator) VALUES (?, ?, ?, ?, ?)",
                      {room, call.account.id, call.now, message, call.Profile("PlayerPrivilege").AsInt() > 0});
    // Trims this room only. The offset skips the newest lines that are kept, and the one found
    // goes with all older ones: with 3 kept and ids 4, 5, 7, 9 it finds 4. In a room that is not
    // yet over the limit it finds nothing, the comparison is with NULL, and no row goes.
    call.database.Run(R"(DELETE FROM chatMessages WHERE room = ?1
                         AND id <= (SELECT id FROM chatMessages WHERE room = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2))",
                      {room, rules::CHAT_MESSAGES_KEPT});
}

void ReplyWithCountryRoom(Call& call, std::int64_t lastId) {
    const Value& location = call.content.options["location"];
    call.reply["messages"].EditTable()["country"] =
        Value::Table{{"name", location["country_name"]},
                     {"code", location["country_code"]},
                     {"messages", MessagesOf(call, CountryRoomKey(call), lastId)}};
}

void GetMessages(Call& call) {
    // The field "country" holds the id of the last line the game has from that room, not a
    // country.
    ReplyWithCountryRoom(call, call.Number("country"));
    const auto clan = ClanOf(call.database, call.account.id);
    call.reply["clanId"] = clan ? clan->id : 0; // others may have changed it
}

/// The game shows a notice for every reply that tells of a ban, so a banned player hears of it only when he writes.
void SetMessage(Call& call) {
    if (call.Field("room") != "country") return call.Fail(ServerError::InvalidParameters);
    if (const auto end = EndOfChatBan(call)) {
        // His line is dropped, but he still gets the room's new messages below.
        call.reply["ban"] = *end;
    } else {
        WriteMessage(call, CountryRoomKey(call));
    }
    // Read after the writing, so that his own new line is among those sent back.
    ReplyWithCountryRoom(call, call.Number("lastMessageId"));
}

void ReplyWithClanRoom(Call& call, const Clan& clan, std::int64_t lastId) {
    call.reply["name"] = clan.name;
    call.reply["messages"] = MessagesOf(call, clan.ChatRoomKey(), lastId);
    // Requests to join go to the commander alone.
    if (clan.commander != call.account.id) return;
    for (const ClanRequest& request : Clans(call).RequestsTo(clan.id)) {
        const auto applicant = call.accounts.FindById(request.account);
        if (!applicant) continue;
        Value::Table entry = PlayerSummary(call, *applicant);
        entry["requestId"] = request.id;
        entry["createTime"] = request.time;
        // The key "requests" is set only here, so a reply without any request lacks it.
        call.reply["requests"].EditList().emplace_back(std::move(entry));
    }
}

void GetClanMessages(Call& call) {
    const auto clan = ClanOf(call.database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    // As with "country" above, "clan" is the last message id. The room follows from his
    // membership, so he can't name another clan's.
    ReplyWithClanRoom(call, *clan, call.Number("clan"));
}

/// A ban does not reach into this room: there the commander keeps order.
void SetClanMessage(Call& call) {
    // Membership is read anew for every line, so one who has left the clan can no longer write
    // there.
    const auto clan = ClanOf(call.database, call.account.id);
    if (!clan) return call.Fail(ServerError::PlayerNotInClan);
    WriteMessage(call, clan->ChatRoomKey());
    ReplyWithClanRoom(call, *clan, call.Number("lastMessageId"));
}

} // namespace

std::vector<Endpoint> ChatEndpoints() {
    return {
        {"/chat/getMessages", {}, GetMessages, Endpoint::ONLY_READS},
        {"/chat/getClanMessages", {}, GetClanMessages, Endpoint::ONLY_READS},
        {"/chat/setMessage", {"room", "message"}, SetMessage},
        {"/chat/setClanMessage", {"message"}, SetClanMessage},
    };
}

} // namespace server
