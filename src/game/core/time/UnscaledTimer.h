#pragma once
#include "engine/core/Time.h"

namespace game {

/// Counts down in real time, whatever the speed of the game, and can be held.
class UnscaledTimer {
public:
    explicit UnscaledTimer(float interval) : interval(interval) {}

    void Start() { stopTime = engine::Time::UnscaledNow() + interval; }
    void Pause() {
        paused = true;
        remainOnPause = stopTime - engine::Time::UnscaledNow();
    }
    void Unpause() {
        paused = false;
        stopTime = engine::Time::UnscaledNow() + remainOnPause;
    }
    bool IsTimeElapsed() const { return !paused && engine::Time::UnscaledNow() >= stopTime; }

    float interval; ///< seconds

private:
    double stopTime = 0;
    double remainOnPause = 0;
    bool paused = false;
};

} // namespace game
