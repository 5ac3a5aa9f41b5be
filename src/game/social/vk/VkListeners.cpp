/*
 * Carries calls from Java over to the game's queue and sorts them by method name. `Invoke` packs
 * name and arguments into a queued call; when that runs, the `Handle` of the listener picks the
 * callback. Names it does not know are ignored.
 */
#include "game/social/vk/VkListeners.h"

#include "engine/core/Log.h"

namespace game::Vkontakte {

using namespace engine;

void QueuedListener::Invoke(std::string_view method, const Value::List& arguments) {
    const auto living = queue.lock();
    // Once the queue is gone, late calls are dropped.
    if (!living) return;
    // Name and arguments are copied, as the call runs after `Invoke` has returned.
    // `shared_from_this` keeps the listener alive until then, so it must be held by a
    // `shared_ptr`.
    living->QueueCallback([self = shared_from_this(), name = std::string(method), given = Value(arguments)] {
        self->Handle(name, given);
    });
}

void VKListener::Handle(std::string_view method, const Value& /*arguments*/) {
    if (method == "onReceiveNewToken") OnResult();
    if (method == "onAccessDenied") OnAccessDenied();
}

void VKRequestListener::Handle(std::string_view method, const Value& arguments) {
    if (method == "onComplete") {
        Log::Error("onComplete listener");
        if (OnComplete) OnComplete();
    } else if (method == "onError" || method == "attemptFailed") {
        Log::Error("{} listener", method);
        // The arguments are read only for "onError".
        if (OnCancel) OnCancel(method == "onError" ? arguments[0].AsInt() : 0);
    } else if (method == "onProgress") {
        Log::Error("OnProgress listener");
    }
}

void VKShareDialogListener::Handle(std::string_view method, const Value& arguments) {
    if (method == "onVkShareComplete") OnComplete(arguments[0].AsInt());
    if (method == "onVkShareCancel") OnCancel();
}

void VkCheckUserInstallListener::Handle(std::string_view method, const Value& arguments) {
    if (method == "onUserState") OnUserState(arguments[0].AsBool());
}

} // namespace game::Vkontakte
