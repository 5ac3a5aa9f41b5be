#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Hands actions from any thread to the game's own.
class CallbackProcessor : public engine::Component {
public:
    using Action = std::function<void()>;

    /// Where other threads leave their actions. They keep it, since no App is current there.
    class Queue {
    public:
        void Add(Action action);
        std::vector<Action> Take();

    private:
        std::mutex lock;
        std::vector<Action> actions;
    };
    /// Of the current App; there before the component is.
    static std::shared_ptr<Queue> GetQueue();
    static void QueueCallback(Action action) { GetQueue()->Add(std::move(action)); }

    /// Runs what was queued before this frame.
    void OnFrame() override;
};

} // namespace game
