/*
 * Turns the game's VK calls into static calls on two Java classes. Login and invitations answer
 * through listener objects handed over as proxies, while the token and the logout are done when
 * the call returns. The outcome of a login reaches the game as an event, that of an invitation
 * through the caller's callbacks.
 */
#include "game/social/vk/VkontakteAndroid.h"

#include "engine/render/Texture.h"
#include "engine/text/Encoding.h"
#include "game/localization/Localizer.h"
#include "game/social/vk/VkApi.h"
#include "game/social/vk/VkListeners.h"

namespace game::Vkontakte {

using namespace engine;

std::string VkontakteAndroid::GetAccessToken() {
    const Value result = sdkWrapper.CallStatic("getAccessToken");
    // Without a Java object in the result there is no token, and the caller gets an empty text.
    const auto* token = result.Unbox<JavaObject>();
    return token ? Value(token->fields)["accessToken"].AsText() : "";
}

void VkontakteAndroid::Login() {
    const auto listener = std::make_shared<VKListener>();
    listener->OnResult = On<&VkontakteAndroid::RaiseLoginSucceedEvent>(this);
    listener->OnAccessDenied = On<&VkontakteAndroid::RaiseLoginFailEvent>(this);
    const Value::List scopes{Scope::NOTIFICATIONS, Scope::FRIENDS, Scope::PHOTOS,
                             Scope::WALL,          Scope::GROUPS,  Scope::OFFLINE};
    sdkWrapper.CallStatic("login", {JavaProxy::Pass(listener), scopes});
}

void VkontakteAndroid::Logout() {
    // This call takes no listener, so the event is raised as soon as it returns.
    sdk.CallStatic("logout");
    LogoutSucceed.Raise();
}

void VkontakteAndroid::ShowShareDialog(const Share& share) {
    // The picture crosses the bridge as text, a PNG in Base64; an empty text means that there is
    // none.
    sdkWrapper.CallStatic("ShowShareDialog", {share.text, share.picture ? Base64(share.picture->EncodePng()) : "",
                                              share.photoId, share.attachmentText, share.attachmentLink,
                                              JavaProxy::Pass(std::make_shared<VKShareDialogListener>())});
}

void VkontakteAndroid::SendRequest(const std::string& receiverId, const Callback<>& success,
                                   const Callback<int>& error) {
    JavaObject parameters{"VKParameters"};
    parameters.Put("user_id", receiverId);
    parameters.Put("text", Localizer::GetText("textVkInvitation"));
    parameters.Put("type", "invite");
    const JavaObject request{"VKRequest", {"apps.sendRequest", parameters.Pass()}};

    const auto listener = std::make_shared<VKRequestListener>();
    // Captured by copy, since the references passed in may be gone when the listener is called.
    listener->OnComplete = [success] {
        Log::Error("VKRequestListener.OnComplete called");
        success();
    };
    listener->OnCancel = [error](int code) {
        Log::Error("VKRequestListener.OnCancel called");
        error(code);
    };
    sdkWrapper.CallStatic("executeRequestWithListener", {request.Pass(), JavaProxy::Pass(listener)});
}

} // namespace game::Vkontakte
