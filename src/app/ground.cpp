// Opens the test ground: ground [--headless] [--screenshot FILE]
// Headless it needs neither screen nor GPU: the figure walks by itself for a few seconds, then the picture is written.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <thread>

#include "app/ground/Ground.h"
#include "engine/core/App.h"
#include "engine/device/Screen.h"
#include "engine/input/Devices.h"

using namespace engine;

namespace {

/// In few frames: drawing them takes long without a GPU.
void Walk(App& app) {
    app.Use<Devices>().Play(Script().Wait(2).KeyDown(Key::W).Wait(14).KeyUp(Key::W).KeyDown(Key::S).KeyDown(Key::A));
    app.RunFor(2.6, 0.1);
}

void Play(App& app) {
    using Clock = std::chrono::steady_clock;
    for (auto last = Clock::now(); !app.HasQuit();) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // the display waits for the screen, if there is one
        const auto now = Clock::now();
        app.RealFrame(std::chrono::nanoseconds(now - last).count());
        last = now;
    }
}

} // namespace

int main(int count, char** arguments) {
    bool isHeadless = false;
    std::string picture;
    for (int i = 1; i < count; ++i) {
        if (std::strcmp(arguments[i], "--headless") == 0) {
            isHeadless = true;
        } else if (std::strcmp(arguments[i], "--screenshot") == 0 && i + 1 < count) {
            picture = arguments[++i];
        } else {
            std::fprintf(stderr, "usage: ground [--headless] [--screenshot FILE]\n");
            return 2;
        }
    }
    if (isHeadless) setenv("SDL_VIDEODRIVER", "offscreen", 1);

    AppOptions options;
    options.contentFolder = "content";
    options.hasDisplay = true;
    App app(options);
    App::Scope scope(app);
    app.log.Add([](LogLevel level, std::string_view text) {
        if (level != LogLevel::Info) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    Screen::SetResolution(1280, 720, false);
    if (!ground::Open()) {
        std::fprintf(stderr, "start it in the folder that holds content/\n");
        return 1;
    }
    if (!isHeadless && picture.empty()) {
        Play(app);
        return 0;
    }
    Walk(app);
    if (!picture.empty() && !Screen::SavePng(picture)) {
        std::fprintf(stderr, "can't write %s\n", picture.c_str());
        return 1;
    }
}
