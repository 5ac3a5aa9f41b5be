/*
 * Runs the room client and server over real ENet sockets on the loopback. Server and clients share
 * one thread and must be driven in turns, with a limit on the rounds, until a condition holds. The
 * first test takes two apps through connecting, a shared room, a long message and the end of the
 * server; the second opens connections directly and drops one early.
 */
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/Witness.h"
#include "engine/rooms/server/EnetRoomServer.h"

namespace engine {
namespace {

TEST(EnetTest, CarriesARoomOverTheLoopback) {
    EnetRoomServer server("127.0.0.1:0");
    ASSERT_TRUE(server.IsListening());
    // Port 0 lets the system choose a free port, which Port then tells. A second server on that
    // same port cannot listen.
    EXPECT_FALSE(EnetRoomServer(fmt::format("127.0.0.1:{}", server.Port())).IsListening());
    const std::string address = fmt::format("localhost:{}", server.Port());

    App apps[2];
    const auto run = [&](const std::function<bool()>& condition) {
        for (int i = 0; i < 2000 && !condition(); ++i) {
            server.Run(1);
            for (App& app : apps) app.Frame();
        }
        return condition();
    };
    const auto in = [&](int place, auto function) {
        // The calls of Rooms are static and act for the app whose scope is open, so each step is
        // wrapped in the scope of its client.
        App::Scope scope(apps[place]);
        return function();
    };
    for (int place = 0; place < 2; ++place) {
        in(place, [&] {
            Rooms::SetTransport(std::make_shared<EnetTransport>());
            Rooms::Settings().address = address;
            Rooms::Connect("1", "a", "P");
        });
        ASSERT_TRUE(run([&] { return in(place, Rooms::IsConnected); }));
        // The first client is in the room before the second one connects, so the name exists when
        // it is joined.
        in(place, [&] { place == 0 ? Rooms::CreateRoom({.name = "hill"}) : Rooms::JoinRoom("hill"); });
        ASSERT_TRUE(run([&] { return in(place, Rooms::InRoom); }));
    }
    in(0, [] {
        // Far larger than a network packet, so ENet has to split the text and join it again.
        Rooms::SetRoomProperties({{"long", std::string(30'000, 'x')}});
        Rooms::Disconnect(); // what was said before still arrives
    });
    EXPECT_TRUE(run([&] { return in(1, Rooms::IsMaster); }));
    in(1, [] { EXPECT_EQ(Rooms::Room().properties["long"].AsText().size(), 30'000U); });
    server.Stop();
    EXPECT_TRUE(run([&] { return !in(1, Rooms::IsConnected); }));
}

TEST(EnetTest, ANameIsLookedUpAlsoForWhoIsGoneBeforeTheAnswer) {
    EnetRoomServer server("127.0.0.1:0");
    const std::string address = fmt::format("localhost:{}", server.Port());
    auto transport = std::make_unique<EnetTransport>();
    std::unique_ptr<RoomConnection> given = transport->Open(address);
    const std::unique_ptr<RoomConnection> second = transport->Open(address);
    EXPECT_FALSE(given->IsClosed());
    // Closing and dropping this connection right after opening it, and then the transport too,
    // must not disturb the second one, which has yet to open.
    given->Close();
    EXPECT_TRUE(given->IsClosed());
    given.reset();
    transport.reset();
    for (int i = 0; i < 2000 && !second->IsOpen(); ++i) {
        // Waiting for the name to be looked up must not count as closed, or callers would give up
        // too early.
        EXPECT_FALSE(second->IsClosed());
        second->Receive();
        server.Run(1);
    }
    EXPECT_TRUE(second->IsOpen());
}

} // namespace
} // namespace engine
