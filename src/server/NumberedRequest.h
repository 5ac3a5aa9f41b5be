#pragma once
#include <optional>
#include <set>
#include <string>

#include "engine/http/Form.h"
#include "server/Accounts.h"

namespace server {

struct Call;

/// A numbered request of a session. Its number counts once: what was answered is kept, so that a repetition gets the
/// same answer and does nothing. Its field "missed" lists the numbers of earlier ones whose replies the game never got.
class NumberedRequest {
public:
    static constexpr int REPLIES_KEPT = 64;        ///< of each session; an older number is refused
    static constexpr int REPLIES_OF_ALL = 200'000; ///< sessions together, since most players never end theirs

    /// Without `isKept` its own number does not count.
    NumberedRequest(Database& database, const Account& account, std::string_view path, const engine::Form& form,
                    bool isKept);

    /// The earlier reply, or `refusal` for a number that was used for something else or is too old. None for a new one.
    /// One that brought the whole profile brings it as it stands now.
    std::optional<engine::Value::Table> Answered(const engine::Value::Table& refusal) const;
    /// A device's id is left out, so the repetition of a request that was given one is refused.
    void Remember(engine::Value::Table reply) const;
    /// It asks for the same as a missed one that was carried out.
    bool RepeatsAMissedOne() const;
    /// Of the player's last battle, the start is among them: he never came into it.
    bool HasMissedLastBattle() const;
    /// The values of the profile that missed ones have changed.
    std::set<std::string> MissedChanges() const;
    /// With a new session.
    static void ForgetAll(Database& database, const Account& account);

private:
    /// Digest, reply and number of each missed one that is still kept.
    std::vector<Database::Row> MissedReplies() const;

    Database& database;
    const Account& account;
    std::string session;
    bool isKept;
    std::int64_t number; ///< below 1: it has none
    std::string digest;  ///< of what it asks for
    std::set<std::int64_t> missed;
};

} // namespace server
