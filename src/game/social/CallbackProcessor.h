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
        void QueueCallback(Action action); ///< from any thread
        std::vector<Action> Take();

    private:
        std::mutex lock;
        std::vector<Action> actions;
    };
    /// Of the current App; there before the component is. Only on the game's own thread.
    static std::shared_ptr<Queue> GetQueue();

    /// Runs what was queued before this frame.
    void OnFrame() override;
};

} // namespace game
