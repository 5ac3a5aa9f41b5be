#pragma once
#include <enet/enet.h>

#include <memory>
#include <span>
#include <string>

#include "engine/rooms/RoomProtocol.h"

// Only for the .cpp files that speak to ENet.
namespace engine {

/// An ENet host with the limits that both sides of the realtime service keep.
struct EnetHostEnd {
    void operator()(ENetHost* host) const { enet_host_destroy(host); }
};
using EnetHost = std::unique_ptr<ENetHost, EnetHostEnd>;

struct EnetPacketEnd {
    void operator()(ENetPacket* packet) const { enet_packet_destroy(packet); }
};
using EnetPacket = std::unique_ptr<ENetPacket, EnetPacketEnd>;

/// A client's when `address` is empty, else one that listens there. Null when the address can't be had.
EnetHost MakeEnetHost(const std::string& address, int peers);
/// One packet for any number of peers.
void SendEnet(std::span<ENetPeer* const> peers, std::span<const std::uint8_t> message, RoomChannel channel);
/// Leaves silence and delay to the rules of the realtime service.
void SetUpEnetPeer(ENetPeer& peer);
std::span<const std::uint8_t> BytesOf(const ENetPacket& packet);

constexpr int ENET_CHANNELS = 2;

} // namespace engine
