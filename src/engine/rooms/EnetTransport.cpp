#include "engine/rooms/EnetTransport.h"

#include <atomic>
#include <charconv>
#include <chrono>
#include <thread>

#include "engine/rooms/EnetHost.h"

namespace engine {

EnetAddress::EnetAddress(const std::string& text) : host(text.substr(0, text.find(':'))) {
    const std::size_t digits = std::min(text.size(), host.size() + 1);
    std::from_chars(text.data() + digits, text.data() + text.size(), port);
}

/// Finds the address of a host name. Name servers may be silent for many seconds, so that goes on in a thread for which
/// nobody waits: neither a frame nor the end of the game.
class EnetTransport::LookUp {
public:
    static std::shared_ptr<LookUp> Start(const std::string& host) {
        auto lookUp = std::make_shared<LookUp>();
        if (enet_address_set_host_ip(&lookUp->address, host.c_str()) == 0) {
            lookUp->state = State::Found;
        } else {
            std::thread([lookUp, host] {
                const bool isFound = enet_address_set_host(&lookUp->address, host.c_str()) == 0;
                lookUp->state = isFound ? State::Found : State::Unknown;
            }).detach();
        }
        return lookUp;
    }

    bool IsDone() const { return state != State::Asking; }
    /// Of a finished one; none: nobody knows that name.
    std::optional<ENetAddress> Result() const { return state == State::Found ? std::optional(address) : std::nullopt; }
    /// Whoever tries again soon need not ask again: the answer may have come when nobody waited for it any more.
    bool IsOfUse() const { return !IsDone() || (state == State::Found && Clock::now() < start + LONGEST_USE); }

private:
    using Clock = std::chrono::steady_clock;
    enum class State { Asking, Found, Unknown };
    static constexpr std::chrono::minutes LONGEST_USE{1};

    ENetAddress address{};
    std::atomic<State> state = State::Asking;
    const Clock::time_point start = Clock::now();
};

namespace {

class EnetConnection : public RoomConnection {
public:
    EnetConnection(std::shared_ptr<EnetTransport::LookUp> lookUp, std::uint16_t port)
        : lookUp(std::move(lookUp)), port(port), host(MakeEnetHost("", 1)) {
        Connect();
    }
    ~EnetConnection() override {
        if (peer) enet_peer_disconnect_now(peer, 0);
    }

    bool IsOpen() const override { return isOpen && peer; }
    bool IsClosed() const override { return !peer && !lookUp; }

    void Send(std::span<const std::uint8_t> message, RoomChannel channel) override {
        if (IsOpen()) SendEnet(std::span(&peer, 1), message, channel);
    }

    void Flush() override {
        if (peer) enet_host_flush(host.get());
    }

    std::span<const std::uint8_t> Receive() override {
        Connect();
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
        lookUp.reset();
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
    /// As soon as the address is known.
    void Connect() {
        if (!lookUp || !lookUp->IsDone()) return;
        std::optional<ENetAddress> address = std::exchange(lookUp, nullptr)->Result();
        if (!host || !address) return;
        address->port = port;
        peer = enet_host_connect(host.get(), &*address, ENET_CHANNELS, 0);
    }

    std::shared_ptr<EnetTransport::LookUp> lookUp; ///< none once it is done
    std::uint16_t port;
    EnetHost host;
    ENetPeer* peer = nullptr;
    EnetPacket last;
    bool isOpen = false;
};

} // namespace

std::unique_ptr<RoomConnection> EnetTransport::Open(const std::string& address) {
    const EnetAddress parts(address);
    std::shared_ptr<LookUp>& lookUp = lookUps[parts.host];
    if (!lookUp || !lookUp->IsOfUse()) lookUp = LookUp::Start(parts.host);
    return std::make_unique<EnetConnection>(lookUp, parts.port);
}

} // namespace engine
