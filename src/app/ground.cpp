// Opens the test ground: ground --help
#include <cstdlib>
#include <stdexcept>

#include "app/ground/Ground.h"
#include "engine/core/App.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Program.h"
#include "engine/device/Screen.h"
#include "engine/input/Devices.h"

using namespace engine;

namespace {

constexpr const char* HELP = R"(usage: ground [OPTION]...
With either option the figure walks by itself for a few seconds, and the program ends.
  --headless         without screen or GPU
  --screenshot FILE  write a picture at the end
)";

/// In few frames: drawing them takes long without a GPU.
void Walk(App& app) {
    app.Use<Devices>().Play(Script().Wait(2).KeyDown(Key::W).Wait(14).KeyUp(Key::W).KeyDown(Key::S).KeyDown(Key::A));
    // 2.6 seconds in steps of 0.1 make 26 frames.
    app.RunFor(2.6, 0.1);
}

int Run(CommandLine& line) {
    const bool isHeadless = line.Flag("--headless");
    const auto picture = line.Text("--screenshot");
    line.End();
    // SDL reads this variable when its video starts, so it has to be set before the App is made.
    if (isHeadless) setenv("SDL_VIDEODRIVER", "offscreen", 1);

    AppOptions options;
    options.contentFolder = "content";
    options.hasDisplay = true;
    App app(options);
    const App::Scope scope(app);
    PrintLog(app);
    // A picture needs no window either, even without --headless; the usual video driver is then
    // kept.
    if (!isHeadless && !picture) OpenWindow(app);
    Screen::SetResolution(1280, 720, false);
    if (!ground::Open()) throw std::runtime_error("start it in the folder that holds content/");
    // Both options take the scripted walk, which ends by itself, whereas the other branch leaves
    // the figure to the player.
    if (isHeadless || picture) {
        Walk(app);
    } else {
        PlayInRealTime(app);
    }
    // Saved after the walk, so the picture shows where it has led.
    if (picture && !Screen::SavePng(*picture)) throw std::runtime_error("can't write " + *picture);
    return 0;
}

} // namespace

int main(int count, char** arguments) { return CommandLine::Main(count, arguments, HELP, Run); }
