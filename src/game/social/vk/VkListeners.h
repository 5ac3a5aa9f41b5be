#pragma once
#include <functional>

#include "engine/ports/JavaBridge.h"
#include "game/social/CallbackProcessor.h"

namespace game::Vkontakte {

/// What VK's Java side calls back on its own thread. The call is queued, and `Handle` runs on the game's thread.
class QueuedListener : public engine::JavaProxy, public std::enable_shared_from_this<QueuedListener> {
public:
    void Invoke(std::string_view method, const engine::Value::List& arguments) final;

private:
    virtual void Handle(std::string_view method, const engine::Value& arguments) = 0;

    /// Not owned, since the queue owns the listeners of its calls.
    std::weak_ptr<CallbackProcessor::Queue> queue = CallbackProcessor::GetQueue();
};

/// Hears the end of a login.
class VKListener : public QueuedListener {
public:
    engine::Callback<> OnResult;
    engine::Callback<> OnAccessDenied;

private:
    void Handle(std::string_view method, const engine::Value& arguments) override;
};

class VKRequestListener : public QueuedListener {
public:
    std::function<void()> OnComplete;
    std::function<void(int)> OnCancel; ///< VK's error code; 0 for a failed attempt

private:
    void Handle(std::string_view method, const engine::Value& arguments) override;
};

class VKShareDialogListener : public QueuedListener {
public:
    engine::Callback<int /*post id*/> OnComplete;
    engine::Callback<> OnCancel;

private:
    void Handle(std::string_view method, const engine::Value& arguments) override;
};

class VkCheckUserInstallListener : public QueuedListener {
public:
    explicit VkCheckUserInstallListener(engine::Callback<bool> onUserState) : OnUserState(std::move(onUserState)) {}

    engine::Callback<bool /*is a user of VK*/> OnUserState;

private:
    void Handle(std::string_view method, const engine::Value& arguments) override;
};

} // namespace game::Vkontakte
