// The game's server for this machine: gathmor_server --help
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "server/GameServer.h"

namespace {

constexpr const char* HELP = R"(usage: gathmor_server [OPTION VALUE]...
  --port 8080          where it listens
  --address 127.0.0.1  other addresses let other machines in
  --data FOLDER        accounts (default: server-data)
  --content FOLDER     options and rules (default: content/server)
  --bundles FOLDER     packed content (default: build/release/bundles)
  --settings FILE      the settings that it shares with the game (default: settings/local.json)
  --misbehave KIND     Late=SECONDS, Silent, BadGateway, Unavailable=MESSAGE, CutJson, WrongSignature,
                       ErrorCode=NUMBER, ForcedUpdate or Banned
)";

} // namespace

int main(int count, char** arguments) try {
    server::ServerOptions options;
    options.port = 8080;
    options.dataFolder = "server-data";
    options.contentFolder = "content/server";
    options.bundlesFolder = "build/release/bundles";
    std::string settings = "settings/local.json";
    server::Misbehaviour misbehaviour;
    for (int i = 1; i < count; i += 2) {
        const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
        const auto kind = server::Misbehaviour::Parse(value);
        if (name == "--port" && !value.empty()) {
            options.port = std::atoi(value.c_str());
        } else if (name == "--address" && !value.empty()) {
            options.address = value;
        } else if (name == "--data" && !value.empty()) {
            options.dataFolder = value;
        } else if (name == "--content" && !value.empty()) {
            options.contentFolder = value;
        } else if (name == "--bundles" && !value.empty()) {
            options.bundlesFolder = value;
        } else if (name == "--settings" && !value.empty()) {
            settings = value;
        } else if (name == "--misbehave" && kind) {
            misbehaviour = *kind;
        } else {
            std::fputs(HELP, name == "--help" ? stdout : stderr);
            return name == "--help" ? 0 : 2;
        }
    }
    options.signatureKey = server::ReadSettings(settings)["authenticationKey"].AsText();

    sigset_t ends; // blocked before the server's thread begins, which inherits this
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    server::GameServer server(std::move(options));
    server.Misbehave(misbehaviour);
    std::printf("The server answers at %s\n", server.Url().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "gathmor_server: %s\n", error.what());
    return 1;
}
