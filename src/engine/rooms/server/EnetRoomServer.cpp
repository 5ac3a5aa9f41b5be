#include "engine/rooms/server/EnetRoomServer.h"

#include <chrono>
#include <map>

#include "engine/core/Turns.h"
#include "engine/rooms/EnetHost.h"

namespace engine {

namespace {
constexpr double LONGEST_READING = 0.005;  ///< seconds
constexpr double LONGEST_HANDLING = 0.005; ///< before what has come since then takes part in the turns
/// Bytes of one peer, with what ENet needs to queue them; its window has 64 KB.
constexpr std::size_t MOST_UNDER_WAY = 64 << 10;
/// Long messages fill that window only when several wait behind it; else they come in bursts, which a slow line loses.
constexpr std::size_t MOST_OF_LONG_ONES = 256 << 10;
constexpr std::size_t LONG = 4 << 10;
/// Bytes; the system may grant fewer. ENet's own size holds what a thousand players send in some ten milliseconds.
constexpr int RECEIVE_BUFFER = 4 << 20;

/// With what ENet needs to queue it.
std::size_t MemoryOf(const ENetPacket& packet) {
    return packet.dataLength + sizeof packet + sizeof(ENetOutgoingCommand);
}

double Seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }
} // namespace

class EnetRoomServer::Peers : private RoomServer::Link {
public:
    Peers(const std::string& address, std::vector<RoomRegion> regions, int connectionsPerAddress);

    void Run(int longestWait);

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
    ENetPeer* PeerOf(int client) const;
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
    std::vector<ENetPeer*> receiving;

public:
    EnetHost host; ///< its packets point into `places`
};

EnetRoomServer::Peers::Peers(const std::string& address, std::vector<RoomRegion> regions, int connectionsPerAddress)
    : server(*this, std::move(regions)), places(MAX_ROOM_CLIENTS), host(MakeEnetHost(address, MAX_ROOM_CLIENTS)) {
    for (int place = 0; place < MAX_ROOM_CLIENTS; ++place) places[place].client = place;
    if (!host) return;
    server.connectionsPerAddress = connectionsPerAddress;
    host->duplicatePeers = static_cast<std::size_t>(connectionsPerAddress);
    enet_socket_set_option(host->socket, ENET_SOCKOPT_RCVBUF, RECEIVE_BUFFER);
}

void EnetRoomServer::Peers::Run(int longestWait) {
    DropTheHalfOpen();
    server.Step(Seconds());
    Read(isBehind ? 0 : longestWait);
    Handle();
    DropTheDeaf();
    std::erase_if(slow, [this](int place) { return SendLater(place); });
    enet_host_flush(host.get());
}

/// All that waits, before any of it is handled: ENet sends between its readings, and a datagram is what costs. So the
/// further the server is behind, the more answers share one.
void EnetRoomServer::Peers::Read(int longestWait) {
    auto wait = static_cast<enet_uint32>(longestWait);
    double end = 0;
    for (ENetEvent event; enet_host_service(host.get(), &event, wait) > 0; wait = 0) {
        if (end == 0) end = Seconds() + LONGEST_READING;
        const int client = places[event.peer->incomingPeerID].client;
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            SetUpEnetPeer(*event.peer);
            server.OnConnected(client, event.peer->address.host);
        } else {
            arrivals.Add(event.peer->address.host, {client, EnetPacket(event.packet)});
            if (event.type == ENET_EVENT_TYPE_DISCONNECT) Vacate(event.peer->incomingPeerID);
        }
        if (Seconds() > end) break;
    }
}

void EnetRoomServer::Peers::Handle() {
    const double end = Seconds() + LONGEST_HANDLING;
    isBehind = true;
    for (double now = 0; now < end;) {
        const std::optional<Arrival> next = arrivals.Next();
        if (!next) {
            isBehind = false;
            return;
        }
        now = Seconds();
        server.SetTime(now);
        if (next->message) {
            server.OnMessage(next->client, BytesOf(*next->message));
        } else {
            server.OnDisconnected(next->client);
        }
    }
}

/// None when he has gone.
ENetPeer* EnetRoomServer::Peers::PeerOf(int client) const {
    const int place = client % MAX_ROOM_CLIENTS;
    return places[place].client == client ? &host->peers[place] : nullptr;
}

