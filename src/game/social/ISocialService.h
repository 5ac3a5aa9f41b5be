#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"

namespace engine {
class Texture;
} // namespace engine

namespace game::Models {
class Player;
} // namespace game::Models

namespace game {

class SocialNetworkGroup;

ENUM(SocialPlatform, int, Undefined = 0, Facebook = 1, Vkontakte = 2, Odnoklassniki = 3, Mail = 4)
ENUM(SocialCurrency, int, Mailik = 0, Ok = 1, Vote = 2, Dollar = 3)
ENUM(SocialInitializationState, int, Success = 0, Error = 1)

/// One social network.
class ISocialService {
public:
    virtual ~ISocialService() = default;

    /// Its start is over; with `Error` the network can't be used. May come again after a login, or never.
    engine::Event<ISocialService&, SocialInitializationState> InitializationFinished;
    engine::Event<ISocialService&> LoginSucceed;
    engine::Event<ISocialService&> LoginFail;
    engine::Event<> LogoutSucceed;
    engine::Event<const std::string& /*group id*/> GroupJoined;
    engine::Event<> GroupJoinErrorOccured;

    virtual bool IsLoggedIn() const = 0;
    virtual bool IsInitialized() const = 0;
    virtual SocialPlatform Platform() const = 0;
    virtual SocialCurrency Currency() const = 0;
    virtual std::shared_ptr<Models::Player> Player() const = 0; ///< none before login

    virtual void Login() = 0;
    virtual void Logout() = 0;
    virtual std::string Uid() const = 0;
    virtual std::string AvatarUrl() const = 0;
    virtual void InviteFriend() = 0;
    virtual void ShowPayment(const std::string& itemId) = 0;
    /// What identifies the player in every request to the game's server.
    virtual engine::OrderedMap<std::string, std::string> GetAuthParams() const = 0;
    virtual void PostNewLevelToWall() = 0;
    virtual void Post(const std::string& text, const std::shared_ptr<engine::Texture>& picture) = 0;
    /// `achievement` is an `AchievementsIds::Id`.
    virtual void PostAchievement(int achievement, const std::string& text) = 0;
    virtual std::vector<std::string> GetFriendsAppUsersIds() const = 0;
    /// Looks for activity that earns a reward, and reports it.
    virtual void UpdateSocialActivity() = 0;
    virtual void JoinGroup(const std::string& groupId) = 0;
    virtual std::vector<std::shared_ptr<SocialNetworkGroup>> AllSocialGroups() const = 0;
};

} // namespace game
