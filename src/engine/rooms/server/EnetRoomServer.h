#pragma once
#include "engine/rooms/EnetHost.h"
#include "engine/rooms/server/RoomServer.h"

namespace engine {

/// A room server on a UDP port, run by one thread.
class EnetRoomServer : private RoomServer::Link {
public:
    explicit EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions = {},
                            int connectionsPerAddress = room_limits::CONNECTIONS_PER_ADDRESS);

    /// False when the address can't be had.
    bool IsListening() const { return host != nullptr; }
    std::uint16_t Port() const; ///< the one it got when it asked for port 0
    /// Waits up to so many ms for a message, then handles those that have come, for a few ms at most.
    void Run(int longestWait);
    /// Sends everyone away.
    void Stop();

    RoomServer server;

private:
    void Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) override;
    void Close(int client) override;

    void SendReliably(int client, std::span<const std::uint8_t> message);
    void DropTheDeaf();
    void DropTheHalfOpen();
    void NoteFullAddresses(const std::map<std::uint32_t, std::size_t>& connections);

    /// By client, the bytes that he has not confirmed. The host's packets point into it.
    std::vector<std::size_t> waiting = std::vector<std::size_t>(MAX_ROOM_CLIENTS);
    std::set<int> deaf;                               ///< too much waits for them
    std::set<std::pair<int, std::uint32_t>> halfOpen; ///< peers and their connections, at the last look
    std::set<std::uint32_t> fullAddresses;            ///< at the last look
    double nextLook = 0;
    EnetHost host;
    std::vector<_ENetPeer*> receiving;
};

} // namespace engine