/// The next one there gets another number.
void EnetRoomServer::Peers::Vacate(int place) {
    Place& left = places[place];
    left.client = left.client < INT_MAX - MAX_ROOM_CLIENTS ? left.client + MAX_ROOM_CLIENTS : place;
    while (!left.later.empty()) left.TakeFirst();
}

void EnetRoomServer::Peers::DropTheDeaf() {
    while (!deaf.empty()) {
        const int client = deaf.extract(deaf.begin()).value();
        ENetPeer* peer = PeerOf(client);
        if (!peer) continue;
        server.log.Write(LogLevel::Warning, fmt::format("Client {} is dropped: he does not read", client));
        enet_peer_disconnect_now(peer, 0);
        Vacate(peer->incomingPeerID);
        server.OnDisconnected(client);
    }
}

void EnetRoomServer::Peers::DropTheHalfOpen() {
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
void EnetRoomServer::Peers::NoteFullAddresses(const std::map<std::uint32_t, std::size_t>& connections) {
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

void EnetRoomServer::Peers::Send(std::span<const int> clients, std::span<const std::uint8_t> message,
                                 RoomChannel channel) {
    receiving.clear();
    for (const int client : clients) {
        ENetPeer* peer = PeerOf(client);
        if (!peer) continue;
        if (channel == RoomChannel::Reliable) {
            SendReliably(peer->incomingPeerID, message);
        } else {
            receiving.push_back(peer);
        }
    }
    if (!receiving.empty()) SendEnet(receiving, message, channel);
}

// A packet for each receiver: ENet frees it when he has confirmed it, or has gone.
void EnetRoomServer::Peers::SendReliably(int place, std::span<const std::uint8_t> message) {
    Place& to = places[place];
    if (to.unconfirmed > room_limits::WAITING_BYTES) {
        deaf.insert(to.client);
        return;
    }
    EnetPacket packet(enet_packet_create(message.data(), message.size(), ENET_PACKET_FLAG_RELIABLE));
    to.unconfirmed += MemoryOf(*packet);
    to.laterBytes += MemoryOf(*packet);
    packet->userData = &to.unconfirmed;
    packet->freeCallback = [](ENetPacket* done) { *static_cast<std::size_t*>(done->userData) -= MemoryOf(*done); };
    to.later.push_back(std::move(packet));
    if (!SendLater(place)) slow.insert(place);
}

/// True when ENet has all. It gets no more than can be under way, for it walks through all that it has at each sending.
bool EnetRoomServer::Peers::SendLater(int place) {
    Place& to = places[place];
    while (!to.later.empty()) {
        const std::size_t most = to.later.front()->dataLength < LONG ? MOST_UNDER_WAY : MOST_OF_LONG_ONES;
        if (to.unconfirmed - to.laterBytes >= most) return false;
        SendFirst(place);
    }
    return true;
}

void EnetRoomServer::Peers::SendFirst(int place) {
    EnetPacket packet = places[place].TakeFirst();
    const auto channel = static_cast<enet_uint8>(RoomChannel::Reliable);
    if (enet_peer_send(&host->peers[place], channel, packet.get()) == 0) static_cast<void>(packet.release());
}

EnetPacket EnetRoomServer::Peers::Place::TakeFirst() {
    EnetPacket packet = std::move(later.front());
    later.pop_front();
    laterBytes -= MemoryOf(*packet);
    return packet;
}

void EnetRoomServer::Peers::Close(int client) {
    ENetPeer* peer = PeerOf(client);
    if (!peer) return;
    // Who has not read so much misses it, but for the last message, which says why he is sent away.
    Place& place = places[peer->incomingPeerID];
    while (place.later.size() > 1) place.TakeFirst();
    if (!place.later.empty()) SendFirst(peer->incomingPeerID);
    enet_peer_disconnect_later(peer, 0);
    enet_peer_timeout(peer, 1, 1000, 1000);
}

EnetRoomServer::EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions, int connectionsPerAddress)
    : peers(std::make_unique<Peers>(address, std::move(regions), connectionsPerAddress)), server(peers->server) {}
EnetRoomServer::~EnetRoomServer() = default;

bool EnetRoomServer::IsListening() const { return peers->host != nullptr; }
std::uint16_t EnetRoomServer::Port() const { return peers->host->address.port; }
void EnetRoomServer::Run(int longestWait) { peers->Run(longestWait); }

void EnetRoomServer::Stop() {
    server.Stop();
    enet_host_flush(peers->host.get());
}

} // namespace engine
