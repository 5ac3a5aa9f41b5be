// One tick of a full room: each of 20 players sends a state of 60 bytes to the 19 others over the loopback address.
#include <benchmark/benchmark.h>
#include <enet/enet.h>

#include "engine/core/App.h"
#include "engine/rooms/EnetHost.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/server/EnetRoomServer.h"

using namespace engine;

namespace {

constexpr int PLAYERS = 20;
constexpr std::int64_t DELIVERIES = PLAYERS * (PLAYERS - 1);

/// What a vehicle streams: 53 bytes of numbers, 60 with the types that go with them.
class Motion : public Component, public Streamed {
public:
    // Reading must follow the order and the types of writing. The sizes are 12 + 16 + 12 + 1 + 4 +
    // 4 + 4 = 53 bytes, and seven values with a byte of type each make 60.
    void OnNetworkSerializeView(StateStream& stream, const MessageInfo&) override {
        if (stream.IsWriting()) {
            stream.Write(position);
            stream.Write(rotation);
            stream.Write(velocity);
            stream.Write(true);
            stream.Write(turret);
            stream.Write(armor);
            stream.Write(kills);
            return;
        }
        position = stream.Read<glm::vec3>();
        rotation = stream.Read<glm::quat>();
        velocity = stream.Read<glm::vec3>();
        stream.Read<bool>();
        turret = stream.Read<float>();
        armor = stream.Read<int>();
        kills = stream.Read<int>();
        // Counts a state only if the whole of it could be read, so a cut one shows up as lost.
        received += stream.Ok() ? 1 : 0;
    }
    glm::vec3 position{1, 2, 3}, velocity{4, 5, 6};
    glm::quat rotation{1, 0, 0, 0};
    float turret = 7;
    int armor = 8, kills = 9;
    std::int64_t received = 0;
};

void Ours(benchmark::State& state) {
    EnetRoomServer server("127.0.0.1:0");
    std::vector<std::unique_ptr<App>> apps;
    std::vector<Motion*> motions;
    // Each client runs one frame of 0.1 seconds, then the server handles what has arrived without
    // waiting for more.
    const auto tick = [&] {
        for (auto& app : apps) app->Frame(0.1);
        server.Run(0);
    };
    // Ticks all the games and not just the waiting one, because the server and the players who are
    // already in the room must keep answering. The condition is asked within the app's scope,
    // since the functions of Rooms take no app. It loops for ever if the condition is never met.
    const auto await = [&](App& app, bool (*condition)()) {
        for (bool isDone = false; !isDone;) {
            tick();
            App::Scope scope(app);
            isDone = condition();
        }
    };
    for (int player = 1; player <= PLAYERS; ++player) {
        // Held by pointer, so that the reference and the scope stay valid when the vector grows.
        App& app = *apps.emplace_back(std::make_unique<App>());
        App::Scope scope(app);
        Rooms::SetTransport(std::make_shared<EnetTransport>());
        Rooms::Settings().address = fmt::format("127.0.0.1:{}", server.Port());
        Rooms::Connect("1", "bench", "P");
        await(app, Rooms::IsConnected);
        // The first player makes the room, and the wait below ensures that it exists before the
        // second one asks for it.
        player == 1 ? Rooms::CreateRoom({.name = "full"}) : Rooms::JoinRoom("full");
        await(app, Rooms::InRoom);
    }
    for (auto& app : apps) {
        App::Scope scope(*app);
        for (int player = 1; player <= PLAYERS; ++player) {
            SceneObject& object = app->Create("vehicle");
            // The number depends on the player and not on the app, so a vehicle has the same id in
            // all 20 games and a state finds its counterpart.
            object.Add<NetworkView>().SetId(player * VIEWS_OF_ONE + 1);
            motions.push_back(&object.Add<Motion>());
        }
    }
    const auto received = [&] {
        std::int64_t sum = 0;
        for (const Motion* motion : motions) sum += motion->received;
        return sum;
    };
    // Lets the streams get going before the count is taken from which the loop's share is
    // reckoned.
    for (int i = 0; i < 20; ++i) tick();
    const std::int64_t before = received();
    for (auto _ : state) tick();
    const double share =
        static_cast<double>(received() - before) / static_cast<double>(state.iterations() * DELIVERIES);
    // States still under way at the end count as missing. In a short run they weigh too much, so
    // the share is judged only above 100 rounds, each of which should bring 380 deliveries.
    if (state.iterations() > 100 && share < 0.98) state.SkipWithError("states were lost");
}
BENCHMARK(Ours)->Name("rooms/ours");

void Yardstick(benchmark::State& state) {
    const EnetHost server = MakeEnetHost("127.0.0.1:0", PLAYERS);
    std::vector<EnetHost> hosts;
    std::vector<ENetPeer*> peers;
    std::vector<ENetPeer*> clients;
    std::int64_t received = 0;
    const std::vector<std::uint8_t> message(60);
    ENetEvent event;
    const auto serve = [&] {
        while (enet_host_service(server.get(), &event, 0) > 0) {
            if (event.type == ENET_EVENT_TYPE_CONNECT) clients.push_back(event.peer);
            if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
            // Flags of 0 make the packet unreliable, so a lost one is not sent again.
            ENetPacket* packet = enet_packet_create(event.packet->data, event.packet->dataLength, 0);
            for (ENetPeer* client : clients) {
                // One packet goes to the 19 others: ENet counts its users and frees it after the
                // last of them.
                if (client != event.peer) enet_peer_send(client, 1, packet);
            }
            enet_packet_destroy(event.packet);
        }
        // Sends what is queued now; otherwise it would wait until the host is served again.
        enet_host_flush(server.get());
    };
    const auto receive = [&](ENetHost* host) {
        while (enet_host_service(host, &event, 0) > 0) {
            if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
            ++received;
            enet_packet_destroy(event.packet);
        }
    };
    for (int i = 0; i < PLAYERS; ++i) {
        hosts.push_back(MakeEnetHost("", 1));
        peers.push_back(enet_host_connect(hosts.back().get(), &server->address, ENET_CHANNELS, 0));
        // Both ends live in this thread, so they have to be served in turn for the handshake to
        // get on.
        while (peers.back()->state != ENET_PEER_STATE_CONNECTED) {
            receive(hosts.back().get());
            serve();
        }
    }
    for (auto _ : state) {
        for (std::size_t i = 0; i < hosts.size(); ++i) {
            // Takes in what the server sent out at the end of the round before; the states of the
            // last round are therefore not counted.
            receive(hosts[i].get());
            enet_peer_send(peers[i], 1, enet_packet_create(message.data(), message.size(), 0));
            enet_host_flush(hosts[i].get());
        }
        serve();
    }
    const double share = static_cast<double>(received) / static_cast<double>(state.iterations() * DELIVERIES);
    if (state.iterations() > 100 && share < 0.98) state.SkipWithError("states were lost");
}
BENCHMARK(Yardstick)->Name("rooms/yardstick");

} // namespace
