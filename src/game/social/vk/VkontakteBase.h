#pragma once
#include <string>

#include "engine/core/Event.h"

namespace engine {
class Texture;
} // namespace engine

namespace game::Vkontakte {

/// VK's library on one platform. Its events are raised on the game's own thread.
class VkontakteBase {
public:
    virtual ~VkontakteBase() = default;

    engine::Event<> InitializationFinished; ///< no platform raises it: ask `IsInitialized`
    engine::Event<> LoginSucceed;
    engine::Event<> LoginFail;
    engine::Event<> LogoutSucceed;

    virtual std::string GetAccessToken() = 0;
    virtual std::string GetUid() = 0;
    virtual void Login() = 0;
    virtual void Logout() = 0;
    virtual void Initialize(const std::string& appId) = 0;
    virtual bool IsInitialized() = 0;
    virtual bool IsLoggedIn() = 0;
    /// With a picture of the game's, one that VK has already, or neither.
    struct Share {
        std::string text;
        const engine::Texture* picture = nullptr;
        std::string photoId;
        std::string attachmentText;
        std::string attachmentLink;
    };
    virtual void ShowShareDialog(const Share& share) = 0;
    /// Invites a friend into the game; here through the REST interface. `error` gets VK's code, or 0 for a failed
    /// attempt after which it may still succeed.
    virtual void SendRequest(const std::string& receiverId, const engine::Callback<>& success,
                             const engine::Callback<int>& error);
};

/// For work without a device: logs in at once, as nobody, and sends nothing. The game never makes one.
class VkontakteEditor : public VkontakteBase {
public:
    std::string GetAccessToken() override { return {}; }
    std::string GetUid() override { return {}; }
    void Login() override {
        loggedin = true;
        LoginSucceed.Raise();
    }
    void Logout() override { loggedin = false; }
    void Initialize(const std::string& /*appId*/) override { initialized = true; }
    bool IsInitialized() override { return initialized; }
    bool IsLoggedIn() override { return loggedin; }
    void ShowShareDialog(const Share& /*share*/) override {}
    void SendRequest(const std::string&, const engine::Callback<>&, const engine::Callback<int>&) override {}

private:
    bool initialized = false;
    bool loggedin = false;
};

} // namespace game::Vkontakte
