#include "engine/rooms/server/EnetRoomServer.h"

#include <enet/enet.h>

#include <chrono>
#include <map>

namespace engine {

namespace {
constexpr double LONGEST_READING = 0.005; ///< seconds
constexpr int MOST_MESSAGES_OF_ONE = 16;  ///< in one reading: they may be costly, and all others wait for them
/// Bytes; the system may grant fewer. ENet's own size holds what a thousand players send in some ten milliseconds.
constexpr int RECEIVE_BUFFER = 4 << 20;

/// With what ENet needs to queue it.
std::size_t MemoryOf(const ENetPacket& packet) {
    return packet.dataLength + sizeof packet + sizeof(ENetOutgoingCommand);
}

double Seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// All that waits, before any of it is handled: ENet sends between its readings, and a datagram is what costs. So the
/// further the server is behind, the more answers share one.
std::vector<ENetEvent> ReadEvents(ENetHost& host, enet_uint32 wait) {
    std::vector<ENetEvent> events;
    std::map<const ENetPeer*, int> messagesOf;
    double end = 0;
    for (ENetEvent event; enet_host_service(&host, &event, wait) > 0; wait = 0) {
        if (events.empty()) end = Seconds() + LONGEST_READING;
        events.push_back(event);
        // After a leaving, the next reading may give that peer's place to another.
        if (event.type == ENET_EVENT_TYPE_DISCONNECT) break;
        if (++messagesOf[event.peer] == MOST_MESSAGES_OF_ONE || Seconds() > end) break;
    }
    return events;
}
} // namespace

EnetRoomServer::EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions, int connectionsPerAddress)
    : server(*this, std::move(regions)), host(MakeEnetHost(address, MAX_ROOM_CLIENTS)) {
    if (!host) return;
    server.connectionsPerAddress = connectionsPerAddress;
    host->duplicatePeers = static_cast<std::size_t>(connectionsPerAddress);
    enet_socket_set_option(host->socket, ENET_SOCKOPT_RCVBUF, RECEIVE_BUFFER);
}

std::uint16_t EnetRoomServer::Port() const { return host->address.port; }

void EnetRoomServer::Run(int longestWait) {
    DropTheHalfOpen();
    server.Step(Seconds());
    for (const ENetEvent& event : ReadEvents(*host, static_cast<enet_uint32>(longestWait))) {
        server.SetTime(Seconds());
        const int client = event.peer->incomingPeerID;
        switch (event.type) {
            case ENET_EVENT_TYPE_CONNECT:
                SetUpEnetPeer(*event.peer);
                server.OnConnected(client, event.peer->address.host);
                break;
            case ENET_EVENT_TYPE_DISCONNECT: server.OnDisconnected(client); break;
            case ENET_EVENT_TYPE_RECEIVE: {
                const EnetPacket packet(event.packet);
                server.OnMessage(client, BytesOf(*packet));
                break;
            }
            case ENET_EVENT_TYPE_NONE: break;
        }
        DropTheDeaf();
    }
    DropTheDeaf();
    enet_host_flush(host.get());
}

void EnetRoomServer::DropTheDeaf() {
    while (!deaf.empty()) {
        const int client = deaf.extract(deaf.begin()).value();
        server.log.Write(LogLevel::Warning, fmt::format("Client {} is dropped: he does not read", client));
        enet_peer_disconnect_now(&host->peers[client], 0);
        server.OnDisconnected(client);
    }
}

void EnetRoomServer::DropTheHalfOpen() {
    if (Seconds() < nextLook) return;
    nextLook = Seconds() + 1;
    std::size_t taken = 0;
    std::map<std::uint32_t, std::size_t> ofAddress;
    std::vector<ENetPeer*> found;
    for (ENetPeer& peer : std::span(host->peers, host->peerCount)) {
        if (peer.state == ENET_PEER_STATE_DISCONNECTED) continue;
        ++taken;
        ++ofAddress[peer.address.host];
        if (peer.state == ENET_PEER_STATE_ACKNOWLEDGING_CONNECT) found.push_back(&peer);
    }
    NoteFullAddresses(ofAddress);
    const bool isNearlyFull = taken + room_limits::SPARE_PLACES > host->peerCount;
    const auto before = std::exchange(halfOpen, {});
    for (ENetPeer* peer : found) {
        const std::pair<int, std::uint32_t> connection(peer->incomingPeerID, peer->connectID);
        const bool isPlaceNeeded = isNearlyFull || ofAddress[peer->address.host] >= host->duplicatePeers;
        if (isPlaceNeeded && before.contains(connection)) {
            enet_peer_reset(peer);
        } else {
            halfOpen.insert(connection);
        }
    }
}

/// ENet turns away their next connections without a word.
void EnetRoomServer::NoteFullAddresses(const std::map<std::uint32_t, std::size_t>& connections) {
    const auto before = std::exchange(fullAddresses, {});
    for (const auto& [address, count] : connections) {
        if (count < host->duplicatePeers) continue;
        fullAddresses.insert(address);
        if (before.contains(address)) continue;
        const ENetAddress full{.host = address, .port = 0};
        std::array<char, 16> text{};
        enet_address_get_host_ip(&full, text.data(), text.size());
        server.log.Write(LogLevel::Warning, fmt::format("{} has all the {} connections that --per-address allows",
                                                        text.data(), host->duplicatePeers));
    }
}

void EnetRoomServer::Stop() {
    server.Stop();
    enet_host_flush(host.get());
}

void EnetRoomServer::Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) {
    if (channel == RoomChannel::Reliable) {
        for (const int client : clients) SendReliably(client, message);
        return;
    }
    receiving.clear();
    for (const int client : clients) receiving.push_back(&host->peers[client]);
    SendEnet(receiving, message, channel);
}

// A packet for each receiver: ENet frees it when he has confirmed it, or has gone.
void EnetRoomServer::SendReliably(int client, std::span<const std::uint8_t> message) {
    if (waiting[client] > room_limits::WAITING_BYTES) {
        deaf.insert(client);
        return;
    }
    ENetPacket* packet = enet_packet_create(message.data(), message.size(), ENET_PACKET_FLAG_RELIABLE);
    waiting[client] += MemoryOf(*packet);
    packet->userData = &waiting[client];
    packet->freeCallback = [](ENetPacket* done) { *static_cast<std::size_t*>(done->userData) -= MemoryOf(*done); };
    const auto channel = static_cast<enet_uint8>(RoomChannel::Reliable);
    if (enet_peer_send(&host->peers[client], channel, packet) != 0) enet_packet_destroy(packet);
}

void EnetRoomServer::Close(int client) {
    ENetPeer& peer = host->peers[client];
    enet_peer_disconnect_later(&peer, 0);
    enet_peer_timeout(&peer, 1, 1000, 1000);
}

} // namespace engine
