/*
 * Carries messages between clients and a room server in one process, on a clock that moves only in
 * Step. What is sent becomes a Parcel with an arrival time in one of a Wire's two Pipes. Step
 * hands the server what is due, and a client fetches its own parcels with Receive. Wires are
 * shared between the network's map and the client's connection, so either may let go first. Put
 * alone decides delay, loss and doubling, drawing from one seeded stream.
 */
#include "engine/rooms/MemoryNetwork.h"

namespace engine {

class MemoryNetwork::Connection : public RoomConnection {
public:
    Connection(MemoryNetwork& network, std::shared_ptr<Wire> wire) : network(network), wire(std::move(wire)) {}
    ~Connection() override { Close(); }

    bool IsOpen() const override { return isOpen && !isClosed; }
    bool IsClosed() const override { return isClosed; }
    void Flush() override {}

    void Send(std::span<const std::uint8_t> message, RoomChannel channel) override {
        if (!isClosed) network.Put(*wire, wire->toServer, {Kind::Message, {message.begin(), message.end()}}, channel);
    }

    // The bytes point into `last` and hold only until the next call. Open and Close parcels are
    // used up on the way, so a client that does not call this never sees its connection open.
    std::span<const std::uint8_t> Receive() override {
        auto& parcels = wire->toClient.parcels;
        while (!parcels.empty() && parcels.begin()->first <= network.now) {
            last = std::move(parcels.extract(parcels.begin()).mapped());
            if (last.kind == Kind::Message) return last.bytes;
            (last.kind == Kind::Open ? isOpen : isClosed) = true;
        }
        return {};
    }

    void Close() override {
        if (isClosed) return;
        isClosed = true;
        network.Put(*wire, wire->toServer, {Kind::Close, {}}, RoomChannel::Reliable);
    }

private:
    MemoryNetwork& network;
    std::shared_ptr<Wire> wire;
    Parcel last;
    bool isOpen = false;
    bool isClosed = false;
};

MemoryNetwork::MemoryNetwork(std::uint64_t seed, std::vector<RoomRegion> regions)
    : server(*this, std::move(regions)), random(seed) {}

std::unique_ptr<RoomConnection> MemoryNetwork::Line::Open(const std::string& address) {
    auto wire = std::make_shared<Wire>();
    wire->address = ownAddress;
    // On a line that is down, Put drops even the Open below, so the connection becomes neither
    // open nor closed by itself.
    wire->isCut = isDown;
    if (const auto found = network.extraDelays.find(address); found != network.extraDelays.end()) {
        wire->extraDelay = found->second;
    }
    opened.push_back(++network.lastWire);
    network.wires[network.lastWire] = wire;
    network.Put(*wire, wire->toServer, {Kind::Open, {}}, RoomChannel::Reliable);
    return std::make_unique<Connection>(network, wire);
}

void MemoryNetwork::Line::Cut() {
    for (const int number : opened) {
        if (const auto found = network.wires.find(number); found != network.wires.end()) found->second->isCut = true;
    }
}

void MemoryNetwork::Put(Wire& wire, Pipe& pipe, Parcel parcel, RoomChannel channel) {
    if (wire.isCut) return;
    // Called anew for each copy, so that a doubled state gets two different jitters.
    const auto arrival = [&] { return now + conditions.delay + wire.extraDelay + conditions.jitter * random.Double(); };
    const bool isLost = random.Double() < conditions.loss;
    if (channel == RoomChannel::Reliable) {
        // A lost reliable parcel costs one more round trip: with a delay of 0.1 it arrives after
        // 0.3 seconds instead of 0.1, jitter aside.
        const double again = isLost ? 2 * (conditions.delay + wire.extraDelay) : 0;
        // Never earlier than the reliable one before it, which keeps the order although jitter
        // differs. States skip this and may overtake each other.
        pipe.lastReliable = std::max(pipe.lastReliable, arrival() + again);
        pipe.parcels.emplace(pipe.lastReliable, std::move(parcel));
        return;
    }
    if (isLost) return;
    if (random.Double() < conditions.doubling) pipe.parcels.emplace(arrival(), parcel);
    pipe.parcels.emplace(arrival(), std::move(parcel));
}

void MemoryNetwork::Step(double seconds) {
    now += seconds;
    server.Step(now);
    for (auto wire = wires.begin(); wire != wires.end();) {
        const int client = wire->first;
        auto& parcels = wire->second->toServer.parcels;
        bool isClosed = false;
        while (!isClosed && !parcels.empty() && parcels.begin()->first <= now) {
            const Parcel parcel = std::move(parcels.extract(parcels.begin()).mapped());
            // Parcels already under way are lost too, a Close among them, so the server is not
            // told that the client is gone.
            if (wire->second->isCut) continue;
            switch (parcel.kind) {
                case Kind::Open:
                    server.OnConnected(client, wire->second->address);
                    Put(*wire->second, wire->second->toClient, {Kind::Open, {}}, RoomChannel::Reliable);
                    break;
                case Kind::Message: server.OnMessage(client, parcel.bytes); break;
                // Ends the loop, and the wire leaves the map only after the server has been told.
                case Kind::Close: server.OnDisconnected(client); isClosed = true;
            }
        }
        wire = isClosed ? wires.erase(wire) : std::next(wire);
    }
}

void MemoryNetwork::Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) {
    for (const int client : clients) {
        // `at` throws for a client whose wire is gone, so the server must not send to one after
        // OnDisconnected.
        Wire& wire = *wires.at(client);
        Put(wire, wire.toClient, {Kind::Message, {message.begin(), message.end()}}, channel);
    }
}

void MemoryNetwork::Close(int client) {
    Wire& wire = *wires.at(client);
    // Reliable, so it comes after the reliable messages sent before it.
    Put(wire, wire.toClient, {Kind::Close, {}}, RoomChannel::Reliable);
}

} // namespace engine
