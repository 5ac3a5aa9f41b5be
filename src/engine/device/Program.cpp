/*
 * Connects a program to its App: the log goes to standard error, the window opens, and a fatal
 * fault shows in a message box. The loop for real time passes differences of the steady clock to
 * the App as frames. A SleepMeter compares that clock with the one since boot, so time asleep
 * arrives as a pause and not as one huge frame.
 */
#include "engine/device/Program.h"

#include <SDL_messagebox.h>

#include <cstdio>
#include <ctime>
#include <thread>

#include "engine/core/App.h"
#include "engine/device/SleepMeter.h"
#include "engine/display/Display.h"
#include "engine/render/Rendering.h"

namespace engine {

namespace {

/// Goes on while the machine sleeps, as the steady clock does not.
std::chrono::nanoseconds SinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

} // namespace

void PrintLog(App& app, LogLevel least, std::function<bool(std::string_view)> leavesOut) {
    app.log.Add([least, leavesOut = std::move(leavesOut)](LogLevel level, std::string_view text) {
        if (level < least || (leavesOut && leavesOut(text))) return;
        // A string_view need not end in a zero, so the precision bounds what is printed.
        std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
}

void OpenWindow(App& app) {
    if (!app.Use<Rendering>().GetDisplay()) throw std::runtime_error("can't open a window"); // the log says why
    // Display::Open falls back to a driver that draws unseen, so having a display is not enough.
    if (!Display::IsOnDesktop()) throw std::runtime_error("no display; use --headless");
    app.Use<Rendering>().GetDisplay()->SuitDesktop();
}

void ShowFault(const std::string& program, const std::string& fault) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, program.c_str(), fault.c_str(), nullptr);
}

void PlayInRealTime(App& app, const std::function<bool()>& isOver, double rest) {
    SleepMeter sleep;
    for (auto last = std::chrono::steady_clock::now(); !app.HasQuit() && !(isOver && isOver());) {
        std::this_thread::sleep_for(std::chrono::duration<double>(rest));
        const auto sinceBoot = SinceBoot();
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> slept = sleep.Take(sinceBoot, now.time_since_epoch());
        // After 10 s asleep this passes about 10, while the frame below gets only the time awake.
        if (slept.count() > 0) app.Pause(slept.count());
        app.RealFrame(std::chrono::nanoseconds(now - last).count());
        last = now;
    }
}

} // namespace engine
