// The game: gathmor --help
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <random>

#include "app/gathmor/Game.h"
#include "app/gathmor/LocalServers.h"
#include "app/gathmor/OrdinaryLines.h"
#include "app/gathmor/StartSteps.h"
#include "engine/core/LogWithoutApp.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Device.h"
#include "engine/device/Program.h"
#include "engine/device/Screen.h"
#include "engine/render/Rendering.h"
#include "engine/storage/FolderLock.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/hangar/pages/GUIPager.h"

namespace {

// The defaults told here are repeated by hand in Options and must be kept equal to those.
constexpr const char* HELP = R"(usage: gathmor [OPTION]...
  --data FOLDER        what the player's device keeps (default: player-data)
  --server HOST:PORT   play there; otherwise the servers run inside the game
  --rooms HOST:PORT    the rooms that belong to that server
  --settings FILE      play on the servers that this file names, with its keys
  --headless           without window and sound
  --until hangar       answer the start's questions, tell its steps and end in the hangar
  --page NAME          show this page of the hangar, then end
  --scene NAME         a developers' scene of content/dev in place of the game
  --screenshot FILE    write a picture of the hangar, of --page or of --scene, then end
  --seed NUMBER        of all that is random; by default a new one, which --verbose tells
  --verbose            write the whole log, not only faults
)";

using Clock = std::chrono::steady_clock;

// The members are filled in the order of their declaration. As endsInHangar is worked out from
// page and screenshot, it has to stay below them.
struct Options {
    explicit Options(engine::CommandLine& line)
        : data(line.Text("--data").value_or("player-data")),
          settings(line.Text("--settings")),
          addresses{line.Address("--server").value_or(""), line.Address("--rooms").value_or("")},
          page(line.Text("--page").value_or("")),
          scene(line.Text("--scene").value_or("")),
          screenshot(line.Text("--screenshot").value_or("")),
          seed(line.Number("--seed", 0, INT64_MAX).value_or(std::random_device()())),
          isHeadless(line.Flag("--headless")),
          endsInHangar(line.Choice("--until", {"hangar"}) || !page.empty() || !screenshot.empty()),
          isVerbose(line.Flag("--verbose")) {
        // Comes last, when every option above has been asked for.
        line.End();
    }

    std::string data;
    std::optional<std::string> settings;
    // The protocol stays empty here, which leaves that of the settings in force.
    gathmor::ServerAddresses addresses;
    std::string page;
    std::string scene;
    std::string screenshot;
    // A seed drawn by the program comes from one call of random_device, an unsigned int; --seed
    // takes anything from 0 to INT64_MAX.
    std::uint64_t seed;
    bool isHeadless;
    // Also true for --page and --screenshot, which both need the hangar first.
    bool endsInHangar;
    bool isVerbose;
};

/// True when the hangar was reached.
bool PlayUntilHangar(engine::App& app, Clock::time_point start) {
    const auto seconds = [&] { return std::chrono::duration<double>(Clock::now() - start).count(); };
    gathmor::StartSteps steps;
    gathmor::RegionAnswer region;
    // The time of the latest step, kept so that the closing line tells when the hangar was reached
    // and not when the loop ended.
    double reached = 0;
    engine::PlayInRealTime(app, [&] {
        region.Step();
        for (const std::string& step : steps.TakeReached()) {
            reached = seconds();
            std::printf("%6.2f s  %s\n", reached, step.c_str());
            std::fflush(stdout);
        }
        // Ends the play at the hangar or at the first obstacle, so a start that can't go on
        // doesn't run for ever.
        return steps.IsAtHangar() || !steps.Obstacle().empty();
    });
    if (steps.IsAtHangar()) {
        // There are three ends: the hangar, an obstacle, which is told as a fault, and a game that
        // was quit, about which nothing is printed. The last two both return false.
        std::printf("hangar after %.2f s\n", reached);
    } else if (!app.HasQuit()) {
        std::fprintf(stderr, "stopped at: %s\n", steps.Obstacle().c_str());
    }
    return steps.IsAtHangar();
}

