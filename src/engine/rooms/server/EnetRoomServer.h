#pragma once
#include "engine/rooms/server/RoomServer.h"

namespace engine {

/// A room server on a UDP port, run by one thread.
class EnetRoomServer {
public:
    explicit EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions = {},
                            int connectionsPerAddress = room_limits::CONNECTIONS_PER_ADDRESS);
    ~EnetRoomServer();

    /// False when the address can't be had.
    bool IsListening() const;
    std::uint16_t Port() const; ///< the one it got when it asked for port 0
    /// Waits up to so many ms for a message, then handles what has come, for a few ms at most.
    void Run(int longestWait);
    /// Sends everyone away.
    void Stop();

private:
    class Peers; ///< ENet's side
    std::unique_ptr<Peers> peers;

public:
    RoomServer& server;
};

} // namespace engine
