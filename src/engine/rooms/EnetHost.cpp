/*
 * Wraps ENet for both ends of a connection: making a host with common limits, setting up a peer,
 * and sending one message to many.
 */
#include "engine/rooms/EnetHost.h"

#include "engine/rooms/EnetTransport.h"
#include "engine/value/Wire.h"

namespace engine {

EnetHost MakeEnetHost(const std::string& text, int peers) {
    ENetAddress address{};
    if (!text.empty()) {
        const EnetAddress parts(text);
        if (enet_address_set_host(&address, parts.host.c_str()) != 0) return nullptr;
        address.port = parts.port;
    }
    EnetHost host(
        enet_host_create(text.empty() ? nullptr : &address, static_cast<std::size_t>(peers), ENET_CHANNELS, 0, 0));
    if (!host) return nullptr;
    host->maximumPacketSize = MAX_MESSAGE_BYTES;
    host->maximumWaitingData = 1 << 20;
    return host;
}

void SetUpEnetPeer(ENetPeer& peer) {
    // Without this, states are dropped on purpose whenever the delay varies.
    enet_peer_throttle_configure(&peer, ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    constexpr enet_uint32 NEVER = 3'600'000; // ms
    // An hour for all three limits, so that ENet itself does not give up on a silent peer sooner.
    enet_peer_timeout(&peer, NEVER, NEVER, NEVER);
}

void SendEnet(std::span<ENetPeer* const> peers, std::span<const std::uint8_t> message, RoomChannel channel) {
    const bool isReliable = channel == RoomChannel::Reliable;
    ENetPacket* packet = enet_packet_create(message.data(), message.size(), isReliable ? ENET_PACKET_FLAG_RELIABLE : 0);
    for (ENetPeer* peer : peers) enet_peer_send(peer, static_cast<enet_uint8>(channel), packet);
    // Each successful send adds a reference, and ENet frees the packet after the last. With none,
    // because there were no peers or all sends failed, it is still ours to free.
    if (packet->referenceCount == 0) enet_packet_destroy(packet);
}

std::span<const std::uint8_t> BytesOf(const ENetPacket& packet) { return {packet.data, packet.dataLength}; }

} // namespace engine