engine::AppOptions ForThisMachine(engine::AppOptions appOptions, const Options& options) {
    // Set before the App is made from these options, and in place of any value that the
    // environment had.
    if (options.isHeadless) setenv("SDL_VIDEODRIVER", "offscreen", 1);
    appOptions.seed = options.seed;
    // A picture needs something to be drawn on even without a window: --headless with --screenshot
    // has a display but no sound, --headless alone has neither.
    appOptions.hasDisplay = !options.isHeadless || !options.screenshot.empty();
    appOptions.hasSound = !options.isHeadless;
    return appOptions;
}

/// Log, window and device.
void Prepare(engine::App& app, const Options& options) {
    if (options.isVerbose) {
        engine::PrintLog(app, engine::LogLevel::Info);
    } else {
        engine::PrintLog(app, engine::LogLevel::Warning, [before = std::string()](std::string_view text) mutable {
            // Each line is judged together with the one before it. The exchange hands over the
            // former line and keeps this one for the next call, which is why the lambda is
            // mutable.
            return gathmor::IsOrdinary(text, std::exchange(before, std::string(text)));
        });
    }
    if (!options.isHeadless && options.screenshot.empty()) engine::OpenWindow(app);
    engine::Log::Info("Random seed {0}; --seed {0} repeats it", options.seed);
    if (app.options.hasDisplay) app.Use<engine::Rendering>(); // opens the window
    engine::Device::Detect();
}

// The result serves as the exit status: 0 also when no picture was asked for, 1 when it couldn't
// be written.
int SaveScreenshot(const Options& options) {
    if (!options.screenshot.empty() && !engine::Screen::SavePng(options.screenshot)) {
        std::fprintf(stderr, "can't write %s\n", options.screenshot.c_str());
        return 1;
    }
    return 0;
}

int RunDeveloperScene(const Options& options) {
    engine::AppOptions appOptions = ForThisMachine(gathmor::DeveloperSceneOptions("content"), options);
    appOptions.dataFolder = options.data;
    std::filesystem::create_directories(options.data); // for the screenshots
    engine::App app(appOptions);
    const engine::App::Scope scope(app);
    Prepare(app, options);
    gathmor::OpenDeveloperScene(options.scene);
    // Without --screenshot the condition is never true and the scene plays until it is quit. With
    // it, the scene gets two seconds before the picture is taken.
    engine::PlayInRealTime(app, [&] { return !options.screenshot.empty() && engine::Time::Now() > 2; });
    return SaveScreenshot(options);
}

/// The way to a page or a picture, without a player.
int ShowHangar(engine::App& app, const Options& options, Clock::time_point start) {
    if (!PlayUntilHangar(app, start)) return 1;
    // Otherwise the splash screen could still cover the hangar in the picture.
    if (!options.screenshot.empty())
        engine::PlayInRealTime(app, [] { return !game::BrimvaleSplashScreen::IsShowed(); });
    if (!options.page.empty()) {
        game::GUIPager::SetActivePage(options.page);
        // The pager gets half a second to change the page; only then does the name of the active
        // page tell whether the wanted one exists.
        app.RunFor(0.5);
        if (game::GUIPager::ActivePageName() != options.page) {
            std::fprintf(stderr, "there is no page %s\n", options.page.c_str());
            return 1;
        }
    }
    return SaveScreenshot(options);
}

/// For one game at a time.
std::unique_ptr<engine::FolderLock> LockPlayersData(const std::string& folder) {
    try {
        return std::make_unique<engine::FolderLock>(folder);
    } catch (const engine::FolderLock::InUse& inUse) {
        // Turns the lock's own fault into words for the player, since this text is what
        // RunForPerson shows him.
        throw std::runtime_error(std::string("Gathmor is running already: ") + inUse.what());
    }
}

