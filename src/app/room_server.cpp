// The realtime service for real play: room_server [ADDRESS[:PORT]], by default on this machine only.
#include <csignal>
#include <cstdio>

#include "engine/rooms/EnetRoomServer.h"

namespace {
volatile std::sig_atomic_t mustStop = 0;
}

int main(int count, char** arguments) {
    const std::string address = count > 1 ? arguments[1] : "127.0.0.1";
    engine::EnetRoomServer server(address);
    if (!server.IsListening()) {
        std::fprintf(stderr, "Can't listen on %s\n", address.c_str());
        return 1;
    }
    std::signal(SIGINT, [](int) { mustStop = 1; });
    std::signal(SIGTERM, [](int) { mustStop = 1; });
    server.server.log.Add([](engine::LogLevel, std::string_view line) {
        std::printf("%.*s\n", static_cast<int>(line.size()), line.data());
        std::fflush(stdout);
    });
    std::printf("Rooms on %s\n", address.c_str());
    std::fflush(stdout);
    while (mustStop == 0) server.Run(5);
    server.Stop();
}
