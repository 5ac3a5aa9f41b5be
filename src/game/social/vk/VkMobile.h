#pragma once
#include "engine/core/PerApp.h"
#include "engine/value/Value.h"
#include "game/social/SocialServiceComponent.h"
#include "game/social/vk/VkUser.h"

namespace game::Vkontakte {
struct VkRequest;
} // namespace game::Vkontakte

namespace game {

/// VK on phones.
class VkMobile : public SocialServiceComponent {
public:
    static constexpr const char* SITE_ADDRESS = "https://vk.com";

    /// Those who don't play yet.
    static const std::vector<Vkontakte::VkUser>& FriendsToInvite() { return *friendsToInvite; }

    bool IsLoggedIn() const override;
    bool IsInitialized() const override;
    SocialPlatform Platform() const override { return SocialPlatform::Vkontakte; }
    SocialCurrency Currency() const override { return SocialCurrency::Vote; }
    void Login() override;
    void Logout() override;
    std::string Uid() const override { return me.Id; }
    std::string AvatarUrl() const override { return me.AvatarUrl; }
    void InviteFriend() override;
    AuthParams GetAuthParams() const override { return {{"vkontakte", Uid()}}; }
    void PostNewLevelToWall() override;
    void Post(const std::string& text, const Picture& picture) override { ShowShareDialog(text, {}, picture.get()); }
    void PostAchievement(int achievement, const std::string& text) override;
    /// With the player's own id at the end, unless there are none.
    std::vector<std::string> GetFriendsAppUsersIds() const override;
    void UpdateSocialActivity() override;
    void JoinGroup(const std::string& groupId) override;

    /// With a link to the game, and a picture that VK has already or one of the game's.
    static void ShowShareDialog(const std::string& text, const std::string& photoId,
                                const engine::Texture* picture = nullptr);

    void OnStarted() override;

private:
    void SubscribeToSdkEvents();
    engine::Routine AwaitSdk();
    void ReportStart() { InitializationFinished.Raise(*this, SocialInitializationState::Success); }
    void OnSdkLogin();
    void OnSdkLoginFail() { LoginFail.Raise(*this); }
    void OnSdkLogout();
    void ForgetUser();
    engine::Routine Init();
    /// The reply's "response"; none when there is no reply.
    engine::Task<engine::Value> Ask(Vkontakte::VkRequest request);

    static inline engine::PerApp<std::vector<Vkontakte::VkUser>> friendsToInvite;

    Vkontakte::VkUser me; ///< without an id while nobody is logged in
    std::vector<Vkontakte::VkUser> friendsAppUsers;
    engine::RoutineHandle login;
};

} // namespace game
