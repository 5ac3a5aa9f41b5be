// The realtime service for real play: room_server --help
#include <csignal>
#include <cstdio>

#include "engine/device/CommandLine.h"
#include "engine/rooms/server/EnetRoomServer.h"

namespace {

constexpr const char* HELP = R"(usage: room_server [--per-address NUMBER] [ADDRESS[:PORT]]
  By default 127.0.0.1:17900, for this machine only; 0.0.0.0 lets other machines in. Port 0 takes any free one.
  --per-address NUMBER  how many connections one machine may have (default: 64)
)";

volatile std::sig_atomic_t mustStop = 0;

int Serve(engine::CommandLine& line) {
    const auto perAddress = line.Number("--per-address", 1, engine::MAX_ROOM_CLIENTS)
                                .value_or(engine::room_limits::CONNECTIONS_PER_ADDRESS);
    const std::string address = line.Word().value_or("127.0.0.1");
    line.End();
    engine::CommandLine::CheckAddress("the address", address);
    engine::EnetRoomServer server(address, {}, static_cast<int>(perAddress));
    if (!server.IsListening()) throw std::runtime_error("can't listen on " + address);
    std::signal(SIGINT, [](int) { mustStop = 1; });
    std::signal(SIGTERM, [](int) { mustStop = 1; });
    server.server.log.Add([](engine::LogLevel, std::string_view line) {
        std::printf("%.*s\n", static_cast<int>(line.size()), line.data());
        std::fflush(stdout);
    });
    std::printf("Rooms on %s:%d\n", address.substr(0, address.find(':')).c_str(), server.Port());
    std::fflush(stdout);
    while (mustStop == 0) server.Run(5);
    server.Stop();
    return 0;
}

} // namespace

int main(int count, char** arguments) { return engine::CommandLine::Main(count, arguments, HELP, Serve); }
