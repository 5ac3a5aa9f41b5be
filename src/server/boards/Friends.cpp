/*
 * Keeps the list of friends that a player has added, and builds his board from it and from the
 * accounts linked to ids of a social network. A friendship is one row in one direction, so adding
 * or removing touches only the caller's own list. The board merges both sources by account id,
 * then sorts by experience and numbers the rows.
 */
#include "server/boards/Friends.h"

#include <set>

#include "engine/value/Json.h"
#include "server/PlayerCard.h"
#include "server/PlayerText.h"

namespace server {

using engine::Value;

void Friends::Add(std::int64_t account) {
    const bool exists = !call.database.Run("SELECT 1 FROM accounts WHERE id = ? AND NOT isBanned", {account}).empty();
    if (!exists || account == call.account.id) return call.Fail(ServerError::InvalidParameters);
    call.database.Run("INSERT OR IGNORE INTO friends (account, friend) VALUES (?, ?)", {call.account.id, account});
    // Counted after the insert, so that adding someone already listed still works when the list is
    // full: 100 stays 100, and only a 101st fails.
    if (Added().size() > MOST) call.Fail(ServerError::InvalidParameters);
}

void Friends::Remove(std::int64_t account) {
    call.database.Run("DELETE FROM friends WHERE account = ? AND friend = ?", {call.account.id, account});
}

// Goes through Added(), so a friend who is banned counts as none for as long as the ban lasts.
bool Friends::Has(int account) const { return std::ranges::count(Added(), account) > 0; }

void Friends::NoteSocialLink() {
    constexpr std::size_t LONGEST_UID = 64;
    for (const std::string network : {"facebook", "vkontakte", "odnoklassniki", "mail"}) {
        const std::string uid = call.Field(network == "mail" ? "mailru" : network);
        if (uid.empty() || !IsPlainLine(uid, LONGEST_UID)) continue;
        // An account has one row, so if a request names several networks, the last in the loop
        // stays. The WHERE spares a write when nothing has changed.
        call.database.Run(
            "INSERT INTO socialLinks (account, network, uid) VALUES (?1, ?2, ?3) "
            "ON CONFLICT DO UPDATE SET (network, uid) = (?2, ?3) WHERE (network, uid) != (?2, ?3)",
            {call.account.id, network, uid});
    }
}

std::vector<int> Friends::Added() const {
    std::vector<int> accounts;
    for (const Database::Row& row :
         call.database.Run("SELECT friend FROM friends JOIN accounts ON id = friend WHERE account = ? AND NOT isBanned",
                           {call.account.id}))
        accounts.push_back(row[0].AsInt());
    return accounts;
}

// The ids go to SQLite as one JSON parameter, which json_each unfolds, so the statement is the
// same for any number of them. Anything but a list gives no accounts.
std::vector<int> Friends::OfSocialNetwork() const {
    const Value uids = engine::ReadJson(call.Field("friends")).value;
    std::vector<int> accounts;
    if (!uids.IsList()) return accounts;
    for (const Database::Row& row : call.database.Run(
             "SELECT account FROM socialLinks WHERE network = ? AND uid IN (SELECT value FROM json_each(?)) LIMIT ?",
             {call.Field("social"), WriteJson(uids), MOST}))
        accounts.push_back(row[0].AsInt());
    return accounts;
}

Value::List Friends::Board() const {
    // The set drops those who are both added and linked. It also sorts by id, and the stable sort
    // below keeps that order among equal scores.
    std::set<int> ids{call.account.id};
    for (const auto& more : {Added(), OfSocialNetwork()}) ids.insert(more.begin(), more.end());
    Value::List rows;
    for (const int id : ids) {
        // OfSocialNetwork() doesn't leave out banned accounts, so they are dropped here.
        if (auto player = call.accounts.FindById(id); player && !player->isBanned)
            rows.emplace_back(PlayerRow(call, *player, Value(player->profile)["Experience"].AsInt(), 0));
    }
    std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["score"].AsInt(); });
    for (int place = 0; Value & row : rows) row.EditTable()["place"] = ++place;
    return rows;
}

} // namespace server
