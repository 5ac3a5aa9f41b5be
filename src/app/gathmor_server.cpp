// The game's server for this machine: gathmor_server --help
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/device/CommandLine.h"
#include "server/GameServer.h"

namespace {

constexpr const char* HELP = R"(usage: gathmor_server [OPTION VALUE]...
  --port 8080          where it listens
  --address 127.0.0.1  other addresses let other machines in
  --per-address 64     how many connections one machine may have; a proxy needs those of all players
  --data FOLDER        accounts (default: server-data)
  --content FOLDER     options and rules (default: content/server)
  --bundles FOLDER     packed content (default: build/release/bundles)
  --settings FILE      the settings that it shares with the game (default: settings/local.json)
  --test-purchases 0   1: credits what the game's stand-in of a store sells, for no money
  --misbehave KIND     Late=SECONDS, Silent, BadGateway, Unavailable=MESSAGE, CutJson, WrongSignature,
                       ErrorCode=NUMBER, ForcedUpdate or Banned
)";

// Reads the whole command line before it touches anything, then prepares limits and signals, and
// starts the server last. The calling thread then just waits for a signal; returning destroys the
// server.
int Serve(engine::CommandLine& line) {
    server::ServerOptions options;
    options.port = static_cast<int>(line.Number("--port", 0, 65535).value_or(8080));
    options.address = line.Text("--address").value_or(options.address);
    // One address can't be given more than the server's limit for all connections; without the
    // option the default of ServerOptions stays.
    options.connectionsPerAddress = static_cast<int>(
        line.Number("--per-address", 1, server::HttpLimits().connections).value_or(options.connectionsPerAddress));
    options.dataFolder = line.Text("--data").value_or("server-data");
    options.contentFolder = line.Folder("--content", "content/server");
    options.bundlesFolder = line.Folder("--bundles", "build/release/bundles");
    const std::string settings = line.Text("--settings").value_or("settings/local.json");
    options.allowsTestPurchases = line.Number("--test-purchases", 0, 1).value_or(0) == 1;
    const auto fault = line.Text("--misbehave");
    // Without the option this is a fault that was made by default, so an empty result can only
    // come from Parse. That is why the error below may read *fault.
    const auto misbehaviour = fault ? server::StagedFault::Parse(*fault) : server::StagedFault();
    if (!misbehaviour) throw engine::CommandLine::Bad(fmt::format("--misbehave {}: no such kind", *fault));
    line.End();
    options.signatureKey = server::ReadSettings(settings)["authenticationKey"].AsText();

    if (rlimit files{}; getrlimit(RLIMIT_NOFILE, &files) == 0) { // one for each connection
        // A process may raise its soft limit up to the hard one without special rights. If that
        // fails, the server runs with the limit it had.
        files.rlim_cur = files.rlim_max;
        setrlimit(RLIMIT_NOFILE, &files);
    }

    sigset_t ends; // blocked before the server's thread begins, which inherits this
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // sigwait needs these signals blocked in all threads. In one that let them through, SIGINT
    // would end the process at once, without the destructor of the server.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    std::signal(SIGPIPE, SIG_IGN); // whatever reads the log may end

    // So that a mistyped name does not look like lost accounts.
    if (!std::filesystem::exists(options.dataFolder)) engine::Log::Info("New data folder {}", options.dataFolder);
    // The options are moved away here, so nothing below may read them.
    server::GameServer server(std::move(options));
    server.Misbehave(*misbehaviour);
    engine::Log::Info("The server answers at {}", server.Url());
    int signal = 0;
    // A signal that came during the start is still pending, as it was blocked, and ends this wait
    // at once.
    sigwait(&ends, &signal);
    engine::Log::Info("The server stops");
    return 0;
}

} // namespace

int main(int count, char** arguments) { return engine::CommandLine::Main(count, arguments, HELP, Serve); }
