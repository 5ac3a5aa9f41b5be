#include "server/NumberedRequest.h"

#include "engine/text/Digest.h"
#include "engine/value/Json.h"

namespace server {

using engine::Value;

NumberedRequest::NumberedRequest(Database& database, const Account& account, std::string_view path,
                                 const engine::Form& form)
    : database(database),
      account(account.id),
      session(account.sessionKey),
      number(form.Find("requestNum") ? std::atoll(form.Find("requestNum")->c_str()) : 0),
      digest(engine::Sha256Hex(fmt::format("{}?{}", path, form.Body()))) {}

std::optional<Value::Table> NumberedRequest::Answered(const Value::Table& refusal) const {
    if (number < 1) return std::nullopt;
    const auto rows =
        database.Run("SELECT request, reply FROM replies WHERE session = ? AND number = ?", {session, number});
    if (!rows.empty()) {
        return rows[0][0].AsText() == digest ? engine::ReadJson(rows[0][1].AsText()).value.AsTable() : refusal;
    }
    const auto latest = database.Run("SELECT MAX(number) FROM replies WHERE session = ?", {session});
    return number <= latest[0][0].AsInt64() - REPLIES_KEPT ? std::optional(refusal) : std::nullopt;
}

void NumberedRequest::Remember(const Value::Table& reply) const {
    if (number < 1) return;
    database.Run("INSERT INTO replies (session, number, account, request, reply) VALUES (?, ?, ?, ?, ?)",
                 {session, number, account, digest, WriteJson(reply)});
    database.Run("DELETE FROM replies WHERE session = ? AND number <= ?", {session, number - REPLIES_KEPT});
}

void NumberedRequest::ForgetAll(Database& database, const Account& account) {
    database.Run("DELETE FROM replies WHERE account = ?", {account.id});
}

} // namespace server
