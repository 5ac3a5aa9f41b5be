#pragma once
#include "engine/value/Value.h"
#include "game/social/SocialServiceComponent.h"

namespace engine {
struct PortAnswer;
} // namespace engine

namespace game {
struct IAPPayment;
} // namespace game

namespace game::SocialNetworks {

/// Odnoklassniki on phones. Beside login, friends and posts it reports the player's purchases to the network.
class OkMobile : public SocialServiceComponent {
public:
    static constexpr const char* GROUPS_ADDRESS = "https://ok.ru/group/";
    static constexpr const char* GAMES_ADDRESS = "https://ok.ru/game/";

    /// By the answer to "group.getUserGroupsByIds".
    static bool IsMember(const engine::Value& statuses);

    bool IsLoggedIn() const override;
    bool IsInitialized() const override;
    SocialPlatform Platform() const override { return SocialPlatform::Odnoklassniki; }
    SocialCurrency Currency() const override { return SocialCurrency::Ok; }
    void Login() override;
    void Logout() override;
    std::string Uid() const override { return me["uid"].AsText(); }
    std::string AvatarUrl() const override { return me["pic1"].AsText(); }
    void InviteFriend() override;
    AuthParams GetAuthParams() const override { return {{"odnoklassniki", Uid()}}; }
    void PostNewLevelToWall() override;
    void Post(const std::string& text, const Picture& picture) override;
    void PostAchievement(int achievement, const std::string& text) override;
    std::vector<std::string> GetFriendsAppUsersIds() const override { return friendsAppUsers; }
    void UpdateSocialActivity() override;
    /// Opens the page of the game's group, whatever the id is.
    void JoinGroup(const std::string& groupId) override;

    /// Only when the access token has run out.
    void RefreshToken();
    void HandlePurchase(const IAPPayment& payment);

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void OnSdkStarted(bool success);
    void OnLoginAnswer(bool success);
    engine::Routine LoginSequence();
    engine::Task<engine::Value> Ask(std::string method, engine::Value arguments);
    engine::Task<engine::Value> AskForPermission(const char* name);
    engine::Task<engine::Value> AskForMembership(const std::string& groupId);
    engine::Routine CheckGroupActivity();
    void ListenToPurchases();
    void Publish(const std::string& text, const std::string& pictureId);
    /// Takes the input from the game, until the result is called.
    engine::Callback<const engine::PortAnswer&> OpenOverlay();

    engine::Value me; ///< the network's record of the user
    std::vector<std::string> friendsAppUsers;
    engine::RoutineHandle login;
    bool hasStarted = false;
    bool isLoggedIn = false; ///< the login sequence is over
    bool isTokenRefreshing = false;
    bool hasValuableAccessPermission = false; ///< needed for friends, groups, invitations and picture posts
};

} // namespace game::SocialNetworks
