#pragma once
#include "game/data/Product.h"
#include "game/social/SocialServiceComponent.h"

namespace engine {
struct PortAnswer;
} // namespace engine

namespace game::SocialNetworks {

/// Facebook on phones.
class Facebook : public SocialServiceComponent {
public:
    static constexpr const char* GRAPH_ADDRESS = "https://graph.facebook.com";
    static constexpr const char* SITE_ADDRESS = "https://www.facebook.com/";
    static constexpr const char* APPLICATIONS_ADDRESS = "https://apps.facebook.com/";

    /// The network's answer to a payment.
    struct PaymentResult {
        PaymentResult(const engine::PortAnswer& answer, std::string itemId);
        bool IsOk() const { return code == 0; }

        int code = -1;
        std::string requestId;
        std::string data;
        std::string itemId;
    };

    // From the deployment's settings.
    static std::string AppId();
    static std::string Namespace(Game product);
    static std::string InviteUrl(Game product);

    /// The game's page as a group of `service`.
    static Groups AppPage(ISocialService& service, const std::string& pageId, bool isLiked);
    static void RewardInvitation();

    bool IsLoggedIn() const override;
    bool IsInitialized() const override;
    SocialPlatform Platform() const override { return SocialPlatform::Facebook; }
    SocialCurrency Currency() const override { return SocialCurrency::Dollar; }
    void Login() override;
    void Logout() override;
    std::string Uid() const override;
    std::string AvatarUrl() const override;
    void InviteFriend() override;
    AuthParams GetAuthParams() const override { return {{"facebook", Uid()}, {"fbApp", AppId()}}; }
    /// Shares a link to the game, whatever text and picture are.
    void Post(const std::string& text, const Picture& picture) override;
    /// Those known so far. Now and then a call asks the network anew, and a later one has its answer.
    std::vector<std::string> GetFriendsAppUsersIds() const override;
    void UpdateSocialActivity() override;
    void JoinGroup(const std::string& groupId) override;

    /// Logs in with all permissions that the game can use.
    void OnFacebookButtonClicked();
    /// Asks whether the player likes the game's page.
    void CheckAppPage(const engine::Callback<bool>& done);

    void OnStarted() override;
    void OnAppFocus(bool focused) override;

private:
    static constexpr double FRIENDS_READ_INTERVAL = 300; ///< real seconds; the friends' board asks far more often

    void OnInitialized();
    void OnLoginAnswer();
    engine::Routine LoadIdentity();
    void OnServerDataReceived() { CheckAppPage({}); }
    void TakeFriends(const engine::PortAnswer& answer) const;
    /// False, after what can be done about it, when nobody is logged in.
    bool RequireLogin();

    engine::RoutineHandle login;
    mutable std::vector<std::string> friendIds;
    mutable double nextFriendsRead = 0;
    bool hasStarted = false;
    bool isAppPageOpened = false;
    bool isSubscribed = false;
};

} // namespace game::SocialNetworks
