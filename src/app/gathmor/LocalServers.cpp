/*
 * Runs the game's server and the rooms inside the game's own process: the rooms are served on a
 * thread that starts with the object and is joined at its end.
 */
#include "app/gathmor/LocalServers.h"

namespace gathmor {

namespace {
server::ServerOptions Options(const std::string& dataFolder, const std::string& signatureKey) {
    server::ServerOptions options;
    options.dataFolder = dataFolder;
    options.contentFolder = "content/server";
    options.bundlesFolder = "build/release/bundles";
    options.signatureKey = signatureKey;
    options.allowsTestPurchases = true;
    return options;
}
} // namespace

// Port 0 lets the system pick a free one, so the address must be asked for afterwards.
LocalServers::LocalServers(const std::string& dataFolder, const std::string& signatureKey)
    : game(Options(dataFolder, signatureKey)), rooms("127.0.0.1:0", {{"local", ""}}), thread([this] {
          while (!mustStop) rooms.Run(5);
          rooms.Stop();
      }) {}

LocalServers::~LocalServers() {
    // Must precede join, which would otherwise wait for ever.
    mustStop = true;
    thread.join();
}

ServerAddresses LocalServers::Addresses() const {
    return {fmt::format("127.0.0.1:{}", game.Port()), fmt::format("127.0.0.1:{}", rooms.Port()), "http"};
}

} // namespace gathmor
