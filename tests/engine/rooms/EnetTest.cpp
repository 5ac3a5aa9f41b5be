#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/Witness.h"
#include "engine/rooms/server/EnetRoomServer.h"

namespace engine {
namespace {

TEST(EnetTest, CarriesARoomOverTheLoopback) {
    EnetRoomServer server("127.0.0.1:0");
    ASSERT_TRUE(server.IsListening());
    const std::string address = fmt::format("127.0.0.1:{}", server.Port());
    EXPECT_FALSE(EnetRoomServer(address).IsListening());

    App apps[2];
    const auto run = [&](const std::function<bool()>& condition) {
        for (int i = 0; i < 2000 && !condition(); ++i) {
            server.Run(1);
            for (App& app : apps) app.Frame();
        }
        return condition();
    };
    const auto in = [&](int place, auto function) {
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
        in(place, [&] { place == 0 ? Rooms::CreateRoom({.name = "hill"}) : Rooms::JoinRoom("hill"); });
        ASSERT_TRUE(run([&] { return in(place, Rooms::InRoom); }));
    }
    in(0, [] {
        Rooms::SetRoomProperties({{"long", std::string(30'000, 'x')}});
        Rooms::Disconnect(); // what was said before still arrives
    });
    EXPECT_TRUE(run([&] { return in(1, Rooms::IsMaster); }));
    in(1, [] { EXPECT_EQ(Rooms::Room().properties["long"].AsText().size(), 30'000U); });
    server.Stop();
    EXPECT_TRUE(run([&] { return !in(1, Rooms::IsConnected); }));
}

} // namespace
} // namespace engine
