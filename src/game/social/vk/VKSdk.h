/*
 * Passes static calls on to a single `VkontakteBase`, which `VkontakteImpl` supplies, so that
 * callers need not know the platform's class. Login state, token and events live in that object;
 * nothing is stored here.
 */
#pragma once
#include "game/social/vk/VkontakteBase.h"

namespace game::Vkontakte {

/// The game's only way to VK's library: login, sharing and invitations. All else is a `VkRequest`.
class VKSdk {
public:
    // Goes out as the parameter "v" of a `VkRequest`. VK shapes its replies by it, so a change
    // also concerns the code that reads them.
    static constexpr const char* API_VERSION = "5.73";

    static void Initialize(const std::string& appId) { VkontakteImpl().Initialize(appId); }
    static bool IsInitialized() { return VkontakteImpl().IsInitialized(); }
    static void Login() { VkontakteImpl().Login(); }
    static void Logout() { VkontakteImpl().Logout(); }
    static bool IsLoggedIn() { return VkontakteImpl().IsLoggedIn(); }
    static std::string GetAccessToken() { return VkontakteImpl().GetAccessToken(); }
    static std::string GetUserId() { return VkontakteImpl().GetUid(); }
    static void ShowShareDialog(const VkontakteBase::Share& share) { VkontakteImpl().ShowShareDialog(share); }
    static void SendRequest(const std::string& receiverId, const engine::Callback<>& success,
                            const engine::Callback<int>& error) {
        VkontakteImpl().SendRequest(receiverId, success, error);
    }

    // The events are given by reference: a handler added to one is added to the implementation's
    // own event.
    static engine::Event<>& InitializationFinished() { return VkontakteImpl().InitializationFinished; }
    static engine::Event<>& LoginSucceed() { return VkontakteImpl().LoginSucceed; }
    static engine::Event<>& LoginFail() { return VkontakteImpl().LoginFail; }
    static engine::Event<>& LogoutSucceed() { return VkontakteImpl().LogoutSucceed; }

private:
    static VkontakteBase& VkontakteImpl();
};

} // namespace game::Vkontakte
