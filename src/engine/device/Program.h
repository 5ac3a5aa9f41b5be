#pragma once
#include <functional>

#include "engine/core/Log.h"

namespace engine {

class App;

// What the programs share around their App.

/// Writes its log to the standard error stream, from this level up and without the lines that `leavesOut` names.
void PrintLog(App& app, LogLevel least = LogLevel::Warning, std::function<bool(std::string_view)> leavesOut = {});

/// Opens the App's window, in a size that suits the desktop. Throws when nobody would see it.
void OpenWindow(App& app);

/// Tells a person at the desktop what ends the program, and waits until he has read it. Does nothing without a desktop.
void ShowFault(const std::string& program, const std::string& fault);

/// Frames at the speed of the wall clock, until the App quits or `isOver`, which is asked before each. It rests so many
/// seconds between two; a display waits for the screen by itself. While the machine sleeps, the App is paused.
void PlayInRealTime(App& app, const std::function<bool()>& isOver = {}, double rest = 0.001);

} // namespace engine
