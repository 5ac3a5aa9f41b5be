/*
 * Collects actions under a lock and runs them once a frame, in the order in which they were
 * queued.
 */
#include "game/social/CallbackProcessor.h"

#include "engine/core/Log.h"
#include "engine/core/PerApp.h"

namespace game {

void CallbackProcessor::Queue::QueueCallback(Action action) {
    const std::scoped_lock guard(lock);
    actions.push_back(std::move(action));
}

std::vector<CallbackProcessor::Action> CallbackProcessor::Queue::Take() {
    const std::scoped_lock guard(lock);
    // Leaves the list empty, so the batch runs with the lock released: an action may queue another
    // one, which waits for the next frame.
    return std::exchange(actions, {});
}

std::shared_ptr<CallbackProcessor::Queue> CallbackProcessor::GetQueue() {
    static engine::PerApp<std::shared_ptr<Queue>> queue;
    if (!*queue) *queue = std::make_shared<Queue>();
    return *queue;
}

void CallbackProcessor::OnFrame() {
    for (const Action& action : GetQueue()->Take()) {
        try {
            action();
        } catch (...) {
            engine::LogCaught("CallbackProcessor");
        }
    }
}

} // namespace game
