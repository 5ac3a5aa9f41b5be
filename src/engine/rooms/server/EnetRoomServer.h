#pragma once
#include "engine/core/Turns.h"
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
    /// Waits up to so many ms for a message, then handles what has come, for a few ms at most.
    void Run(int longestWait);
    /// Sends everyone away.
    void Stop();

    RoomServer server;

private:
    struct Arrival {
        int client;
        EnetPacket message; ///< none: he has gone
    };

    void Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) override;
    void Close(int client) override;

    void Read(int longestWait);
    void Handle();
    _ENetPeer* PeerOf(int client) const;
    void Vacate(int place);
    void SendReliably(int place, std::span<const std::uint8_t> message);
    bool SendLater(int place);
    void SendFirst(int place);
    void DropTheDeaf();
    void DropTheHalfOpen();
    void NoteFullAddresses(const std::map<std::uint32_t, std::size_t>& connections);

    Turns<std::uint32_t, Arrival> arrivals; ///< by address
    bool isBehind = false;                  ///< some still wait
    /// ENet's place for a peer.
    struct Place {
        /// Who has it. ENet gives it to another at once, who must hear nothing that was meant for the last one.
        int client;
        std::size_t unconfirmed = 0;  ///< bytes sent to him; their packets point here
        std::deque<EnetPacket> later; ///< the last of them, which ENet has not got yet
        std::size_t laterBytes = 0;

        EnetPacket TakeFirst();
    };
    std::vector<Place> places;
    std::set<int> slow;                               ///< places with something for later
    std::set<int> deaf;                               ///< too much waits for them
    std::set<std::pair<int, std::uint32_t>> halfOpen; ///< peers and their connections, at the last look
    std::set<std::uint32_t> fullAddresses;            ///< at the last look
    double nextLook = 0;
    EnetHost host;
    std::vector<_ENetPeer*> receiving;
};

} // namespace engine
