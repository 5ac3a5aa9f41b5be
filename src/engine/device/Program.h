#pragma once
#include <functional>

#include "engine/core/Log.h"

namespace engine {

class App;

// What the programs share around their App.

/// Writes its log to the standard error stream, from this level up.
void PrintLog(App& app, LogLevel least = LogLevel::Warning);

/// Frames at the speed of the wall clock, until the App quits or `isOver`, which is asked before each. It rests so many
/// seconds between two; a display waits for the screen by itself.
void PlayInRealTime(App& app, const std::function<bool()>& isOver = {}, double rest = 0.001);

} // namespace engine
