/*
 * Lends out numbered callbacks for calls whose answer comes back as JSON with the same number.
 * getCallback takes one from the queue and resets it, and callbackHandler finds it by id, runs its
 * action and puts a disposable one back. callbackDict holds the callbacks made since the last
 * initialize, lent or free, while callbackQueue holds the free ones.
 */
#include "game/social/CallbackPool.h"

#include "engine/value/Json.h"
#include "game/core/json/JsonNumbers.h"

namespace game {

using namespace engine;

void CallbackPool::OnStarted() {
    if (initializeAtStart) initialize();
}

void CallbackPool::initialize() {
    if (initPoolSize < 1) {
        Log::Error("pool size must be greater than 0");
        return;
    }
    callbackDict.clear();
    callbackQueue.clear();
    for (int i = 0; i < initPoolSize; ++i) callbackQueue.push_back(createNewCallback());
}

std::shared_ptr<CallbackPool::Callback> CallbackPool::createNewCallback() {
    // Counts the callback about to be made. With a limit of 100 the warning starts at the
    // hundredth, which is still created.
    const int count = static_cast<int>(callbackDict.size()) + 1;
    if (warningOnCallbackExceedLimit && count >= callbackLimit) {
        Log::Warning(
            "total amount of callback is {}\n probably you forget to destroy some permanent callback \n"
            " if you want to increase amount of callback limit change [callbackLimit] in  CallbackPool \n"
            " If you want to disable this check, please make  [warningOnCallbackExceedLimit] = false",
            count);
    }
    // The counter is not reset by initialize, so a late answer to a callback of the former pool
    // does not reach a new one.
    auto callback = std::make_shared<Callback>((*idCounter)++);
    callbackDict.emplace(callback->id, callback);
    return callback;
}

CallbackPool::Callback& CallbackPool::getCallback(CallbackType type) {
    // An empty queue makes the pool grow by one instead of failing.
    if (callbackQueue.empty()) callbackQueue.push_back(createNewCallback());
    Callback& callback = *callbackQueue.front();
    callbackQueue.pop_front();
    if (type == CallbackType::UNKNOWN) Log::Error("Wrong callbackType{}", NameOf(type));
    callback.type = type;
    callback.action = {};
    callback.mailruEventId = UNSET_HTML_EVENT_ID;
    return callback;
}

std::shared_ptr<CallbackPool::Callback> CallbackPool::Find(const Value& id) const {
    // An id that is missing or no number is looked up as -1 instead of raising an error.
    const auto found = callbackDict.find(ToInteger(id).value_or(-1));
    return found == callbackDict.end() ? nullptr : found->second;
}

void CallbackPool::callbackHandler(const std::string& answer) {
    const Value read = ReadJson(answer).value;
    const std::shared_ptr<Callback> callback = Find(read["id"]); // the action may start the pool anew
    if (!callback) return;
    if (callback->action) {
        callback->action(read["object"], *callback);
    } else {
        Log::Info("callback {} is empty", callback->id);
    }
    // Callbacks of other types keep their action and stay lent out, ready for further answers.
    if (callback->type != CallbackType::DISPOSABLE) return;
    callback->action = {};
    callback->mailruEventId = UNSET_HTML_EVENT_ID;
    callback->type = CallbackType::UNKNOWN;
    // If the action has started the pool anew, this callback is no longer in the dictionary and
    // must not enter the new queue, where its id could not be found.
    if (callbackDict.contains(callback->id)) callbackQueue.push_back(callback);
}

void CallbackPool::setMailruEventId(const std::string& parameters) {
    Log::Info("setMailruEventId params={}", parameters);
    const Value read = ReadJson(parameters).value;
    if (const auto callback = Find(read["callbackId"])) {
        callback->mailruEventId = ToInteger(read["mailruEventId"]).value_or(UNSET_HTML_EVENT_ID);
    }
}

} // namespace game
