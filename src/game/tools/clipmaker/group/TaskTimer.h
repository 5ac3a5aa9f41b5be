#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"

namespace game::BotGroupAI {

/// The time of a task that is carried out once in each physics step.
struct TaskTimer {
    float secondsWait = 0;
    float secondsElapsed = 0;

    void Step() { secondsElapsed += engine::Time::FixedDelta(); }
    void Reset() { secondsElapsed = 0; }
    bool IsOver() const { return secondsWait <= secondsElapsed; }
    /// 0 for a wait of no length.
    std::uint8_t Percent() const {
        const int percent = engine::Truncate(engine::Ratio(secondsElapsed, secondsWait) * 100);
        return static_cast<std::uint8_t>(std::clamp(percent, 0, 100));
    }
};

} // namespace game::BotGroupAI
