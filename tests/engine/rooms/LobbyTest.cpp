/*
 * Tests the way from connecting over the lobby into rooms, with clients and server joined by a
 * simulated network. Time passes when the match runs, so each test gives its orders, runs for a
 * while and then takes what a Witness has heard; taking also empties that list. The middle part
 * deals with clients who ask for the same kind of room at nearly the same moment: one creates it,
 * and the others wait for it to open, up to a limit. The last tests cover refusals, separate
 * versions and the choice of a region.
 */
#include "engine/rooms/Witness.h"

namespace engine {
namespace {

TEST(LobbyTest, TellsOfEachStepInALaterFrame) {
    Match match(2, false);
    Witness& first = Witness::In(match, 0);
    Witness& second = Witness::In(match, 1);
    match.In(0, [&] {
        Rooms::Disconnect(); // harmless
        EXPECT_EQ(Rooms::State(), RoomState::Disconnected);
    });
    match.Connect(0);
    match.Connect(1);
    match.RunFor(0.5);
    EXPECT_EQ(first.Take(), (Heard{"connected", "0 rooms"}));
    match.In(0, [&] {
        // The lobby shows just the properties named in lobbyProperties: the list below has "mp"
        // alone, while "secret" is seen by those inside the room.
        Rooms::CreateRoom(
            {.name = "hill", .maxPlayers = 2, .properties = {{"mp", 3}, {"secret", 4}}, .lobbyProperties = {"mp"}});
        EXPECT_EQ(Rooms::State(), RoomState::Joining);
        // The state changes at once but the news does not, so a caller is never called back from
        // within his own call.
        EXPECT_EQ(first.Take(), Heard());
    });
    // Long enough for the next list to reach the second client, as lists come at most once a
    // second.
    match.RunFor(1.5);
    EXPECT_EQ(first.Take(), (Heard{"created", "joined 1"}));
    EXPECT_EQ(second.Take(), (Heard{"connected", "0 rooms", "1 rooms"}));
    match.In(1, [&] {
        const RoomInfo& room = Rooms::RoomList().at(0);
        EXPECT_EQ(room.ToText(), "Room 'hill' open, visible, 1/2 players, properties {\"mp\":3}");
        Rooms::JoinRoom("hill");
    });
    match.RunFor(0.5);
    EXPECT_EQ(second.Take(), Heard{"joined 2"});
    EXPECT_EQ(first.Take(), Heard{"+Player 2"});
    match.In(1, [&] {
        EXPECT_EQ(Rooms::Room().properties["secret"], Value(4));
        EXPECT_EQ(Rooms::LocalPlayer()->id, 2);
        EXPECT_EQ(Rooms::MasterId(), 1);
        Rooms::LeaveRoom();
    });
    match.RunFor(0.5);
    EXPECT_EQ(second.Take(), (Heard{"left", "1 rooms"}));
    EXPECT_EQ(first.Take(), Heard{"-Player 2 master 1 objects 0"});
    match.In(0, Rooms::Disconnect);
    match.RunFor(1.5);
    EXPECT_EQ(first.Take(), (Heard{"left", "disconnected"}));
    EXPECT_EQ(second.Take(), Heard{"0 rooms"}); // gone at once when empty
}

TEST(LobbyTest, ListsRoomsByCreationAndUpdatesAtMostOnceASecond) {
    Match match(4, false);
    Witness& witness = Witness::In(match, 3);
    for (int i = 0; i < 4; ++i) match.Connect(i);
    match.RunFor(1.2);
    for (int i = 0; i < 3; ++i) {
        // The names run c, b, a, so a list sorted by name would differ from one in order of
        // creation.
        match.In(i, [&] { Rooms::CreateRoom({.name = std::string(1, static_cast<char>('c' - i))}); });
        match.RunFor(0.1);
    }
    match.RunFor(1.5);
    const Heard heard = witness.Take();
    EXPECT_EQ(heard.back(), "3 rooms");
    // A list for each change would make five entries: connected, 0, 1, 2 and 3 rooms. Four at most
    // means that changes were gathered.
    EXPECT_LE(heard.size(), 4U);
    // Hides room b, the middle one. When shown again it must return to the middle, since the order
    // is that of creation and not of appearance.
    match.In(1, [] { Rooms::SetVisible(false); });
    match.RunFor(1.2);
    match.In(1, [] { Rooms::SetVisible(true); });
    match.RunFor(1.2);
    EXPECT_EQ(witness.Take(), (Heard{"2 rooms", "3 rooms"}));
    match.In(3, [] {
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(Rooms::RoomList()[static_cast<std::size_t>(i)].name, std::string(1, static_cast<char>('c' - i)));
    });
}

TEST(LobbyTest, RefusesWithAReason) {
    Match match(3, false);
    Witness& witness = Witness::In(match, 2);
    for (int i = 0; i < 3; ++i) match.Connect(i);
    match.RunFor(0.5);
    match.In(0, [] { Rooms::CreateRoom({.name = "full", .maxPlayers = 1}); });
    match.In(1, [] { Rooms::CreateRoom({.name = "closed", .isOpen = false}); });
    match.RunFor(0.5);
    // Empties the list, so that the answers below belong to the attempts below.
    witness.Take();
    const std::pair<const char*, const char*> cases[] = {
        {"full", "not joined: Full"}, {"closed", "not joined: Closed"}, {"none", "not joined: NotFound"}};
    for (const auto& [room, answer] : cases) {
        // The capture gives the structured binding a name of its own, because not all compilers
        // let a lambda capture one directly.
        match.In(2, [&, room = room] { Rooms::JoinRoom(room); });
        match.RunFor(0.3);
        EXPECT_THAT(witness.Take(), ::testing::Contains(answer));
    }
    match.In(2, [] { Rooms::CreateRoom({.name = "full"}); });
    match.RunFor(0.3);
    EXPECT_THAT(witness.Take(), ::testing::Contains("not created: NameTaken"));
    match.In(2, [] { Rooms::CreateRoom({.name = "Room 4"}); }); // as the server calls its own
    match.RunFor(0.3);
    EXPECT_THAT(witness.Take(), ::testing::Contains("not created: NameTaken"));
    // The room that refused him as closed lets him in once its master has opened it.
    match.In(1, [] { Rooms::SetOpen(true); });
    match.RunFor(0.3);
    match.In(2, [] { Rooms::JoinRoom("closed"); });
    match.RunFor(0.3);
    match.In(2, [] {
        EXPECT_TRUE(Rooms::InRoom());
        Rooms::SetOpen(false); // not the master
    });
    // The refusal is found in his own log, so the client checks this itself.
    EXPECT_TRUE(match[2].log.Has("Only the master opens and closes the room"));
}

/// They ask for a new room without having heard of each other's.
class SameWishTest : public ::testing::Test {
protected:
    // Uses the match and the witness, which are declared further down but built before this body
    // runs. Taking the news of connecting leaves the list empty for the tests.
    SameWishTest() {
        for (int i = 0; i < match.Size(); ++i) match.Connect(i);
        match.RunFor(0.5);
        witness.Take();
    }
    // Asks for a nameless room that starts closed. Two such wishes are the same if their lobby
    // properties agree, here the map.
    void Ask(int place, int map = 3) {
        match.In(place, [&] {
            Rooms::CreateRoom({.isOpen = false, .properties = {{"mp", map}}, .lobbyProperties = {"mp"}});
        });
    }
    // Gives an empty text for a client in no room, which is how the tests see that he still waits.
    std::string RoomOf(int place) {
        return match.In(place, [] { return Rooms::InRoom() ? Rooms::Room().name : ""; });
    }

