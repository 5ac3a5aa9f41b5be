#include "server/Support.h"

#include <fmt/chrono.h>

#include "engine/text/Utf8.h"

namespace server {

void TakeFeedback(Call& call) {
    constexpr std::size_t LONGEST_MESSAGE = 300, LONGEST_ADDRESS = 320; // characters, as in the game's form
    const std::string message = call.Field("message"), email = call.Field("email");
    if (message.empty() || engine::Length(message) > LONGEST_MESSAGE || email.find('@') == email.npos ||
        engine::Length(email) > LONGEST_ADDRESS) {
        return call.Fail(ServerError::InvalidFeedbackMessage);
    }
    call.database.Run("INSERT INTO feedback (account, time, email, message) VALUES (?, ?, ?, ?)",
                      {call.account.id, call.now, email, message});
}

std::string SupportPage(Database& database, const Account& account) {
    std::string page = fmt::format("Gathmor support: the letters of player {}\n", account.id);
    for (const Database::Row& letter :
         database.Run("SELECT time, email, message FROM feedback WHERE account = ? ORDER BY id DESC", {account.id})) {
        page += fmt::format("\n{:%F %R} UTC, from {}\n{}\n", fmt::gmtime(static_cast<std::time_t>(letter[0].AsInt64())),
                            letter[1].AsText(), letter[2].AsText());
    }
    return page;
}

} // namespace server
