#pragma once
#include <optional>
#include <string>

#include "engine/http/Form.h"
#include "server/Accounts.h"

namespace server {

/// A numbered request of a session. Its number counts once: what was answered is kept, so that a repetition gets the
/// same answer and does nothing.
class NumberedRequest {
public:
    static constexpr int REPLIES_KEPT = 64; ///< of each session; an older number is refused

    NumberedRequest(Database& database, const Account& account, std::string_view path, const engine::Form& form);

    /// The earlier reply, or `refusal` for a number that was used for something else or is too old. None for a new one.
    std::optional<engine::Value::Table> Answered(const engine::Value::Table& refusal) const;
    void Remember(const engine::Value::Table& reply) const;
    /// With a new session.
    static void ForgetAll(Database& database, const Account& account);

private:
    Database& database;
    int account;
    std::string session;
    std::int64_t number; ///< below 1: it has none
    std::string digest;
};

} // namespace server
