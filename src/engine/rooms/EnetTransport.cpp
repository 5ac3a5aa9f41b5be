#include "engine/rooms/EnetTransport.h"

#include <enet/enet.h>

#include "engine/rooms/EnetHost.h"

namespace engine {

namespace {

class EnetConnection : public RoomConnection {
public:
    explicit EnetConnection(const std::string& text) : host(MakeEnetHost("", 1)) {
        const EnetAddress parts(text);
        ENetAddress address{};
        if (host && enet_address_set_host(&address, parts.host.c_str()) == 0) {
            address.port = parts.port;
            peer = enet_host_connect(host.get(), &address, ENET_CHANNELS, 0);
        }
    }
    ~EnetConnection() override {
        if (peer) enet_peer_disconnect_now(peer, 0);
    }

    bool IsOpen() const override { return isOpen && peer; }
    bool IsClosed() const override { return !peer; }

    void Send(std::span<const std::uint8_t> message, RoomChannel channel) override {
        if (IsOpen()) SendEnet(std::span(&peer, 1), message, channel);
    }

    void Flush() override {
        if (peer) enet_host_flush(host.get());
    }

    std::span<const std::uint8_t> Receive() override {
        ENetEvent event;
        while (peer && enet_host_service(host.get(), &event, 0) > 0) {
            switch (event.type) {
                case ENET_EVENT_TYPE_CONNECT:
                    isOpen = true;
                    SetUpEnetPeer(*peer);
                    break;
                case ENET_EVENT_TYPE_DISCONNECT: peer = nullptr; break;
                case ENET_EVENT_TYPE_RECEIVE: last.reset(event.packet); return BytesOf(*last);
                case ENET_EVENT_TYPE_NONE: break;
            }
        }
        return {};
    }

    void Close() override {
        if (IsOpen()) {
            enet_peer_disconnect_later(peer, 0);
            enet_host_flush(host.get());
            // Nobody waits for a server that does not answer any more.
            enet_peer_timeout(peer, 1, 1000, 1000);
        } else if (peer) {
            enet_peer_reset(peer);
            peer = nullptr;
        }
    }

private:
    EnetHost host;
    ENetPeer* peer = nullptr;
    EnetPacket last;
    bool isOpen = false;
};

} // namespace

std::unique_ptr<RoomConnection> EnetTransport::Open(const std::string& address) {
    return std::make_unique<EnetConnection>(address);
}

} // namespace engine
