// The game: gathmor --help
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <optional>
#include <thread>

#include "app/gathmor/Game.h"
#include "app/gathmor/LocalServers.h"
#include "app/gathmor/StartSteps.h"
#include "engine/device/Screen.h"
#include "game/hangar/pages/GUIPager.h"

namespace {

constexpr const char* HELP = R"(usage: gathmor [OPTION]...
  --data FOLDER        what the player's device keeps (default: player-data)
  --server HOST:PORT   play there; otherwise the servers run inside the game
  --rooms HOST:PORT    the rooms that belong to that server
  --settings FILE      addresses and keys (default: settings/local.json)
  --headless           without window and sound
  --until hangar       answer the start's questions, tell its steps and end in the hangar
  --page NAME          show this page of the hangar, then end
  --screenshot FILE    with --until or --page: write a picture before the end
  --verbose            write the whole log, not only faults
)";

using Clock = std::chrono::steady_clock;

struct Options {
    std::string data = "player-data";
    std::string settings = "settings/local.json";
    gathmor::ServerAddresses addresses;
    std::string page;
    std::string screenshot;
    bool isHeadless = false;
    bool endsInHangar = false;
    bool isVerbose = false;
};

std::optional<Options> ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
        if (name == "--headless") {
            options.isHeadless = true;
        } else if (name == "--verbose") {
            options.isVerbose = true;
        } else if (value.empty()) {
            return std::nullopt;
        } else {
            ++i;
            if (name == "--data") {
                options.data = value;
            } else if (name == "--server") {
                options.addresses.game = value;
            } else if (name == "--rooms") {
                options.addresses.rooms = value;
            } else if (name == "--settings") {
                options.settings = value;
            } else if (name == "--until" && value == "hangar") {
                options.endsInHangar = true;
            } else if (name == "--page") {
                options.page = value;
                options.endsInHangar = true;
            } else if (name == "--screenshot") {
                options.screenshot = value;
            } else {
                return std::nullopt;
            }
        }
    }
    if (options.addresses.rooms.empty()) {
        const std::string& game = options.addresses.game;
        options.addresses.rooms = game.substr(0, game.rfind(':')) + ":17900";
    }
    return options;
}

/// Frames at the speed of the wall clock; `isOver` is asked after each.
template <class Condition>
void Play(engine::App& app, Condition isOver) {
    for (auto last = Clock::now(); !app.HasQuit() && !isOver();) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // the display waits for the screen, if there is one
        const auto now = Clock::now();
        app.RealFrame(std::chrono::nanoseconds(now - last).count());
        last = now;
    }
}

/// True when the hangar was reached.
bool PlayUntilHangar(engine::App& app, Clock::time_point start) {
    const auto seconds = [&] { return std::chrono::duration<double>(Clock::now() - start).count(); };
    gathmor::StartSteps steps;
    gathmor::RegionAnswer region;
    double reached = 0;
    Play(app, [&] {
        region.Step();
        for (const std::string& step : steps.TakeReached()) {
            reached = seconds();
            std::printf("%6.2f s  %s\n", reached, step.c_str());
            std::fflush(stdout);
        }
        return steps.IsAtHangar() || !steps.Obstacle().empty();
    });
    if (steps.IsAtHangar()) {
        std::printf("hangar after %.2f s\n", reached);
    } else {
        std::fprintf(stderr, "stopped at: %s\n", steps.Obstacle().c_str());
    }
    return steps.IsAtHangar();
}

int Run(const Options& options, Clock::time_point start) {
    const engine::Value settings = server::ReadSettings(options.settings);
    gathmor::ServerAddresses addresses = options.addresses;
    std::optional<gathmor::LocalServers> servers;
    if (addresses.game.empty()) {
        servers.emplace("server-data", settings["authenticationKey"].AsText());
        addresses = {servers->Address(), servers->RoomsAddress()};
    }
    if (options.isHeadless) setenv("SDL_VIDEODRIVER", "offscreen", 1);

    engine::AppOptions appOptions = gathmor::GameOptions(options.data);
    appOptions.hasDisplay = !options.isHeadless || !options.screenshot.empty();
    appOptions.hasSound = !options.isHeadless;
    engine::App app(appOptions);
    const engine::App::Scope scope(app);
    app.log.Add([&](engine::LogLevel level, std::string_view text) {
        if (!options.isVerbose && level == engine::LogLevel::Info) return;
        std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    gathmor::OpenGame(settings, addresses);
    if (!options.endsInHangar) {
        Play(app, [] { return false; });
        return 0;
    }
    if (!PlayUntilHangar(app, start)) return 1;
    if (!options.page.empty()) {
        game::GUIPager::SetActivePage(options.page);
        app.RunFor(0.5);
        if (game::GUIPager::ActivePageName() != options.page) {
            std::fprintf(stderr, "there is no page %s\n", options.page.c_str());
            return 1;
        }
    }
    if (!options.screenshot.empty() && !engine::Screen::SavePng(options.screenshot)) {
        std::fprintf(stderr, "can't write %s\n", options.screenshot.c_str());
        return 1;
    }
    return 0;
}

} // namespace

int main(int count, char** arguments) try {
    const auto start = Clock::now();
    const auto options = ReadOptions(count, arguments);
    if (!options) {
        std::fputs(HELP, stderr);
        return 2;
    }
    return Run(*options, start);
} catch (const std::exception& error) {
    std::fprintf(stderr, "gathmor: %s\n", error.what());
    return 1;
}
