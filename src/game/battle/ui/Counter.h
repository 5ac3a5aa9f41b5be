#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace game {

/// Counts whole seconds down to 0 on the label beside it, also while its object is hidden.
class Counter : public engine::Component {
public:
    engine::Event<> OnStop; ///< it reached 0, by itself or by `MoveToEnd`

    /// Replaces a running countdown, which then tells nobody.
    void StartTimer(int count, bool showCounter);
    void StopTimer();
    /// Only while it runs.
    void MoveToEnd();

    bool IsActive() const { return isActive; }
    int CountAtStart() const { return countAtStart; }
    int CurrentCount() const { return currentCount; }

    BOOST_DESCRIBE_CLASS(Counter, (engine::Component), (), (), ())

private:
    void Step();

    bool isActive = false;
    int countAtStart = 0;
    int currentCount = 0;
};

} // namespace game
