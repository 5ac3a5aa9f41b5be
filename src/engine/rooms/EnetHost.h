#pragma once
#include <memory>
#include <span>
#include <string>

#include "engine/rooms/RoomProtocol.h"

struct _ENetHost;
struct _ENetPacket;
struct _ENetPeer;

namespace engine {

/// An ENet host with the limits that both sides of the realtime service keep.
struct EnetHostEnd {
    void operator()(_ENetHost* host) const;
};
using EnetHost = std::unique_ptr<_ENetHost, EnetHostEnd>;

struct EnetPacketEnd {
    void operator()(_ENetPacket* packet) const;
};
using EnetPacket = std::unique_ptr<_ENetPacket, EnetPacketEnd>;

/// A client's when `address` is empty, else one that listens there. Null when the address can't be had.
EnetHost MakeEnetHost(const std::string& address, int peers);
/// One packet for any number of peers.
void SendEnet(std::span<_ENetPeer* const> peers, std::span<const std::uint8_t> message, RoomChannel channel);
/// Leaves silence and delay to the rules of the realtime service.
void SetUpEnetPeer(_ENetPeer& peer);
std::span<const std::uint8_t> BytesOf(const _ENetPacket& packet);

/// "127.0.0.1:17900" or a host name; the port may be left out.
struct EnetAddress {
    explicit EnetAddress(const std::string& text);
    std::string host;
    std::uint16_t port = ROOM_PORT;
};

constexpr int ENET_CHANNELS = 2;

} // namespace engine
