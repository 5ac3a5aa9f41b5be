#pragma once
#include "engine/rooms/EnetHost.h"
#include "engine/rooms/RoomServer.h"

namespace engine {

/// A room server on a UDP port, run by one thread.
class EnetRoomServer : private RoomServer::Link {
public:
    explicit EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions = {});

    /// False when the address can't be had.
    bool IsListening() const { return host != nullptr; }
    std::uint16_t Port() const; ///< the one it got when it asked for port 0
    /// Waits up to so many ms for a message, then handles all that have come.
    void Run(int longestWait);
    /// Sends everyone away.
    void Stop();

    RoomServer server;

private:
    void Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) override;
    void Close(int client) override;

    EnetHost host;
    std::vector<_ENetPeer*> receiving;
};

} // namespace engine
