#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/value/Value.h"
#include "game/core/scene/Singleton.h"
#include "game/core/time/Clock.h"

namespace game::Http {
class Request;
class Response;
} // namespace game::Http

namespace game::Models {
class Player;
} // namespace game::Models

namespace game {

class JsonPrefs;
class PlayerContextMenu;

/// The player's friends. The server keeps the list, adds those of his social network, and answers each request with
/// the whole friends board.
class FriendsManager : public engine::Component, public Singleton<FriendsManager, SecondCopy::Replaces> {
public:
    static void AddToFriends(int playerId, engine::Callback<> success = {});
    static void RemoveFromFriends(int playerId, engine::Callback<> success = {});
    /// Whether the friends board has a row of that player; the own row counts.
    static bool IsOnFriendsBoard(int playerId);
    /// Whether he is a friend on the social network, whom the game can neither add nor remove.
    static bool IsSocialFriend(const Models::Player& player);
    /// Hides or shows the menu's entry for friends. True when the player is NOT on the friends board.
    static bool isAlreadyFriends(const Models::Player& player, PlayerContextMenu& menu);

    /// Asks for the board when its time has come, or when the network has told of other friends.
    static void UpdateFriends();
    static void ForceUpdateFriends();
    static void GetSocialFriends();
    static void AddSocialFriendsToRequest(Http::Request& request);

    /// The rows of the last board received.
    static inline engine::PerApp<engine::Value::List> FriendsScoresData;
    /// Of the friends on the active network who play the game.
    static inline engine::PerApp<std::vector<std::string>> socialFriendsUids;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static constexpr double FRIENDS_UPDATE_INTERVAL = 300; ///< seconds

    static void OnSocialLogin() { GetSocialFriends(); }
    static void ChangeFriends(const char* path, int playerId, engine::Callback<> success, const char* failure);
    static void ShowBoard(const Http::Response& response);
    static engine::Routine FriendsUpdated(JsonPrefs reply);

    static inline engine::PerApp<ClockSecond> nextFriendsUpdateTime;
    static inline engine::PerApp<engine::RoutineHandle> lastFriendUpdateRoutine;
};

} // namespace game
