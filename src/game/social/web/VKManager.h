#pragma once
#include <map>

#include "game/core/scene/Singleton.h"
#include "game/social/web/WebSocialService.h"

namespace game {

/// The user of VK's page.
struct VKData {
    /// The whole name in at most 20 characters, as it was at the first call.
    const std::string& FormatName();

    std::string ViewerId;
    std::string FirstName;
    std::string LastName;
    std::string Photo;
    std::optional<std::string> formatName = {};
};

using VKWebGLPlayerAPI = WebSocialService;

/// VK for builds inside its web page, whose address tells who the user is.
class VKManager : public VKWebGLPlayerAPI, public Singleton<VKManager, SecondCopy::Replaces> {
public:
    static inline engine::PerApp<VKData> MyData;

    SocialPlatform Platform() const override { return SocialPlatform::Vkontakte; }
    SocialCurrency Currency() const override { return SocialCurrency::Vote; }
    std::string Uid() const override { return UserId(); }
    std::string AvatarUrl() const override;
    AuthParams GetAuthParams() const override;
    std::vector<std::string> GetFriendsAppUsersIds() const override { return friendsAppUsers; } ///< and the user's own

    std::string UserId() const { return UrlVar("viewer_id"); }
    std::string ApiId() const { return UrlVar("api_id"); }
    std::string AuthKey() const { return UrlVar("auth_key"); }
    std::string AccessToken() const { return UrlVar("access_token"); }
    const std::string& Protocol() const { return protocol; }

    void VKApiCall(const std::string& functionName, const engine::Value& parameters, PageCallback callback);

    /// Of the page's user, whatever the id is.
    engine::Routine GetUserInfo(std::string viewerId, engine::Callback<const VKData&> done);
    engine::Routine GetFriendsList();
    engine::Routine GetFriendsAppUsersCount(engine::Callback<int> done);
    engine::Routine CheckPermissions(int mask, engine::Callback<bool> done);
    engine::Routine CheckGroupMembership(engine::Callback<bool> done);
    /// For the wall; `success` gets VK's record of the photo.
    engine::Routine UploadImage(Picture picture, TextCallback success, TextCallback fail);

    // Called by the page.
    void FriendInviteCallback();
    void GiveMoney(const std::string& /*result*/) {}
    void OnOrderCancelFail(const std::string& /*result*/) {}

    void OnCreated() override;
    void OnStarted() override { Start(Init()); }
    void OnDestroyed() override { ReleaseInstance(); }

private:
    using Reply = engine::TaskHandle<engine::Value>;

    engine::Routine Init();
    void GetUrlVars();
    std::string UrlVar(const std::string& name) const { return urlVars.contains(name) ? urlVars.at(name) : ""; }
    void OnSceneChanged();
    engine::Task<engine::Value> Await(std::string method, engine::Value parameters);
    Reply Ask(const char* method, std::initializer_list<std::pair<const char*, engine::Value>> parameters = {});
    Reply GetUploadUrl();
    Reply CommitUpload(const engine::Value& uploadResponse);

    std::string protocol = "http";
    std::map<std::string, std::string> urlVars;
    std::vector<std::string> friendsAppUsers;
};

} // namespace game
