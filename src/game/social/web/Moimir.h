/*
 * Presents My.Mail to the game as a social service whose user is given by the page. The page's
 * parameters supply the user id and the signature, and its profile answer the avatar, so these
 * must have arrived before the getters are of use. Login, logout and joining a group are only
 * logged as unsupported.
 */
#pragma once
#include "game/social/web/PageUserService.h"

namespace game {

/// My.Mail for builds inside its web page.
class Moimir : public PageUserService {
public:
    SocialPlatform Platform() const override { return SocialPlatform::Mail; }
    SocialCurrency Currency() const override { return SocialCurrency::Mailik; }
    void Login() override { NotSupported("Login"); }
    void Logout() override { NotSupported("Logout"); }
    void JoinGroup(const std::string& /*groupId*/) override { NotSupported("JoinGroup"); }
    std::string Uid() const override { return UserId(); }
    std::string AvatarUrl() const override { return Text(profileInfo["pic_small"]); }
    AuthParams GetAuthParams() const override;
    void Post(const std::string& text, const Picture& picture) override;

    std::string UserId() const { return AppParameter("vid"); }
    std::string AuthSig() const { return AppParameter("sig"); }
    const engine::Value& Profile() const { return profileInfo; }

    /// Through the game's server into the user's album; `success` gets its address there.
    engine::Routine UploadImage(Picture picture, TextCallback success, TextCallback fail);

    // Called by the page, with JSON texts.
    void GetAppParametersCallback(const std::string& text);
    // Fills `profileInfo` and then sets `profileLoaded`; a missing name is replaced by the
    // player's name in the game.
    void GetProfileInfoCallback(const std::string& text);
    void FriendInvitationCallback(const std::string& text);
    // Empty, but `OnCreated` gives its name to the page as an event's entry point, so the name has
    // to stay.
    void PaymentCallback(const std::string& /*text*/) {}
    void PaymentDialogStatus(const std::string& /*text*/) {}

    void OnCreated() override;

private:
    static void NotSupported(const char* operation);
    // `entryPoint` is the name of a method here that takes the page's JSON text.
    static void InstallEventListener(const char* event, const char* entryPoint);
    void CallByCallbackAndParams(const std::string& function, PageCallback callback, engine::Value::List parameters);
    /// `callback` hears each event of that name.
    void CallMailruByObjectMailruListenerAndCallback(const std::string& function, engine::Value::Table parameters,
                                                     const char* event, PageCallback callback);
    // The steps after the upload to the game's server, in the order of their calls; the first two
    // pass the callbacks on.
    void PutIntoAlbum(const std::string& address, const TextCallback& success, const TextCallback& fail);
    void FindInAlbum(const engine::Value& photoId, const TextCallback& success, const TextCallback& fail);
    void PostToStream(const std::string& text, const std::string& pictureAddress);
};

} // namespace game
