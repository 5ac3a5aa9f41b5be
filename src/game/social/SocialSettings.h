#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/social/ISocialService.h"

namespace game {

/// Owner of the social networks' services; at most one of them is active. Start-up waits for its
/// `EventId::AfterWebPlatformDefined`, which comes whatever the services do.
class SocialSettings : public engine::Component, public Singleton<SocialSettings, SecondCopy::LosesObject> {
public:
    /// The active one; without a login the default service, which stands for no network.
    static std::shared_ptr<ISocialService> GetSocialService();
    /// Those that could be started.
    static std::vector<std::shared_ptr<ISocialService>> AvailableSocialServices();
    /// Whether there is, or could be, one to post on and to invite friends through.
    static bool HasNetwork();
    static SocialPlatform Platform() { return *platform; }
    static bool IsLoggedIn() { return Platform() != SocialPlatform::Undefined; }
    static bool PlatformFacebook() { return Platform() == SocialPlatform::Facebook; }
    static bool PlatformVkontakte() { return Platform() == SocialPlatform::Vkontakte; }
    static bool PlatformOdnoklassniki() { return Platform() == SocialPlatform::Odnoklassniki; }
    static bool PlatformMoimir() { return Platform() == SocialPlatform::Mail; }
    static bool PlatformUndefined() { return !IsLoggedIn(); }
    static bool IsWebPlatform() { return false; } ///< this build never runs inside a network's page
    static bool IsBonusForInviteAvailable();      ///< in the hangar only
    static std::string GetPlatformName(SocialPlatform platform);

    ENUM_IN_CLASS(SocialNetworkIconType, int, socialButton = 0, linkPanel = 1)
    static std::string GetSocialNetworkLogo(SocialPlatform platform, SocialNetworkIconType icon);
    static std::string GetCurPlatformSocialNetworkLogo(SocialNetworkIconType icon) {
        return GetSocialNetworkLogo(Platform(), icon);
    }

    /// Tells the server of something that earns a reward.
    void ReportSocialActivity(SocialAction action);
    void ReportSocialActivity(const std::string& action);

    engine::Event<> LoginSucceed; ///< after the active service has changed
    engine::Event<> LogoutSucceed;

    /// After a logout the hangar opens on its main menu.
    static inline engine::PerApp<bool> IsHangarReloadRequired{false};
    /// The fuel for inviting friends became available, or no longer is.
    static inline engine::PerApp<engine::Event<>> OnLastInviteChanged;

    /// What makes the networks' services, in the order in which they are offered.
    using ServiceMaker = std::function<std::vector<std::shared_ptr<ISocialService>>(engine::SceneObject& owner)>;
    static inline engine::PerApp<ServiceMaker> makeServices;

    float startTimeLimit = 5; ///< real seconds after which start-up goes on without an answer of every service

    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(SocialSettings, (engine::Component), (startTimeLimit), (), ())

private:
    void OnServiceStarted(ISocialService& started, SocialInitializationState state);
    void OnServiceLogin(ISocialService& loggedIn);
    void OnServiceLoginFail(ISocialService& failed);
    void OnServiceLogout();
    void OnSceneChanged();
    void GoOnWhenAllStarted();
    void Announce();
    void UpdateSocialActivity();
    engine::Task<> LimitStart();

    static inline engine::PerApp<SocialPlatform> platform{SocialPlatform::Undefined};

    std::vector<std::shared_ptr<ISocialService>> allServices; ///< one that can't start lives on: it is telling us so
    std::vector<std::shared_ptr<ISocialService>> services;
    std::vector<const ISocialService*> failedLogins; ///< whatever they say themselves, start-up does not wait for these
    std::shared_ptr<ISocialService> service;
    bool isAnnounced = false;
};

} // namespace game
