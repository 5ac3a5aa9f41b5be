#include "engine/device/Program.h"

#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/core/App.h"

namespace engine {

void PrintLog(App& app, LogLevel least) {
    app.log.Add([least](LogLevel level, std::string_view text) {
        if (level >= least) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
}

void PlayInRealTime(App& app, const std::function<bool()>& isOver, double rest) {
    for (auto last = std::chrono::steady_clock::now(); !app.HasQuit() && !(isOver && isOver());) {
        std::this_thread::sleep_for(std::chrono::duration<double>(rest));
        const auto now = std::chrono::steady_clock::now();
        app.RealFrame(std::chrono::nanoseconds(now - last).count());
        last = now;
    }
}

} // namespace engine