    Match match{4, false};
    Witness& witness = Witness::In(match, 1);
};

TEST_F(SameWishTest, LeadsIntoOneRoomAsSoonAsThatOpens) {
    Ask(0);
    Ask(1);
    // Another map is another wish, so this client gets a room at once, while client 1 stays in the
    // state Joining until the room of client 0 opens.
    Ask(2, 4);
    match.RunFor(2);
    EXPECT_EQ(match.In(1, Rooms::State), RoomState::Joining);
    EXPECT_NE(RoomOf(2), "");
    match.In(0, [] { Rooms::SetOpen(true); });
    match.RunFor(0.2);
    EXPECT_THAT(witness.Take(), ::testing::Contains("joined 2"));
    Ask(3); // the lobby has not told him yet
    match.RunFor(0.2);
    for (const int place : {1, 3}) EXPECT_EQ(RoomOf(place), RoomOf(0));
    EXPECT_NE(RoomOf(2), RoomOf(0));
}

TEST_F(SameWishTest, LeadsIntoAnOwnRoomWhenTheFirstOneEndsOrStaysClosed) {
    Ask(0);
    Ask(1);
    Ask(2);
    match.RunFor(1);
    // The first one ends while two are waiting. Client 1 gets a room of his own, and client 2 must
    // not get a third but goes on waiting.
    match.In(0, Rooms::Disconnect);
    match.RunFor(0.2);
    EXPECT_EQ(witness.Take(), (Heard{"created", "joined 1"}));
    EXPECT_EQ(match.In(2, Rooms::State), RoomState::Joining) << "now he waits for the second one's room";
    // Counted from the end of the first room, client 2 has none after 0.2 + 4.5 = 4.7 s and his
    // own after 5.7 s, so the waiting ends in between.
    match.RunFor(4.5);
    EXPECT_EQ(RoomOf(2), "");
    match.RunFor(1);
    EXPECT_NE(RoomOf(2), "");
    EXPECT_NE(RoomOf(2), RoomOf(1));

    for (const int place : {1, 2}) match.In(place, Rooms::LeaveRoom);
    match.RunFor(0.2);
    // Client 1 never opened his last room, so this time client 2 gets his own within 0.2 s.
    for (const int place : {1, 2}) Ask(place);
    match.RunFor(0.2);
    EXPECT_NE(RoomOf(2), "") << "nobody waits a second time for one who does not open";

    // Opening now, even late, restores the trust: at the next common wish client 2 waits for
    // client 1 again.
    match.In(1, [] { Rooms::SetOpen(true); });
    match.RunFor(0.2);
    for (const int place : {1, 2}) match.In(place, Rooms::LeaveRoom);
    match.RunFor(0.2);
    for (const int place : {1, 2}) Ask(place);
    match.RunFor(0.2);
    EXPECT_EQ(RoomOf(2), "") << "but again for one who was only slow";
}

TEST_F(SameWishTest, LeadsIntoTheFirstRoomAlsoWhenThatOpensLateAndTheNextOneLater) {
    for (int place = 0; place < 3; ++place) Ask(place);
    // By now client 1 has waited in vain and has a room of his own, while client 2 still waits.
    // When the first room opens after all, it takes in client 2.
    match.RunFor(6);
    match.In(0, [] { Rooms::SetOpen(true); });
    match.RunFor(0.2);
    EXPECT_EQ(RoomOf(2), RoomOf(0));
    EXPECT_NE(RoomOf(1), RoomOf(0));
}

TEST_F(SameWishTest, LeadsFriendsBehindOneRouterIntoOneRoomWhateverBecameOfTheFirstOnes) {
    match.InAll([&](int place) {
        Rooms::Disconnect();
        // All clients now come over the line of client 0, so the line no longer tells one from
        // another.
        Rooms::SetTransport(match.lines[0]);
        match.Connect(place);
    });
    match.RunFor(0.5);
    for (const double seconds : {1.0, 1.0, 5.2}) { // the first one goes home, and once more, or is slow
        match.InAll([&](int place) { Ask(place); });
        match.RunFor(seconds);
        match.In(0, Rooms::LeaveRoom);
        match.RunFor(0.2);
        // The first one has left in each round, so the room that counts is that of client 1. Its
        // opening must bring in both others, whether they began to wait for him or for the first
        // one.
        match.In(1, [] { Rooms::SetOpen(true); });
        match.RunFor(0.2);
        EXPECT_NE(RoomOf(1), "");
        for (const int place : {2, 3}) EXPECT_EQ(RoomOf(place), RoomOf(1)) << seconds;
        match.InAll([](int) { Rooms::LeaveRoom(); });
        match.RunFor(0.2);
    }
}

TEST_F(SameWishTest, NobodyIsHeldUpForEverByRoomsThatEndOrCloseAgain) {
    // Opens and closes within one frame, too briefly for one who waits to count on it.
    const auto openForAMoment = [] {
        Rooms::SetOpen(true);
        Rooms::SetOpen(false);
    };
    // The way is chosen by the client that asks first: client 0 leaves his room, client 1 opens
    // his for a moment.
    const std::function<void()> ways[] = {Rooms::LeaveRoom, openForAMoment};
    for (int place = 0; place < 2; ++place) {
        int waits = 0;
        for (int battle = 0; battle < 10; ++battle) {
            Ask(place);
            match.RunFor(0.1);
            // Asked 0.1 s later, so that client 2 is the one who would have to wait.
            Ask(2);
            match.RunFor(0.2);
            // Adds one if client 2 still has no room after 0.2 s. In ten rounds this may happen
            // twice.
            waits += RoomOf(2).empty();
            // Together with the 0.2 s before, the first way strikes after 4.2 s, while he may
            // still be waiting, and the second after 6.2 s, when he has given up.
            match.RunFor(place == 0 ? 4 : 6); // just before the waiting ends, or after
            match.In(place, ways[place]);
            match.RunFor(0.2);
            for (const int one : {place, 2}) match.In(one, Rooms::LeaveRoom);
            match.RunFor(0.2);
        }
        EXPECT_EQ(waits, 2) << "at the first time, and after a pardon";
    }
}

TEST(LobbyTest, OneWhoIsSentAwayWithAllOthersDoesNotHearThemLeave) {
    Match match(3);
    Witness& witness = Witness::In(match, 2);
    // All players lose their places at the same time; this one must hear of his own loss and not
    // of the others' first.
    match.network.server.Stop();
    match.RunFor(0.3);
    EXPECT_EQ(witness.Take(), (Heard{"broken: ServerStopped", "disconnected"}));
}

TEST(LobbyTest, KeepsHighPlayerIdsForBots) {
    ServerRoom room;
    room.lastPlayerId = 898;
    // After 898 the id 899 can still be given. After 899 the next would be 900, so the room calls
    // itself full although nobody is in it.
    EXPECT_EQ(room.Refusal(1), RoomError::None);
    room.lastPlayerId = 899;
    EXPECT_EQ(room.Refusal(1), RoomError::Full);
}

TEST(LobbyTest, SeparatesVersionsAndApplications) {
    Match match(4, false);
    const std::pair<const char*, const char*> kinds[] = {{"1", "a"}, {"1", "a"}, {"2", "a"}, {"1", "b"}};
    // Client 1 alone shares both version and application with client 0, so he alone sees the room.
    // Client 0 has an empty list because he is inside it.
    match.InAll([&](int i) { Rooms::Connect(kinds[i].first, kinds[i].second, "P"); });
    match.RunFor(0.5);
    match.In(0, [] { Rooms::CreateRoom({.name = "hill"}); });
    match.RunFor(1.5);
    match.InAll([](int i) { EXPECT_EQ(Rooms::RoomList().size(), i == 1 ? 1U : 0U) << i; });
}

TEST(LobbyTest, TellsWhyAConnectionFails) {
    Match match(3, false);
    Witness& down = Witness::In(match, 0);
    Witness& full = Witness::In(match, 1);
    match.lines[0]->isDown = true;
    match.network.server.maxClients = 0;
    match.Connect(0);
    match.Connect(1);
    // A full server answers at once, but on a dead line nothing comes back, so that failure is
    // told after a time limit, here within 6 s.
    match.RunFor(0.3);
    EXPECT_EQ(full.Take(), Heard{"failed: ServerFull"});
    match.RunFor(6);
    EXPECT_EQ(down.Take(), Heard{"failed: ServiceUnreachable"});
    // With no transport at all there is nothing to wait for, and the same failure is told in the
    // next frame.
    match.In(0, [] { Rooms::SetTransport(nullptr); });
    match.Connect(0);
    match.Frame();
    EXPECT_EQ(down.Take(), Heard{"failed: ServiceUnreachable"});

    match.network.server.maxClients = 10;
    match.lines[0]->isDown = false;
    match.In(0, [&] { Rooms::SetTransport(match.lines[0]); });
    match.Connect(0);
    match.RunFor(0.3);
    match.network.server.Stop();
    match.RunFor(0.3);
    EXPECT_EQ(down.Take(), (Heard{"connected", "0 rooms", "broken: ServerStopped", "disconnected"}));
}

TEST(LobbyTest, ChoosesTheRegionWithTheLowestPing) {
    // Each pair is a region and the address of its server. The delays below go by address, while
    // Rooms speaks of regions.
    MemoryNetwork network(1, {{"eu", "far"}, {"asia", "near"}, {"none", "nowhere"}});
    network.extraDelays = {{"far", 0.2}, {"near", 0.02}};
    App app;
    App::Scope scope(app);
    Rooms::SetTransport(network.NewLine());
    const auto run = [&](const std::function<bool()>& condition) {
        // At most 600 steps of 0.02 s, which is 12 s. A server with a delay of 60 s therefore
        // cannot answer within one run.
        for (int i = 0; i < 600 && !condition(); ++i) {
            network.Step(0.02);
            app.Frame(0.02);
        }
        return condition();
    };
    EXPECT_TRUE(Rooms::Regions().empty());
    network.extraDelays["nowhere"] = 60;
    Rooms::ConnectBest("-1");
    ASSERT_TRUE(run(Rooms::IsConnected));
    EXPECT_EQ(Rooms::Region(), "asia");
    Rooms::Disconnect();

    ASSERT_EQ(Rooms::Regions().size(), 3U);
    const RegionPing far = Rooms::PingRegion("eu");
    const RegionPing nowhere = Rooms::PingRegion("none");
    ASSERT_TRUE(run([&] { return far.IsDone() && nowhere.IsDone(); }));
    // A delay of 0.2 s each way makes 400 ms for the round trip; the tolerance leaves room for the
    // steps of 20 ms.
    EXPECT_NEAR(far.Result().value(), 400, 50);
    EXPECT_EQ(nowhere.Result(), std::nullopt);

    // The preferred region wins here although its ping is the higher one.
    Rooms::Settings().preferredRegion = "eu";
    Rooms::Connect("1", "a", "P");
    ASSERT_TRUE(run(Rooms::IsConnected));
    EXPECT_EQ(Rooms::Region(), "eu");
    // The ping takes a while to be measured. The result of this run is not looked at, as the next
    // line judges the value.
    run([&] { return Rooms::Ping() > 300; });
    EXPECT_NEAR(Rooms::Ping(), 400, 50);
}

} // namespace
} // namespace engine
