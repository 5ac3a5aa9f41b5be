/*
 * Lets a numbered request take effect once, by way of the table replies, which holds a digest of
 * the request and its reply under session and number. Answered looks there before the work is
 * done, and Remember writes there afterwards and trims old rows. The questions about missed
 * replies read the rows that earlier requests of the session left, so they belong before Remember,
 * which may add empty rows for missed numbers or delete old ones.
 */
#include "server/NumberedRequest.h"

#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/Call.h"

namespace server {

using engine::Value;

namespace {

// Of a reply.
constexpr const char* DEVICE = "device"; ///< the id that opens the account for ever
constexpr const char* PROFILE = "profile";
constexpr const char* AWARDS = "weeklyAwards"; ///< in the profile's data, and told once

/// Of what is asked for, whatever the page showed.
std::string DigestOfRequest(std::string_view path, const engine::Form& form) {
    // The number, the missed list and the price are left out, so the same wish sent again under a
    // new number has the same digest: item=7&price=50&requestNum=12 and
    // item=7&price=60&requestNum=13 both count as item=7.
    engine::Form asked;
    for (const auto& [name, value] : form.Fields()) {
        const bool isAboutIt = name == "requestNum" || name == "missed" || name == "price" || name == "terms";
        if (!isAboutIt) asked.Add(name, value);
    }
    return engine::Sha256Hex(fmt::format("{}?{}", path, asked.Body()));
}

} // namespace

// A missing or unreadable requestNum gives 0, which counts as no number. The missed list is read
// even without isKept, since Remember uses up those numbers all the same.
NumberedRequest::NumberedRequest(Database& database, const Account& account, std::string_view path,
                                 const engine::Form& form, bool isKept)
    : database(database),
      account(account),
      session(account.sessionKey),
      isKept(isKept),
      number(form.Find("requestNum") ? std::atoll(form.Find("requestNum")->c_str()) : 0),
      digest(isKept ? DigestOfRequest(path, form) : "") {
    constexpr std::size_t LONGEST_LIST = 4096; // a game names a few hundred at most
    const std::string* text = form.Find("missed");
    // A longer list is ignored as a whole, and the request then counts as having missed nothing.
    if (!text || text->size() > LONGEST_LIST) return;
    const Value list = engine::ReadJson(*text).value;
    for (const Value& one : list.AsList()) missed.insert(one.AsInt64());
}

std::optional<Value::Table> NumberedRequest::Answered(const Value::Table& refusal) const {
    if (number < 1 || !isKept) return std::nullopt;
    const auto rows =
        database.Run("SELECT request, reply FROM replies WHERE session = ? AND number = ?", {session, number});
    if (!rows.empty()) {
        Value::Table reply = engine::ReadJson(rows[0][1].AsText()).value.AsTable();
        // The key alone marks a reply that gave out a device id, as Remember blanks its value.
        if (rows[0][0].AsText() != digest || reply.contains(DEVICE)) return refusal;
        if (const auto profile = reply.find(PROFILE); profile != reply.end()) {
            // Taken before the profile is replaced by the current one, in which awards that are
            // told once may be gone.
            const Value awards = profile->second[AWARDS];
            profile->second = account.Document();
            if (awards.IsTable()) profile->second.EditTable()["data"].EditTable()[AWARDS] = awards;
        }
        return reply;
    }
    // No row means a new number or one already trimmed. With 100 as the latest, 36 and below are
    // refused, while 37 still counts as new.
    const auto latest = database.Run("SELECT MAX(number) FROM replies WHERE session = ?", {session});
    return number <= latest[0][0].AsInt64() - REPLIES_KEPT ? std::optional(refusal) : std::nullopt;
}

void NumberedRequest::Remember(Value::Table reply) const {
    if (number < 1 || (!isKept && missed.empty())) return;
    if (isKept) {
        if (reply.contains(DEVICE)) reply[DEVICE] = "";
        // The awards move up from the profile's data to the profile itself, where Answered looks
        // for them.
        if (const auto profile = reply.find(PROFILE); profile != reply.end()) // small requests would fill the disk
            profile->second = Value::Table{{AWARDS, profile->second["data"][AWARDS]}};
        database.Run("INSERT INTO replies (session, number, account, request, reply) VALUES (?, ?, ?, ?, ?)",
                     {session, number, account.id, digest, WriteJson(reply)});
        database.Run("DELETE FROM replies WHERE rowid <= (SELECT MAX(rowid) FROM replies) - ?", {REPLIES_OF_ALL});
    }
    // A missed one that is still on its way must not be carried out any more, for nobody would hear of it: its number
    // is used up.
    for (auto one = missed.upper_bound(number - REPLIES_KEPT); one != missed.end() && *one < number; ++one) {
        // The empty request matches no digest, so a late arrival under this number is refused if
        // its reply is kept. A row that already holds a real reply stays as it is.
        database.Run(
            "INSERT OR IGNORE INTO replies (session, number, account, request, reply) VALUES (?, ?, ?, '', '{}')",
            {session, *one, account.id});
    }
    database.Run(R"(DELETE FROM replies WHERE session = ?1
                    AND number <= (SELECT MAX(number) FROM replies WHERE session = ?1) - ?2)",
                 {session, REPLIES_KEPT});
}

std::vector<Database::Row> NumberedRequest::MissedReplies() const {
    if (missed.empty()) return {};
    auto rows = database.Run("SELECT request, reply, number FROM replies WHERE session = ?", {session});
    std::erase_if(rows, [&](const Database::Row& row) { return !missed.contains(row[2].AsInt64()); });
    return rows;
}

bool NumberedRequest::RepeatsAMissedOne() const {
    // The status matters even when the digests agree: without isKept the digest is empty, as in
    // the rows of numbers that were only used up, and their reply {} has no status of 1.
    return std::ranges::any_of(MissedReplies(), [&](const Database::Row& row) {
        return row[0].AsText() == digest && engine::ReadJson(row[1].AsText()).value["status"].AsInt() == 1;
    });
}

bool NumberedRequest::HasMissedLastBattle() const {
    const auto last = account.battle.find("id");
    return last != account.battle.end() && std::ranges::any_of(MissedReplies(), [&](const Database::Row& row) {
               return engine::ReadJson(row[1].AsText()).value["battleId"] == last->second;
           });
}

std::set<std::string> NumberedRequest::MissedChanges() const {
    std::set<std::string> keys;
    for (const Database::Row& row : MissedReplies()) {
        const Value reply = engine::ReadJson(row[1].AsText()).value;
        // Only the keys are taken, as the values in an old reply may have changed since.
        for (const auto& [key, outdated] : reply["profileChanges"].AsTable()) keys.insert(key);
    }
    return keys;
}

void NumberedRequest::ForgetAll(Database& database, const Account& account) {
    // A session that logged in began with another account.
    database.Run("DELETE FROM replies WHERE account = ? OR session = ?", {account.id, account.sessionKey});
}

} // namespace server
