// A peer that keeps to no rule.
#include "engine/rooms/RawPeer.h"

namespace engine {
namespace {

// Puts a hand-driven peer as player 3 into a room with two ordinary clients. Each client holds an
// object of player 1 and one of the forger, so that messages can name one that is his and one that
// is not.
class ForgedMessageTest : public ::testing::Test {
protected:
    ForgedMessageTest() {
        match.RunFor(0.1);
        forger.Greet("Forger\nRoom 'x' has ended");
        forger.Join("match");
        match.Settle();
        match.InAll([&](int place) {
            match[place].Create("vehicle").Add<NetworkView>().SetId(10'001);
            match[place].Create("of the forger").Add<NetworkView>().SetId(30'001);
        });
    }
    // Settles after each message, so the logs and both clients can be looked at right afterwards.
    template <class Write>
    void Say(ClientMessage kind, Write write) {
        forger.Say(kind, write);
        match.Settle();
    }
    bool IsRefused(const char* why) const { return match.network.server.log.Has(why); }

    // The order of these members matters: the line comes from the network of the match, and the
    // peer opens its connection on the line.
    Match match{2};
    std::shared_ptr<MemoryNetwork::Line> line = match.network.NewLine();
    RawPeer forger{line->Open("")};
};

TEST_F(ForgedMessageTest, ChangeNothingOfOthers) {
    ASSERT_EQ(match.In(0, [] { return Rooms::Players().size(); }), 3U);
    EXPECT_TRUE(IsRefused("'Forger?Room 'x' has ended' joins")); // no line of its own

    Say(ClientMessage::SetOpen, [](ByteWriter& out) { out.Bool(false); });
    EXPECT_TRUE(IsRefused("only the master opens"));
    Say(ClientMessage::ClosePlayer, [](ByteWriter& out) { out.Int32(1); });
    EXPECT_TRUE(IsRefused("only the master sends players away"));
    Say(ClientMessage::Destroy, [](ByteWriter& out) {
        out.Double(0);
        out.Int32(10'001);
    });
    EXPECT_TRUE(IsRefused("the object is not the sender's"));
    // One view of player 1, two with ids below 10'000, which belong to the room, and two ids that
    // name no object here.
    for (const int view : {10'001, 100, 5, 0, -1}) {
        Say(ClientMessage::State, [&](ByteWriter& out) {
            out.Double(0);
            out.Int32(view);
        });
    }
    // Five states were refused, but the log holds the reason once, so a stream of them cannot
    // flood it.
    EXPECT_EQ(match.network.server.log.Count("a state of a view that is not the sender's"), 1);
    match.InAll([](int) {
        EXPECT_TRUE(Rooms::Room().isOpen);
        EXPECT_EQ(Rooms::Players().size(), 3U);
        EXPECT_TRUE(NetworkView::Find(10'001));
    });
}

TEST_F(ForgedMessageTest, AreDroppedWhenUnreadable) {
    Witness& witness = Witness::In(match, 0);
    for (int kind = 0; kind < 256; ++kind) {
        // Leaving needs no content, so this kind would really take the forger out and the later
        // messages would no longer test the room.
        if (kind == static_cast<int>(ClientMessage::LeaveRoom)) continue;
        for (const std::size_t length : {0, 1, 13, 300}) {
            // The kind stands first and is kept by resize; 0xFF fills up the rest, so lengths,
            // counts and numbers read from it are extreme ones.
            Say(static_cast<ClientMessage>(kind), [&](ByteWriter& out) { out.bytes.resize(length + 1, 0xFF); });
        }
    }
    Say(ClientMessage::Event, [&](ByteWriter& out) { out.bytes.resize(70'000); });
    // Not even a kind is in this message.
    forger.connection->Send({}, RoomChannel::Reliable);
    // A property that nobody can read spoils no other.
    Say(ClientMessage::SetRoomProperties, [](ByteWriter& out) {
        // The bytes 2 and 7 are read as the byte value 7, while 200 begins nothing that can be
        // read.
        WriteWireTable(out, {{"bad", {200}}, {"good", {2, 7}}});
    });
    // This is also the proof that none of the messages before caused an event on this client.
    EXPECT_EQ(witness.Take(), Heard{"room good=7"});
    EXPECT_EQ(match[0].log.Count("Unreadable room properties of player 3 dropped"), 1);
    match.In(0, [] { EXPECT_TRUE(Rooms::InRoom()); });
    // Coming back, this client gets the properties from the server, which shows that the server
    // has kept the good one.
    match.In(1, Rooms::LeaveRoom);
    match.Settle();
    match.In(1, [] { Rooms::JoinRoom("match"); });
    match.Settle();
    match.In(1, [] { EXPECT_EQ(Rooms::Room().properties["good"], Value(std::uint8_t{7})); });
}

// Notes the time given with each state. It reads nothing from the stream, so states without
// content are fine for it.
class Clock : public Component, public Streamed {
public:
    void OnNetworkSerializeView(StateStream&, const MessageInfo& info) override { times.push_back(info.time); }
    std::vector<double> times;
};

TEST_F(ForgedMessageTest, CantComeFromTheFuture) {
    // The object is the forger's own, so his states for it are accepted and just their times are
    // in question.
    Clock& clock = match.In(0, []() -> Clock& { return NetworkView::Find(30'001)->Object().Add<Clock>(); });
    for (const double time : {1e300, -1e300, std::nan("")}) {
        Say(ClientMessage::State, [&](ByteWriter& out) {
            out.Double(time);
            out.Int32(30'001);
        });
    }
    ASSERT_EQ(clock.times.size(), 3U);
    // All three states arrive, but with times brought close to the present. Not-a-number has to be
    // replaced too, since it is near to nothing and would fail here.
    for (const double time : clock.times) EXPECT_NEAR(time, match.network.Now(), 1.5);
}

} // namespace
} // namespace engine
