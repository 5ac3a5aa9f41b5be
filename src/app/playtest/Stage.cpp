/*
 * Builds a small world of one game server and several players on a single driven clock, and steps
 * it frame by frame. The clock is the network's: a frame steps the network, then the players, then
 * calls the watcher, and the waiting methods repeat such frames. The calendar is that clock plus a
 * start time and whatever was skipped. The server can be replaced in mid-play, since its data lies
 * in the stage's folder.
 */
#include "app/playtest/Stage.h"

#include <ctime>
#include <filesystem>

#include "engine/content/BundleReferences.h"
#include "server/GameServer.h"
#include "server/Secrets.h"

namespace playtest {

using namespace engine;

namespace {

std::string NewTemporaryFolder() {
    return std::filesystem::temp_directory_path() / ("gathmor-" + server::NewSecret(8));
}

} // namespace

// `serverOptions` is declared before `options`, so it is copied before the move empties the
// argument.
Stage::Stage(StageOptions stageOptions)
    : serverOptions(stageOptions.serverOptions),
      options(std::move(stageOptions)),
      folder(options.lastingFolder.empty() ? NewTemporaryFolder() : options.lastingFolder),
      settings(server::ReadSettings(options.projectFolder + "/settings/local.json")),
      network(options.seed, {{"local", ""}}) {
    // Packing comes before the server's start, because `RestartServer` points it at these bundles.
    if (!options.kind.empty()) {
        App packer; // for its log
        const App::Scope scope(packer);
        if (!PackContent(options.projectFolder + "/content", folder + "/bundles", options.kind))
            throw std::runtime_error("Can't pack the content of " + options.kind);
    }
    // Makes `UnixTime` begin at the present: 500 s after `START_TIME`, `skipped` is 500 and the
    // sum is now.
    if (!options.lastingFolder.empty()) skipped = static_cast<double>(std::time(nullptr) - START_TIME);
    if (options.outsideServer.empty()) RestartServer();
}

Stage::~Stage() {
    while (!players.empty()) players.pop_back(); // their connections end before the network does
    // The server ends before the folder with its data is removed.
    gameServer.reset();
    std::error_code ignored;
    if (options.lastingFolder.empty()) std::filesystem::remove_all(folder, ignored);
}

void Stage::RestartServer() {
    // The old server must be gone before the new one opens the same data folder.
    gameServer.reset();
    server::ServerOptions startOptions;
    startOptions.listens = false;
    startOptions.allowsTestPurchases = allowsTestPurchases;
    startOptions.dataFolder = folder + "/server";
    startOptions.contentFolder = options.projectFolder + "/content/server";
    startOptions.bundlesFolder = options.kind.empty() ? options.bundlesFolder : folder + "/bundles";
    startOptions.sibling = options.kind;
    startOptions.changedOptions = serverOptions;
    startOptions.signatureKey = settings["authenticationKey"].AsText();
    startOptions.seed = options.seed;
    startOptions.clock = server::LastingClock([this] { return UnixTime(); }, [this] { return Seconds(); });
    gameServer = std::make_unique<server::GameServer>(std::move(startOptions));
}

// Rounds down to whole seconds: 0.9 s after the start is still `START_TIME`.
rules::UnixSecond Stage::UnixTime() const { return rules::UnixSecond(std::floor(START_TIME + skipped + Seconds())); }

Player& Stage::Add(PlayerOptions playerOptions) {
    players.push_back(std::make_unique<Player>(*this, static_cast<int>(players.size()), std::move(playerOptions)));
    return *players.back();
}

void Stage::Frame(double seconds) {
    network.Step(seconds);
    for (const auto& player : players) player->Frame(seconds);
    if (afterFrame) afterFrame();
}

void Stage::RunFor(double seconds) {
    // The small slack absorbs rounding: ten steps of 0.1 add up to slightly less than 1, and would
    // otherwise cost an eleventh frame.
    for (const double end = Seconds() + seconds - 1e-9; Seconds() < end;) Frame();
}

bool Stage::RunUntil(const std::function<bool()>& condition, double limit) {
    // The condition is asked before the limit, so one that already holds costs no frame, and one
    // met in the last frame still counts.
    for (const double end = Seconds() + limit; !condition(); Frame()) {
        if (Seconds() >= end) return false;
    }
    return true;
}

void Stage::Await(const std::string& what, const std::function<bool()>& condition, double limit) {
    if (RunUntil(condition, limit)) return;
    std::string text = fmt::format("Waited {} s in vain for {}", limit, what);
    for (const auto& player : players) text += fmt::format("\n  player {}: {}", player->place, player->Whereabouts());
    for (std::size_t i = 0; i < std::min<std::size_t>(errors.size(), 10); ++i) text += "\n  " + errors[i];
    throw std::runtime_error(text);
}

} // namespace playtest
