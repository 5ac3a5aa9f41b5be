/*
 * Stores the players' letters in the `feedback` table and reads an account's latest ones back for
 * display.
 */
#include "server/Support.h"

#include <fmt/chrono.h>

#include "engine/text/Utf8.h"
#include "rules/TextLengths.h"
#include "server/PlayerText.h"

namespace server {

// A repeated letter is dropped without failing the call. After one at second 1000, the same text
// is ignored at 1059 and stored again at 1060. Looking and inserting are one statement, so no
// other write can come between them.
void TakeFeedback(Call& call) {
    std::string message = call.Field("message");
    std::erase(message, '\r'); // a browser counts a line break as one character, and sends two
    const std::string email = call.Field("email");
    if (IsBlank(message) || engine::Length(message) > rules::MAX_MESSAGE_LENGTH || email.find('@') == email.npos ||
        engine::Length(email) > rules::MAX_EMAIL_LENGTH) {
        return call.Fail(ServerError::InvalidFeedbackMessage);
    }
    // The same one within a minute is a second click.
    call.database.Run(R"(INSERT INTO feedback (account, time, email, message) SELECT ?1, ?2, ?3, ?4 WHERE NOT EXISTS
                         (SELECT 1 FROM feedback WHERE account = ?1 AND email = ?3 AND message = ?4
                          AND time > ?2 - 60 AND time <= ?2))",
                      {call.account.id, call.now, email, message});
}

// Sorting by id rather than by time keeps the order of arrival even if the clock was set back. At
// most the latest 20 are returned.
engine::Value::List SupportLetters(Database& database, const Account& account) {
    constexpr int LETTERS_SHOWN = 20;
    engine::Value::List letters;
    for (const Database::Row& row :
         database.Run("SELECT time, email, message FROM feedback WHERE account = ? ORDER BY id DESC LIMIT ?",
                      {account.id, LETTERS_SHOWN})) {
        // The time is in UTC, to the minute, such as "2001-09-09 01:46" for 1000000000.
        const std::string time = fmt::format("{:%F %R}", fmt::gmtime(static_cast<std::time_t>(row[0].AsInt64())));
        letters.emplace_back(engine::Value::Table{{"time", time}, {"email", row[1]}, {"message", row[2]}});
    }
    return letters;
}

} // namespace server
