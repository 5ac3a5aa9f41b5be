#pragma once

namespace game {

/// A popup that `GUIPager` may show from its queue.
class IQueueablePage {
public:
    virtual ~IQueueablePage() = default;
    virtual void BeforeActivation() = 0; ///< just before the pager switches to its page
    virtual void Activated() = 0;        ///< right after
};

} // namespace game
