// One peer wants the whole server for himself.
#include "engine/rooms/EnetHost.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/RawPeer.h"
#include "engine/rooms/server/EnetRoomServer.h"

namespace engine {
namespace {

class RoomLimitsTest : public ::testing::Test {
protected:
    RawPeer Connect() {
        RawPeer peer(line->Open(""));
        peer.Greet("Greedy");
        return peer;
    }
    bool IsLogged(const char* text) const { return match.network.server.log.Has(text); }

    Match match{2};
    // Members are made in this order, and Connect opens greedy's connection on this line, so it
    // must stand before him. A test that puts a new line here moves later calls of Connect to it,
    // while greedy stays on the old one.
    std::shared_ptr<MemoryNetwork::Line> line = match.network.NewLine();
    RawPeer greedy = Connect();
};

TEST_F(RoomLimitsTest, AReceiverWhoIsNamedOftenHearsOnce) {
    greedy.Join("match");
    // The match has players 1 and 2, so he is 3 and names himself 255 times, as often as the count
    // byte allows.
    greedy.Raise(std::vector(255, 3), Caching::None);
    match.Settle();
    EXPECT_EQ(greedy.Read(ServerMessage::Event), 1);
}

TEST_F(RoomLimitsTest, LinesInTheLogAreShortAndPaidFor) {
    greedy.Join(std::string(5000, 'x'));
    match.Settle();
    EXPECT_FALSE(IsLogged("Flooding"));
    for (int i = 0; i < 2000; ++i) greedy.Join("nowhere");
    match.Settle();
    EXPECT_TRUE(IsLogged("'Greedy' is sent away: Flooding"));
    EXPECT_TRUE(IsLogged("'Greedy' can't join room 'xxx"));
    // The start of the name was logged, but not even 1000 of its 5000 letters in a row, so the
    // line was cut.
    EXPECT_FALSE(IsLogged(std::string(1000, 'x').c_str()));
}

TEST_F(RoomLimitsTest, UnknownMessagesFillNoLogAndComingBackIsNotFree) {
    match.network.server.connectionsPerAddress = 1;
    line = match.network.NewLine();
    const std::size_t before = match.network.server.log.lines.size();
    int greetings = 0;
    for (int visit = 0; visit < 40; ++visit) {
        // The peer dies at the end of each visit, which frees the one place of this address. All
        // visits share a line, so what they owe adds up: 40 times 150 unknown messages are 6000.
        RawPeer peer = Connect();
        peer.Create(std::to_string(visit));
        for (int kind = 100; kind < 250; ++kind) peer.Say(static_cast<ClientMessage>(kind), [](ByteWriter&) {});
        match.Frame();
        match.Frame();
        greetings += peer.Read(ServerMessage::Welcome);
    }
    EXPECT_LE(match.network.server.log.lines.size() - before, room_limits::LINES_AT_ONCE + 1);
    EXPECT_GT(greetings, 0);
    EXPECT_LT(greetings, 10) << "who has spent all is not answered again";
    // The debt divided by the income is the time it takes to pay everything back.
    match.RunFor(room_limits::DEBT / room_limits::INCOME + 1);
    RawPeer friendOfHis = Connect();
    match.Settle();
    EXPECT_EQ(friendOfHis.Read(ServerMessage::Welcome), 1);
}

TEST_F(RoomLimitsTest, TablesArePaidForByTheEntry) {
    match.network.server.connectionsPerAddress = 1;
    line = match.network.NewLine();
    RawPeer peer = Connect();
    peer.Create("tables");
    ByteWriter table;
    WireTable entries;
    for (int i = 0; i < 1000; ++i) entries.insert_or_assign(std::to_string(i), Value::Bytes{1});
    WriteWireTable(table, entries);
    const double sent = room_limits::RESERVE / 2;
    // Each message counts double here, so only about a quarter of the reserve is really sent. With
    // a reserve of 1000 and a table of 100 bytes the steps are 0, 200 and 400: three messages, 300
    // bytes. What makes this flooding is the 1000 entries in each.
    for (double bytes = 0; bytes < sent; bytes += static_cast<double>(2 * table.bytes.size())) {
        peer.Say(ClientMessage::SetRoomProperties, [&](ByteWriter& out) { out.Raw(table.bytes); });
    }
    match.Settle();
    EXPECT_TRUE(IsLogged("'Greedy' is sent away: Flooding"));
}

TEST_F(RoomLimitsTest, TinyEventsAreKeptOnlyUpToACountAndSearchingThemIsPaidFor) {
    greedy.Create("hoard");
    // With an empty list of receivers nobody hears these at once. They are only kept, and the
    // joiner counts them by their replay.
    for (std::size_t i = 0; i < room_limits::KEPT_MESSAGES + 50; ++i) greedy.Raise({}, Caching::ForRoom);
    match.Settle();
    RawPeer joiner = Connect();
    joiner.Join("hoard");
    match.Settle();
    EXPECT_EQ(joiner.Read(ServerMessage::Event), room_limits::KEPT_MESSAGES);

    // This content has two bytes where the kept events have one, so no search finds a match and
    // the hoard stays as large for the next.
    for (int i = 0; i < 2000; ++i) greedy.Raise({}, Caching::Remove, 2);
    match.Settle();
    EXPECT_TRUE(IsLogged("'Greedy' is sent away: Flooding"));
    match.InAll([](int) { EXPECT_TRUE(Rooms::InRoom()); });
}

TEST_F(RoomLimitsTest, GuestsOfOneAddressLeavePlaceForWhatOthersSay) {
    RawPeer second = Connect();
    for (RawPeer* guest : {&greedy, &second}) {
        guest->Join("match");
        // Together the two raise as many as a room keeps, but they share one address. Were 1000
        // kept and SHARE_OF_GUESTS 4, the joiner would hear 250 of theirs and the one from the
        // match's own player, 251.
        for (std::size_t i = 0; i < room_limits::KEPT_MESSAGES / 2; ++i) guest->Raise({}, Caching::ForRoom);
        match.Settle();
    }
    match.In(1, [] { Rooms::Raise(1, {}, {.caching = Caching::ForSender}); });
    match.Settle();
    RawPeer joiner = Connect();
    joiner.Join("match");
    match.Settle();
    EXPECT_EQ(joiner.Read(ServerMessage::Event), room_limits::KEPT_MESSAGES / room_limits::SHARE_OF_GUESTS + 1);
}

TEST_F(RoomLimitsTest, AGuestLeavesPlaceForThePropertiesThatTheMasterSets) {
    match.In(1, [] {
        // Place 1 is not the master and tries 50 entries more than a table may hold. If his filled
        // it to the last place, "bots" could not get in.
        for (int i = 0; i < static_cast<int>(MAX_WIRE_ENTRIES) + 50; ++i)
            Rooms::SetRoomProperties({{std::to_string(i), i}});
    });
    match.Settle();
    match.In(0, [] { Rooms::SetRoomProperties({{"bots", 7}}); });
    match.Settle();
    match.In(1, [] { EXPECT_EQ(Rooms::Room().properties["bots"], Value(7)); });
}

TEST_F(RoomLimitsTest, HoardsShareOneBudgetThatLeavesAnOrdinaryRoomItsPart) {
    std::vector<RawPeer> hoarders;
    const auto replayedOf = [&](const std::string& room, int events) {
        // Each hoarder and joiner has a line of his own, so the limit reached is not that of one
        // address. The vector keeps the hoarders connected; the reference is good only until the
        // next call, whose emplace_back may move them.
        RawPeer& hoarder = hoarders.emplace_back(match.network.NewLine()->Open(""));
        hoarder.Greet("Hoarder");
        hoarder.Say(ClientMessage::Pause, [](ByteWriter& out) { out.Double(600); });
        hoarder.Create(room);
        for (int i = 0; i < events; ++i) hoarder.Raise({}, Caching::ForRoom, 30'000);
        line = match.network.NewLine();
        RawPeer joiner = Connect();
        joiner.Join(room);
        match.Settle();
        return joiner.Read(ServerMessage::Event);
    };
    // 68 events of 30'000 bytes are about 2 MB, so 36 rooms ask for some 73 MB. The late room then
    // keeps one event of its 68.
    for (int room = 0; room < 36; ++room) replayedOf(std::to_string(room), 68);
    EXPECT_EQ(replayedOf("late hoard", 68), 1);
}

TEST_F(RoomLimitsTest, TheListLeavesOutALargePropertyAndOnlyAFewEmptyRoomsStay) {
    for (int room = 0; room < 100; ++room) {
        greedy.Create(std::to_string(room), room < 99 ? 1 : 30'000);
        greedy.Leave();
    }
    match.In(1, Rooms::LeaveRoom);
    match.RunFor(1.5);
    // The 1 is "match", where place 0 still plays. That "99" is found below shows that the newest
    // empty room is among those that stay.
    EXPECT_EQ(match.network.server.RoomCount(), 1 + room_limits::EMPTY_ROOMS_PER_ADDRESS);
    match.In(1, [] {
        const auto rooms = Rooms::RoomList();
        const auto last = std::ranges::find(rooms, "99", &RoomInfo::name);
        ASSERT_NE(last, rooms.end());
        EXPECT_EQ(last->properties, Value(Value::Table()));
    });
}

TEST_F(RoomLimitsTest, WhatGoesOutToManyIsPaidForEachOfThemAlsoAfterComingBack) {
    constexpr int AUDIENCE = 40, LENGTH = 30'000;
    std::vector<RawPeer> audience;
    for (int i = 0; i < AUDIENCE; ++i) audience.push_back(Connect());
    for (RawPeer& peer : audience) peer.Join("match");
    match.Settle();
    // Set only now, since the 40 listeners share one address and have to get in first.
    match.network.server.connectionsPerAddress = 1;
    line = match.network.NewLine();
    int heard = 0;
    for (int visit = 0; visit < 10; ++visit) {
        RawPeer speaker = Connect();
        speaker.Join("match");
        for (int event = 0; event < 10; ++event) speaker.RaiseToOthers(LENGTH);
        match.Settle();
        heard += audience[0].Read(ServerMessage::Event);
    }
    // One listener stands for all 40. If nothing were stopped he would hear 100 events, and 100 *
    // 40 * 30'000 is 120 million bytes, which still fits an int.
    EXPECT_LE(heard * AUDIENCE * LENGTH, room_limits::RESERVE * 1.5);
    EXPECT_TRUE(IsLogged("'Greedy' is sent away: Flooding"));
    match.InAll([](int) { EXPECT_TRUE(Rooms::InRoom()); });
}

TEST_F(RoomLimitsTest, TenFriendsBehindOneRouterMaySayMoreThanABattleDoes) {
    std::vector<RawPeer> friends;
    for (int i = 0; i < 8; ++i) friends.push_back(Connect());
    for (RawPeer& peer : friends) peer.Join("match");
    // One minute in steps of 0.02 s. Eight peers send 8 * 50 * 80 = 32'000 bytes of content a
    // second, and with nine others in the room 288'000 go out.
    for (int tick = 0; tick < 50 * 60; ++tick) {
        for (RawPeer& peer : friends) peer.RaiseToOthers(80);
        match.Frame(0.02);
    }
    EXPECT_FALSE(IsLogged("Flooding"));
}

TEST_F(RoomLimitsTest, ALobbyEndsWithItsLastVisitor) {
    for (int visit = 0; visit < 100; ++visit) {
        RawPeer peer(line->Open(""));
        // Each visit brings another version and so a lobby of its own. The temporary string lives
        // until Greet has returned, and by then it is written.
        peer.Greet("Greedy", std::to_string(visit).c_str());
        match.Frame();
    }
    match.Settle();
    EXPECT_EQ(match.network.server.LobbyCount(), 1U);
}

TEST_F(RoomLimitsTest, ComingAndGoingDoesNotUseUpARoom) {
    // Place 0 keeps the room alive meanwhile. If every visit used up a player number for good,
    // place 1 would find none left below.
    for (int visit = 0; visit < LAST_PLAYER_ID; ++visit) {
        greedy.Join("match");
        greedy.Leave();
    }
    match.In(1, Rooms::LeaveRoom);
    match.Settle();
    match.In(1, [] { Rooms::JoinRoom("match"); });
    match.Settle();
    match.In(1, [] { EXPECT_TRUE(Rooms::InRoom()); });
}

TEST_F(RoomLimitsTest, TenFriendsBehindOneRouterStayTogetherForAnEvening) {
    for (int battle = 0; battle < 24; ++battle) {
        for (int one = 0; one < 10; ++one) {
            greedy.Join("match");
            greedy.Leave();
        }
        match.RunFor(5);
    }
    // One peer plays all ten friends: 24 battles with 10 joins each, within two minutes, and every
    // join must have been answered.
    EXPECT_EQ(greedy.Read(ServerMessage::Joined), 240);
}

class SocketLimitsTest : public ::testing::Test {
protected:
    /// False when the server does not take him.
    bool Connect() {
        RoomConnection& connection =
            *peers.emplace_back(EnetTransport().Open(fmt::format("127.0.0.1:{}", server.Port()))).connection;
        for (int turn = 0; turn < 200 && !connection.IsOpen(); ++turn) Turn(peers.back());
        if (!connection.IsOpen()) return false;
        peers.back().Greet("Greedy");
        return true;
    }
    int Turn(RawPeer& peer, ServerMessage counted = ServerMessage::Joined) {
        peer.connection->Flush();
        server.Run(1);
        return peer.Read(counted);
    }
    void AwaitJoined(RawPeer& peer) {
        for (int turn = 0; turn < 2000; ++turn) {
            if (Turn(peer) > 0) return;
        }
        FAIL() << "he did not get in";
    }

    static constexpr int PER_ADDRESS = 4;

    // Port 0 lets the system choose a free one, which Connect learns from Port(). The server is
    // declared before the peers and so outlives them.
    EnetRoomServer server{"127.0.0.1:0", {}, PER_ADDRESS};
    std::deque<RawPeer> peers;
};

TEST_F(SocketLimitsTest, OneAddressGetsOnlySomeConnections) {
    for (int i = 0; i < PER_ADDRESS; ++i) EXPECT_TRUE(Connect());
    EXPECT_FALSE(Connect());
}

TEST_F(SocketLimitsTest, ConnectionsThatAreBegunAndNotFinishedLoseTheirPlaces) {
    const EnetHost stranger = MakeEnetHost("", PER_ADDRESS);
    ENetAddress address{};
    enet_address_set_host(&address, "127.0.0.1");
    address.port = server.Port();
    // These connections only begin: after the flush nobody serves the stranger's host, so no
    // handshake is finished, yet each takes a place.
    for (int i = 0; i < PER_ADDRESS; ++i) enet_host_connect(stranger.get(), &address, ENET_CHANNELS, 0);
    enet_host_flush(stranger.get());
    for (int turn = 0; turn < 20; ++turn) server.Run(1);
    EXPECT_FALSE(Connect());
    bool isIn = false;
    for (int tries = 0; tries < 100 && !isIn; ++tries) isIn = Connect();
    EXPECT_TRUE(isIn);
}

TEST_F(SocketLimitsTest, APeerWhoDoesNotReadIsDroppedAndTheSenderStays) {
    server.server.connectionsPerAddress = 64; // so that he may say more than the other may leave unread
    server.server.log.keepsLines = true;
    ASSERT_TRUE(Connect());
    peers[0].Create("hill");
    AwaitJoined(peers[0]);
    ASSERT_TRUE(Connect());
    peers[1].Join("hill");
    // Having announced a pause, he should be dropped for what he leaves unread and not for his
    // silence.
    peers[1].Say(ClientMessage::Pause, [](ByteWriter& out) { out.Double(600); });
    AwaitJoined(peers[1]);

    for (int event = 0; event < 120; ++event) peers[0].Raise({2}, Caching::None, 60'000);
    // Only peers[0] gets turns, so nobody reads the 120 * 60'000 = 7.2 million bytes meant for
    // player 2.
    for (int turn = 0; turn < 50'000 && server.server.ClientCount() == 2; ++turn) Turn(peers[0]);
    EXPECT_TRUE(server.server.log.Has("he does not read"));
    EXPECT_TRUE(server.server.log.Has("Player 2 'Greedy' leaves"));
    EXPECT_EQ(server.server.ClientCount(), 1U);
}

} // namespace
} // namespace engine
