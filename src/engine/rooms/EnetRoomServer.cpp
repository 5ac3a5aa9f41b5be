/*
 * Joins the room server to an ENet host. Run steps the server's time, passes network events in and
 * flushes the answers, which come back through Send and Close; it has to be called again and
 * again. A client's number is its peer's index in host->peers. Check IsListening first, as the
 * other calls use the host without asking.
 */
#include "engine/rooms/EnetRoomServer.h"

#include <enet/enet.h>

#include <chrono>

namespace engine {

namespace {
double Seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }
} // namespace

EnetRoomServer::EnetRoomServer(const std::string& address, std::vector<RoomRegion> regions)
    : server(*this, std::move(regions)), host(MakeEnetHost(address, MAX_ROOM_CLIENTS)) {}

std::uint16_t EnetRoomServer::Port() const { return host->address.port; }

void EnetRoomServer::Run(int longestWait) {
    server.Step(Seconds());
    ENetEvent event;
    // Whatever waits is handled in one go, so that the answers leave together.
    for (auto wait = static_cast<enet_uint32>(longestWait); enet_host_service(host.get(), &event, wait) > 0; wait = 0) {
        const int client = event.peer->incomingPeerID;
        switch (event.type) {
            case ENET_EVENT_TYPE_CONNECT:
                // Needed for each connection, as ENet resets a peer's limits when its slot becomes
                // free.
                SetUpEnetPeer(*event.peer);
                server.OnConnected(client);
                break;
            case ENET_EVENT_TYPE_DISCONNECT: server.OnDisconnected(client); break;
            case ENET_EVENT_TYPE_RECEIVE: {
                // Owns the packet, so it is freed once the message is handled.
                const EnetPacket packet(event.packet);
                server.OnMessage(client, BytesOf(*packet));
                break;
            }
            case ENET_EVENT_TYPE_NONE: break;
        }
    }
    enet_host_flush(host.get());
}

void EnetRoomServer::Stop() {
    server.Stop();
    enet_host_flush(host.get());
}

void EnetRoomServer::Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) {
    receiving.clear();
    for (const int client : clients) receiving.push_back(&host->peers[client]);
    SendEnet(receiving, message, channel);
}

void EnetRoomServer::Close(int client) {
    ENetPeer& peer = host->peers[client];
    // Lets queued messages out first; the short timeout then frees the slot of a client that no
    // longer answers.
    enet_peer_disconnect_later(&peer, 0);
    enet_peer_timeout(&peer, 1, 1000, 1000);
}

} // namespace engine
