/*
 * Implements the VK interface for Android by forwarding to two Java classes. Whether the library
 * is initialized and the user logged in is asked of Java on each call and not kept here, so there
 * is no copy to go stale.
 */
#pragma once
#include "engine/ports/JavaBridge.h"
#include "game/social/vk/VkontakteBase.h"

namespace game::Vkontakte {

/// VK's library behind the Java bridge, which also keeps the login.
class VkontakteAndroid : public VkontakteBase {
public:
    std::string GetAccessToken() override;
    std::string GetUid() override { return sdkWrapper.CallStatic("getUid").AsText(); }
    void Login() override;
    void Logout() override;
    void Initialize(const std::string& appId) override { sdkWrapper.CallStatic("initialize", {appId}); }
    bool IsInitialized() override { return sdkWrapper.CallStatic("isInitialized").AsBool(); }
    bool IsLoggedIn() override { return sdk.CallStatic("isLoggedIn").AsBool(); }
    void ShowShareDialog(const Share& share) override;
    void SendRequest(const std::string& receiverId, const engine::Callback<>& success,
                     const engine::Callback<int>& error) override;

private:
    // Members without parameters, so that `Login` can bind them to the listener.
    void RaiseLoginSucceedEvent() { LoginSucceed.Raise(); }
    void RaiseLoginFailEvent() { LoginFail.Raise(); }

    engine::JavaClass sdkWrapper{"VKSDKWrapper"};
    engine::JavaClass sdk{"VKSdk"};
};

} // namespace game::Vkontakte
