#pragma once
#include <map>

#include "engine/random/RandomStream.h"
#include "engine/rooms/RoomTransport.h"
#include "engine/rooms/server/RoomServer.h"

namespace engine {

/// How bad the way between a client and the server is, each way on its own.
struct NetworkConditions {
    double delay = 0;    ///< seconds
    double jitter = 0;   ///< up to so many seconds more
    double loss = 0;     ///< share of messages; reliable ones are sent again and come late
    double doubling = 0; ///< share of states that arrive twice
};

/// A room server with its clients in one process, stepped by hand: for tests and load runs.
class MemoryNetwork : private RoomServer::Link {
public:
    explicit MemoryNetwork(std::uint64_t seed = 1, std::vector<RoomRegion> regions = {});

    /// One client's access to the network.
    class Line : public RoomTransport {
    public:
        explicit Line(MemoryNetwork& network) : network(network), ownAddress(++network.lastAddress) {}
        std::unique_ptr<RoomConnection> Open(const std::string& address) override;
        /// Without a word to either side.
        void Cut();
        bool isDown = false; ///< new connections get no answer

    private:
        MemoryNetwork& network;
        std::uint32_t ownAddress;
        std::vector<int> opened;
    };
    std::shared_ptr<Line> NewLine() { return std::make_shared<Line>(*this); }

    /// Time passes; what has arrived at the server is answered.
    void Step(double seconds);
    double Now() const { return now; }

    NetworkConditions conditions;
    std::map<std::string, double> extraDelays; ///< seconds, by address
    RoomServer server;

private:
    enum class Kind { Open, Message, Close };
    struct Parcel {
        Kind kind;
        Value::Bytes bytes;
    };
    /// Parcels by the time of their arrival; those of the same time in the order sent.
    struct Pipe {
        std::multimap<double, Parcel> parcels;
        double lastReliable = 0;
    };
    struct Wire {
        Pipe toServer;
        Pipe toClient;
        std::uint32_t address = 0;
        double extraDelay = 0;
        bool isCut = false;
    };
    class Connection;

    void Send(std::span<const int> clients, std::span<const std::uint8_t> message, RoomChannel channel) override;
    void Close(int client) override;
    void Put(Wire& wire, Pipe& pipe, Parcel parcel, RoomChannel channel);

    double now = 0;
    RandomStream random;
    std::map<int, std::shared_ptr<Wire>> wires;
    int lastWire = 0;
    std::uint32_t lastAddress = 0;
};

} // namespace engine
