#pragma once
#include <memory>

namespace game {

/// Asks waiting code to end early at its next check. Unlike a stopped task, that code finishes normally, so whoever
/// waits for it goes on. Copies share one state; a new source is not cancelled.
class CancellationSource {
public:
    void Cancel() const { *isCancelled = true; }
    bool IsCancelled() const { return *isCancelled; }

private:
    std::shared_ptr<bool> isCancelled = std::make_shared<bool>(false);
};

} // namespace game
