#pragma once
#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/core/Time.h"

namespace game {

/// Lets a repeated check through only after some real time and some frames since it last got through. The first ask is
/// granted.
class RepeatingOptimizer {
public:
    explicit RepeatingOptimizer(float timeInterval, int frameInterval = 0)
        : timeInterval(timeInterval),
          frameInterval(frameInterval),
          lastUpdateTime(-timeInterval),
          lastUpdateFrameCount(-frameInterval) {}

    bool AskPermission() {
        const double now = engine::Time::UnscaledNow();
        const std::int64_t frame = engine::Time::Frame();
        if (now - lastUpdateTime < timeInterval || frame - lastUpdateFrameCount < frameInterval) return false;
        lastUpdateTime = now;
        lastUpdateFrameCount = frame;
        return true;
    }
    /// The next permission comes so many seconds and frames from now.
    void Reset(float firstTimeInterval, int firstFrameInterval) {
        lastUpdateTime = engine::Time::UnscaledNow() - timeInterval + firstTimeInterval;
        lastUpdateFrameCount = engine::Time::Frame() - frameInterval + firstFrameInterval;
    }
    void SetIntervals(float newTimeInterval, int newFrameInterval) {
        timeInterval = newTimeInterval;
        frameInterval = newFrameInterval;
    }

    // For the owner to remember the last check's result in.
    bool BoolValue = false;
    engine::Ref<engine::Referable> ObjectValue;

private:
    float timeInterval; ///< seconds
    int frameInterval;
    double lastUpdateTime;
    std::int64_t lastUpdateFrameCount;
};

} // namespace game