void StartServers(std::optional<gathmor::LocalServers>& servers, const engine::Value& settings) {
    try {
        // The key is the one in the settings that the game itself is opened with, so both sides
        // sign alike.
        servers.emplace("server-data", settings["authenticationKey"].AsText());
    } catch (const engine::FolderLock::InUse& inUse) {
        throw std::runtime_error(inUse.what() + std::string("; use --server"));
    }
}

// Each round of the loop is one whole game with an App of its own. Locks, servers, window and
// screen are declared outside it, so they last from one round to the next; at the end they go in
// reverse order, the servers before the lock on the player's data.
int Run(const Options& options, Clock::time_point start) {
    if (!options.scene.empty()) return RunDeveloperScene(options);
    const engine::Value settings = server::ReadSettings(options.settings.value_or("settings/local.json"));
    if (!options.isVerbose) engine::PrintWithoutApp(engine::LogLevel::Warning);
    // The folders of all rounds so far. ChooseDestination offers none of them again as another
    // known server.
    std::vector<std::string> folders;
    std::unique_ptr<engine::FolderLock> lock;
    std::optional<gathmor::LocalServers> servers;
    // The window outlives a game that begins anew.
    std::shared_ptr<engine::Display> window;
    std::optional<engine::Screen> screen;
    int status = 0;
    for (bool startsAnew = true; startsAnew;) {
        // Only a file named by --settings counts as the player's own. The servers in the default
        // file are withheld here, so that a plain start leads to the local ones.
        gathmor::Destination to = gathmor::ChooseDestination(options.data, options.addresses,
                                                             options.settings ? settings : engine::Value(), folders);
        // A game that begins anew in the same folder keeps the lock it has. For another folder the
        // new lock is taken before the old one is released.
        if (folders.empty() || folders.back() != to.knownServers.folder) lock = LockPlayersData(to.dataFolder);
        folders.push_back(to.knownServers.folder);
        if (to.needsLocalServers) {
            // Started at most once, and kept running for later rounds that need them.
            if (!servers) StartServers(servers, settings);
            to.addresses = servers->Addresses();
        }
        engine::App app(ForThisMachine(gathmor::GameOptions(to.dataFolder), options));
        const engine::App::Scope scope(app);
        // Must come before Prepare, where rendering begins. In the first round there is no window
        // yet and this hands over null.
        app.Use<engine::FormerDisplay>().display = std::exchange(window, nullptr);
        Prepare(app, options);
        gathmor::OpenGame(settings, to.addresses, std::move(to.knownServers));
        // Comes after OpenGame, which changes the screen's settings itself; in a later round those
        // of the former game win.
        if (screen) engine::Screen::Current() = *screen;
        if (options.endsInHangar) {
            status = ShowHangar(app, options, start);
        } else {
            engine::PlayInRealTime(app);
        }
        // This and the two lines below have to be read here, because the App ends with this round.
        startsAnew = app.Use<engine::Device>().startsAnew;
        window = app.Use<engine::Rendering>().SharedDisplay();
        screen = engine::Screen::Current();
    }
    return status;
}

/// Why the game ends is shown on the desktop, too: who has started it there sees no terminal.
int RunForPerson(const Options& options, Clock::time_point start) {
    try {
        return Run(options, start);
    } catch (const std::exception& fault) {
        engine::ShowFault("Gathmor", fault.what());
        // Thrown on after it was shown, so that the caller still learns of the failure.
        throw;
    }
}

} // namespace

int main(int count, char** arguments) {
    // Taken before the options are read, so that the times printed for the start's steps include
    // all of it.
    const auto start = Clock::now();
    return engine::CommandLine::Main(count, arguments, HELP, [&](engine::CommandLine& line) {
        const Options options(line);
        // Runs without a window, or that end by themselves in the hangar, report faults without
        // the message on the desktop.
        return options.isHeadless || options.endsInHangar ? Run(options, start) : RunForPerson(options, start);
    });
}
