// The realtime service for real play: room_server --help
#include <fmt/chrono.h>

#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <ctime>

#include "engine/device/CommandLine.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/server/EnetRoomServer.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/data/GameMode.h"
#include "game/data/MapId.h"

namespace {

constexpr const char* HELP = R"(usage: room_server [--per-address NUMBER] [ADDRESS[:PORT]]
  By default 127.0.0.1:17900, for this machine only; 0.0.0.0 lets other machines in. Port 0 takes any free one.
  --per-address NUMBER  how many connections one machine may have (default: 64)
)";

// Written by the signal handlers and read by the loop in `Serve`; this type is one that a handler
// may set.
volatile std::sig_atomic_t mustStop = 0;

/// What players must have chosen alike to meet there.
std::string DescribeRoom(const engine::WireTable& properties) {
    // A property that the room lacks counts as 0, so the line can be written for any room.
    const auto number = [&](const char* key) {
        const auto found = properties.find(key);
        if (found == properties.end()) return 0;
        engine::ByteReader in(found->second);
        return engine::ReadValue(in, {}).AsInt();
    };
    return fmt::format(": {}, {}, level {}", engine::NameOf(static_cast<game::MapId>(number(game::RoomKey::MAP))),
                       engine::NameOf(static_cast<game::GameMode>(number(game::RoomKey::GAME_MODE))),
                       number(game::RoomKey::LEVEL));
}

// Listens, then serves until a signal asks for the end. A failure to listen is thrown, with the
// system's reason where there is one.
int Serve(engine::CommandLine& line) {
    const auto perAddress = line.Number("--per-address", 1, engine::MAX_ROOM_CLIENTS)
                                .value_or(engine::room_limits::CONNECTIONS_PER_ADDRESS);
    const std::string address = line.Word().value_or("127.0.0.1");
    line.End();
    engine::CommandLine::CheckAddress("the address", address);
    const engine::EnetAddress place(address);
    // Cleared so that a value found after the constructor doesn't stem from an earlier call; if it
    // is still 0, the message blames the address.
    errno = 0;
    engine::EnetRoomServer server(address, {{"local", ""}}, static_cast<int>(perAddress));
    if (!server.IsListening()) {
        throw std::runtime_error(fmt::format("can't listen on {}:{}: {}", place.host, place.port,
                                             errno != 0 ? std::strerror(errno) : "no such address"));
    }
    // Writing to a closed pipe would otherwise end the process.
    std::signal(SIGPIPE, SIG_IGN); // whatever reads the log may end
    // The handlers do no more than set the flag. The loop sees it when its current `Run` returns,
    // and `Stop` is then called outside the handler.
    std::signal(SIGINT, [](int) { mustStop = 1; });
    std::signal(SIGTERM, [](int) { mustStop = 1; });
    server.server.describeRoom = DescribeRoom;
    // The local time of the start, as in "140509-" for 14:05:09.
    server.server.series = fmt::format("{:%H%M%S}-", fmt::localtime(std::time(nullptr)));
    server.server.log.Add([](engine::LogLevel, std::string_view text) { engine::PrintTimed(stdout, text); });
    // The port is asked from the server, since with port 0 the system chose it and `place.port`
    // would print 0.
    engine::PrintTimed(stdout, fmt::format("Rooms on {}:{}", place.host, server.Port()));
    while (mustStop == 0) server.Run(5);
    server.Stop();
    return 0;
}

} // namespace

int main(int count, char** arguments) { return engine::CommandLine::Main(count, arguments, HELP, Serve); }
