#pragma once
#include <functional>
#include <initializer_list>
#include <set>
#include <string>
#include <string_view>

#include "engine/http/Form.h"
#include "server/Accounts.h"
#include "server/Passwords.h"
#include "server/ServerClock.h"
#include "server/ServerContent.h"

namespace engine {
class RandomStream;
} // namespace engine

namespace server {

/// What a refused request is told; the game has a text for each.
enum class ServerError {
    InvalidParameters = 1000,
    InvalidNickname = 1001,
    InternalServerError = 1002,
    InvalidChatMessage = 1003,
    InvalidFeedbackMessage = 1004,
    EmailTaken = 1005,
    NotEnoughMoney = 3000,
    PriceChanged = 3001,
    PlayerBanned = 4000,
    UnknownToken = 4001,
    PlayerNotInClan = 4002,
    ClanInvalidName = 5000,
    ClanInvalidSlogan = 5001,
    ClanLowLevelForCreateClan = 5002,
    ClanLowLevelForJoinClan = 5003,
    ClanIsFull = 5004,
    ClanNameAlreadyExists = 5005,
    ClanCanNotRemoveCommander = 5006,
    ClanMemberAlreadyInClan = 5007,
    ClanMemberIsNotCommander = 5008,
    ClanPlayerIsNotInClan = 5009,
};

// The options as the game reads them: a number may be written as a text, and is rounded where a whole one is needed.
double RealNumber(const engine::Value& value, double otherwise = 0);
int WholeNumber(const engine::Value& value, int otherwise = 0);
// As prices.
engine::Value Gold(std::int64_t amount);
engine::Value Silver(std::int64_t amount);

/// One request of a player and the reply that an endpoint makes. All its changes are one transaction: after `Fail` none
/// is kept.
struct Call {
    const ServerContent& content;
    Database& database;
    Accounts& accounts;
    Account& account;
    const engine::Form& form;
    UnixSecond now;
    bool allowsTestPurchases = false;
    Passwords* passwords = nullptr;       ///< of every request that comes from a player
    engine::RandomStream* luck = nullptr; ///< for the draws of endpoints; never for secrets
    /// The same was asked for and carried out before, and the game has not heard of it.
    bool isRepetition = false;
    /// The values of the profile that the game may know as they were before.
    std::set<std::string> missedChanges{};
    /// Asked before a player's words are logged and his picture is kept: false when his address has left enough for
    /// now.
    std::function<bool()> mayLeaveMore = [] { return true; };

    engine::Value::Table reply{};
    int error = 0;

    /// Empty when there is no such field.
    std::string Field(std::string_view name) const;
    std::int64_t Number(std::string_view name) const;

    void Fail(ServerError code) { error = static_cast<int>(code); }
    /// Sets a value of the profile, and tells the game of it with the reply.
    void Change(std::string_view key, engine::Value value);
    /// Tells the game these values of the profile as they are, in case that it has missed their change.
    void Tell(std::initializer_list<std::string_view> keys);
    /// Tells it those that it has missed, unless the reply brings the whole profile.
    void MakeUpForMissed();
    /// So that a game can tell which of two replies that cross is the newer one: "ChangeNumber" of the profile rises
    /// with each reply that tells changes.
    void NumberChanges();
    /// A price is {"currency", "value"}. False when it has failed the call: the player can't pay it, or was shown a
    /// lower one, which is the field "price" of his request.
    bool Pay(const engine::Value& price);
    void Give(const engine::Value& price);
    /// The player's page was made from these parts of the options, which the field "terms" of his request tells. False
    /// when it has failed the call.
    bool AreTerms(std::initializer_list<engine::Value> options);
    /// What the page of this purchase shows, if the game tells.
    int ShownAmount(int otherwise) const;
    const engine::Value& Profile(std::string_view key) const;
    bool IsVip() const { return UnixSecond(Profile("VipExpiration")) > now; }
    bool Owns(int vehicle) const { return Profile("Tanks")[std::to_string(vehicle)].IsTable(); }
    /// One section of what every game gets at its start: "GameData", "Maps".
    const engine::Value& Options(std::string_view section) const { return content.options["options"][section]; }
};

} // namespace server
