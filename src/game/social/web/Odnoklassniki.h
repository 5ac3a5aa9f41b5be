#pragma once
#include "game/social/web/PageUserService.h"

namespace game::SocialNetworks {

/// The entry points that Odnoklassniki's page calls in every game.
class OdnoklassnikiWebGLPlayerAPI : public PageUserService {
public:
    static std::string StringDictionaryToJSON(const engine::OrderedMap<std::string, std::string>& pairs);

    virtual void APIMethodCallback(const std::string& text);
    virtual void JSMethodCallback(const std::string& text);
    void PublishCallback(const std::string& text);
};

/// Odnoklassniki for builds inside its web page.
class Odnoklassniki : public OdnoklassnikiWebGLPlayerAPI {
public:
    SocialPlatform Platform() const override { return SocialPlatform::Odnoklassniki; }
    SocialCurrency Currency() const override { return SocialCurrency::Ok; }
    std::string Uid() const override { return UserId(); }
    std::string AvatarUrl() const override { return Text(profileInfo["pic_1"]); }
    AuthParams GetAuthParams() const override {
        return {{"odnoklassniki", UserId()}, {"session_key", SessionKey()}, {"signature", AuthSig()}};
    }
    void UpdateSocialActivity() override;

    std::string UserId() const { return AppParameter("logged_user_id"); }
    std::string AuthSig() const { return AppParameter("auth_sig"); }

    /// A call of the network's REST interface; its parameters are a JSON object.
    void CallByCallbackAndParams(const std::string& parameters, PageCallback callback);
    /// After a failure `done` is not called.
    void GetUserInfo(const std::vector<std::string>& uids, const std::vector<std::string>& fields,
                     const engine::Callback<const engine::Value::List&, bool>& done);
    engine::Routine CheckGroupMembership(engine::Callback<bool> done);
    /// For the wall; `success` gets the photo's token.
    engine::Routine UploadImage(Picture picture, TextCallback success, TextCallback fail);
    void CheckPermission() {}

    // Called by the page, with JSON texts.
    void GetAppParametersCallback(const std::string& text);
    void GetProfileInfoCallback(const std::string& text);
    void FriendInviteCallback(const std::string& text);
    void APIMethodCallback(const std::string& text) override;
    void JSMethodCallback(const std::string& text) override;

    void OnCreated() override;
};

} // namespace game::SocialNetworks
