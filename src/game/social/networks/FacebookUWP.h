/*
 * Answers the social service interface with fixed values where the phone component cannot be used,
 * and reports itself ready at once. The result of a login enters through LoginCallback and that of
 * an invitation through FriendsInviteCallback, which leads to the same reward as on phones. The
 * class derives from SocialServiceComponent and not from Facebook, so it inherits none of the SDK
 * calls made there.
 */
#pragma once
#include "engine/value/Value.h"
#include "game/social/networks/Facebook.h"

namespace game::SocialNetworks {

/// Facebook in builds for the Windows store, which have no library to log in with.
class FacebookUWP : public SocialServiceComponent {
public:
    static constexpr const char* REQUIRED_PERMISSIONS[] = {"public_profile", "email", "user_friends"};

    // What the graph answers with.
    struct FBUserReturnObject {
        std::string FirstName;
        std::string LastName;
    };
    struct FBFriendReturnObject {
        std::string Name;
        std::string Id;
    };
    struct FBLikeReturnObject {
        std::string Name;
        std::string Id;
        std::string CreatedTime;
    };

    static std::string WinAppID(Game product); ///< from the deployment's settings

    bool IsInitialized() const override { return true; }
    SocialPlatform Platform() const override { return SocialPlatform::Facebook; }
    SocialCurrency Currency() const override { return SocialCurrency::Dollar; }
    std::string Uid() const override { return {}; }
    std::string AvatarUrl() const override { return {}; }
    AuthParams GetAuthParams() const override { return {{"facebook", Uid()}, {"fbApp", Facebook::AppId()}}; }
    std::vector<std::string> GetFriendsAppUsersIds() const override { return {}; }

    using SocialServiceComponent::Login;
    // This overload would hide the base class's Login if the using declaration above did not bring
    // it back.
    void Login(bool /*silently*/, const engine::Callback<>& /*done*/) {}
    void Initialize() {}
    void CheckIfLoggedInWithCallback(const engine::Callback<>& /*done*/) {}
    void GetMyInfo() {}

    void LoginCallback();
    void CheckIfCanInitializeAppPage();
    void InitAppPage();
    static void FriendsInviteCallback(const engine::Value& answer);
    static void InviteSuccess() { Facebook::RewardInvitation(); }

    // Nothing has to load first, so listeners hear of success as soon as the component starts.
    void OnStarted() override { InitializationFinished.Raise(*this, SocialInitializationState::Success); }
};

} // namespace game::SocialNetworks
