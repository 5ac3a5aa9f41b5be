/*
 * Plays whole matches in one process and checks what each player sees of rooms, properties, raised
 * events and leaving. Calls to Rooms act for the place whose code is running, so they are made
 * inside match.In or match.InAll. Nothing travels until Frame, Settle or RunFor lets time pass. A
 * Witness or Listener collects the news of its place, and Take hands it over and starts afresh, so
 * each check covers only what came since the last one. Places count from 0 and players from 1:
 * place 0 is Player 1 and the first master.
 */
#include "engine/rooms/Witness.h"

namespace engine {
namespace {

void SetRoom(const char* key, int value) { Rooms::SetRoomProperties({{key, value}}); }
int Room(const char* key) { return Rooms::Room().properties[key].AsInt(-1); }

TEST(RoomPropertiesTest, ApplyAtOnceAndEndOnTheServersValue) {
    Match match(3);
    Witness& own = Witness::In(match, 0);
    Witness& other = Witness::In(match, 1);
    match.network.conditions = {.delay = 0.1};
    match.In(0, [&] {
        SetRoom("kills", 0);
        // Each step reads the value that the step before has just set, so 2 comes out only if
        // changes show before the server has answered.
        for (int kill = 0; kill < 2; ++kill) SetRoom("kills", Room("kills") + 1);
        EXPECT_EQ(own.Take(), (Heard{"room kills=0", "room kills=1", "room kills=2"}));
    });
    match.Settle();
    EXPECT_EQ(other.Take(), (Heard{"room kills=0", "room kills=1", "room kills=2"}));
    EXPECT_EQ(own.Take(), Heard()); // the server's confirmation is no news

    // Everyone sets the same key at the same time, some twice.
    match.InAll([](int place) { SetRoom("gold", place); });
    match.Frame();
    match.InAll([](int place) {
        // One frame is too short for a value to come back over a delay of 0.1 s, so everyone still
        // sees his own.
        EXPECT_EQ(Room("gold"), place);
        if (place < 2) SetRoom("gold", 10 + place);
    });
    match.Settle();
    // Which of the values wins is left open; what counts is that all places end on the same one.
    const int last = match.In(0, [] { return Room("gold"); });
    match.InAll([&](int) { EXPECT_EQ(Room("gold"), last); });

    match.In(2, [] { Rooms::SetRoomProperties({{"gold", Value()}}); });
    match.Settle();
    EXPECT_EQ(own.Take().back(), "room gold=none");
    match.In(0, [] { EXPECT_FALSE(Rooms::Room().properties.AsTable().contains("gold")); });
}

TEST(RoomPropertiesTest, OfAPlayerComeWithTheJoin) {
    Match match(3, false);
    Witness& witness = Witness::In(match, 0);
    // Set before anyone is connected, so the values have to be remembered and brought along: place
    // 1 starts with 101.
    match.InAll([](int place) { Rooms::SetPlayerProperties({{"hl", 100 + place}}); });
    for (int i = 0; i < 3; ++i) match.Connect(i);
    match.RunFor(0.3);
    match.In(0, [] { Rooms::CreateRoom({.name = "hill"}); });
    match.RunFor(0.3);
    witness.Take();
    match.In(1, [] {
        Rooms::JoinRoom("hill");
        // The room is not joined yet at this moment. The new value must not get lost, and the
        // others hear of it after the player himself has come.
        Rooms::SetPlayerProperties({{"hl", 7}}); // on its way before the room is
    });
    match.RunFor(0.3);
    EXPECT_EQ(witness.Take(), (Heard{"+Player 2", "Player 2 hl=7"}));
    match.In(0, [] { EXPECT_EQ(Rooms::FindPlayer(2)->properties["hl"], Value(7)); });
    match.In(1, [] {
        EXPECT_EQ(Rooms::FindPlayer(1)->properties["hl"], Value(100));
        EXPECT_EQ(Rooms::LocalPlayer()->properties["hl"], Value(7));
    });
}

TEST(RoomPropertiesTest, ThatAreTooManyAreTakenBack) {
    Match match(2);
    match.In(0, [] {
        SetRoom("size", 1);
        // Two texts of 12'000 letters fit and the third, which makes 36'000, does not. It shows
        // here at once and disappears when the server refuses it; what was set before stays.
        for (const char* key : {"a", "b", "c"}) Rooms::SetRoomProperties({{key, std::string(12'000, 'x')}});
        EXPECT_TRUE(Rooms::Room().properties.AsTable().contains("c"));
    });
    match.Settle();
    match.InAll([](int) {
        EXPECT_TRUE(Rooms::Room().properties.AsTable().contains("b"));
        EXPECT_FALSE(Rooms::Room().properties.AsTable().contains("c"));
        EXPECT_EQ(Room("size"), 1);
    });
}

/// Notes raised events: code, content, sender, whether it was master, whether it is a replay.
class Listener : public Component {
public:
    void OnCreated() override { Rooms::Raised().Add(On<&Listener::Hear>(this)); }
    // An event with code 4 and a table whose id is 1, replayed from the first master, is noted as
    // "4:1 from 1 master again".
    void Hear(std::uint8_t code, const Value& content, const MessageInfo& info) {
        EXPECT_EQ(&info, &Rooms::Current());
        heard.push_back(fmt::format("{}:{} from {}{}{}", code,
                                    content.IsTable() ? content["id"].AsInt() : content.AsInt(), info.sender,
                                    info.wasMaster ? " master" : "", info.isReplay ? " again" : ""));
    }
    Heard Take() { return std::exchange(heard, {}); }
    Heard heard;
};
Listener& ListenTo(Match& match, int place) {
    // Created inside match.In, so that OnCreated adds the handler to the Rooms of this place. The
    // written return type is needed: without it the lambda would return a copy of the listener.
    return match.In(place, [&]() -> Listener& { return match[place].Create("listener").Add<Listener>(); });
}

TEST(RaisedEventTest, ReachTheirReceiversInOneOrder) {
    Match match(3);
    std::vector<Listener*> ears;
    for (int i = 0; i < 3; ++i) ears.push_back(&ListenTo(match, i));
    match.network.conditions = {.delay = 0.05, .jitter = 0.1, .loss = 0.2};
    match.In(0, [] { Rooms::Raise(1, 10); });
    match.In(1, [] {
        Rooms::Raise(1, 11, {.receivers = Receivers::Master});
        // There is no player 7. He is passed over, and player 3 still gets the event.
        Rooms::Raise(1, 12, {.receivers = Receivers::Players, .players = {3, 7}});
        EXPECT_TRUE(Rooms::Current().sender == 0);
    });
    match.Settle();
    EXPECT_EQ(ears[0]->Take(), Heard{"1:11 from 2"});
    EXPECT_EQ(ears[1]->Take(), Heard{"1:10 from 1 master"});
    // The two events come from different senders over an unsteady network, so either may be first.
    EXPECT_THAT(ears[2]->Take(), ::testing::UnorderedElementsAre("1:10 from 1 master", "1:12 from 2"));

    match.InAll([](int place) {
        // With Receivers::All the senders hear their own events too, 3 * 20 = 60 for everyone.
        // They must not hear them early, or their order would differ from that of the others.
        for (int i = 0; i < 20; ++i) Rooms::Raise(2, 100 * place + i, {.receivers = Receivers::All});
    });
    match.RunFor(3);
    const Heard order = ears[0]->Take();
    EXPECT_EQ(order.size(), 60U);
    EXPECT_EQ(ears[1]->Take(), order);
    EXPECT_EQ(ears[2]->Take(), order);
}

TEST(RaisedEventTest, LeaveAtTheSendRate) {
    Match match(2);
    Listener& listener = ListenTo(match, 1);
    match.In(0, [] { Rooms::SetSendRate(1); });
    for (int i = 0; i < 200; ++i) {
        match.In(0, [&] { Rooms::Raise(1, i); });
        match.Frame();
    }
    // One event is raised in each frame, but they leave in batches, a second apart. So part of the
    // 200 is still waiting here, and 1.1 s later the last batch has left as well.
    EXPECT_GT(listener.heard.size(), 90U);
    EXPECT_LT(listener.heard.size(), 160U);
    match.RunFor(1.1);
    EXPECT_EQ(listener.heard.size(), 200U);
}

TEST(RaisedEventTest, AreKeptForLaterPlayers) {
    Match match(4);
    match.In(3, Rooms::Disconnect);
    match.Settle();
    const auto raise = [&](int place, std::uint8_t code, int id, Caching caching) {
        match.In(place, [&] {
            Rooms::Raise(code, Value::Table{{"id", id}, {"data", Value::List{1.5F, "x"}}}, {.caching = caching});
        });
        match.Settle();
    };
    const auto remove = [&](int place, int id) {
        // The content names only the id, while the kept events also have "data": an event matches
        // when the entries given here agree.
        match.In(place, [&] { Rooms::Raise(4, Value::Table{{"id", id}}, {.caching = Caching::Remove}); });
        match.Settle();
    };
    raise(0, 4, 1, Caching::ForRoom);
    raise(1, 4, 2, Caching::ForSender);
    raise(1, 4, 3, Caching::ForRoom);
    raise(2, 4, 4, Caching::ForSender);
    raise(2, 3, 5, Caching::None);
    raise(2, 4, 6, Caching::ForSender);
    raise(2, 4, 7, Caching::ForRoom);
    Listener& present = ListenTo(match, 1);
    remove(2, 1); // neither its sender nor the master
    remove(2, 6);
    remove(0, 7);
    match.In(1, Rooms::Disconnect);
    match.Settle();
    // This listener came after the events were raised, and taking them back is not heard as an
    // event.
    EXPECT_EQ(present.Take(), Heard());

    Listener& late = ListenTo(match, 3);
    match.Connect(3);
    match.RunFor(0.3);
    match.In(3, [] { Rooms::JoinRoom("match"); });
    match.RunFor(0.3);
    // Event 2 left with its sender, 5 was never kept, 6 was removed by its sender and 7 by the
    // master. Event 3 belongs to the room and outlives player 2. The replay keeps the order and
    // tells who was master when the event was raised.
    EXPECT_EQ(late.Take(), (Heard{"4:1 from 1 master again", "4:3 from 2 again", "4:4 from 3 again"}));
}

TEST(RaisedEventTest, ThatCantTravelStayHere) {
    Match match(2);
    Listener& listener = ListenTo(match, 1);
    struct Secret {
        int number;
    };
    match.In(0, [&] {
        Rooms::Raise(1, Value::Box(Ref<SceneObject>(&match[0].Create("object"))));
        Rooms::Raise(2, std::string(70'000, 'x'));
        EXPECT_TRUE(match[0].log.Has("The content of event 1 can't be sent"));
        EXPECT_TRUE(match[0].log.Has("The content of event 2 can't be sent"));
        // A type that the other side does not know.
        WireTypes::Current().Register<Secret>(
            65, [](const Secret&) { return Value::Bytes{1}; },
            [](std::span<const std::uint8_t>) { return std::optional<Secret>(); });
        // These can be written here but not read at place 1, which drops all three and logs it
        // once. Event 4 after them must still arrive.
        for (int i = 0; i < 3; ++i) Rooms::Raise(3, Value::Box(Secret{i}));
        Rooms::Raise(4, 4);
    });
    match.Settle();
    EXPECT_EQ(listener.Take(), Heard{"4:4 from 1 master"});
    EXPECT_EQ(match[1].log.Count("Unreadable event of player 1 dropped"), 1);
    match.In(1, [] {
        Rooms::Disconnect();
        for (int i = 0; i < 3; ++i) Rooms::Raise(1, 1);
    });
    EXPECT_EQ(match[1].log.Count("Not in a room: event 1 is not sent"), 1);
}

TEST(LeavingTest, PassesTheMasterOnBeforeObjectsGo) {
    Match match(3);
    Witness& witness = Witness::In(match, 1);
    Witness& third = Witness::In(match, 2);
    match.In(1, [&] {
        match[1].Create("of the leaver").Add<NetworkView>().SetId(10'001);
        match[1].Create("of the room").Add<NetworkView>().SetId(150);
        match[1].Create("placed in the scene").Add<NetworkView>().SetId(5);
        EXPECT_EQ(Rooms::AllocateRoomViewId(), 0);
    });
    match.In(0, Rooms::Disconnect);
    match.Settle();
    // The leaver's object is still there when the news comes, and Player 2 is already master. The
    // third place never had that object and so counts 0.
    EXPECT_EQ(witness.Take(), (Heard{"-Player 1 master 2 objects 1", "master Player 2"}));
    EXPECT_EQ(third.Take(), (Heard{"-Player 1 master 2 objects 0", "master Player 2"}));
    match.In(1, [&] {
        EXPECT_FALSE(NetworkView::Find(10'001));
        EXPECT_TRUE(Rooms::WasDestroyed(10'001)); // were it still being loaded
        EXPECT_TRUE(NetworkView::Find(150)->IsMine());
        // The highest room number known here is 150, and the hundred after it, 151 to 250, are
        // left out.
        EXPECT_EQ(Rooms::AllocateRoomViewId(), 251); // the old master's unseen ones are skipped
        Rooms::LeaveRoom();
    });
    match.Settle();
    match.In(1, [] {
        // Leaving takes away the room's object, while the one that belongs to the scene stays.
        EXPECT_FALSE(NetworkView::Find(150));
        EXPECT_TRUE(NetworkView::Find(5));
        Rooms::JoinRoom("match");
    });
    match.Settle();
    match.In(1, [] { EXPECT_EQ(Rooms::LocalPlayer()->id, 4); }); // numbers are never used again
}

TEST(LeavingTest, OfASilentOrPausedPlayerTakesItsTime) {
    Match match(3);
    Witness& witness = Witness::In(match, 0);
    Witness& lost = Witness::In(match, 1);
    match.Cut(1);
    match.RunFor(9);
    EXPECT_EQ(witness.Take(), Heard());
    // Nine seconds of silence are forgiven and twelve are not.
    match.RunFor(3);
    EXPECT_EQ(witness.Take(), Heard{"-Player 2 master 1 objects 0"});
    EXPECT_EQ(lost.Take(), (Heard{"broken: TimedOut", "disconnected"}));

    // Lets place 2 sleep while the others play on. It is told of the pause while it still runs,
    // and only then frozen. Its clock stands still in the meantime, so the time is added before it
    // wakes; otherwise it would not notice how long it was away.
    const auto pause = [&](double seconds) {
        match[2].SetPaused(true);
        match.Freeze(2);
        match.RunFor(seconds);
        match[2].clocks.Skip(Clocks::FromSeconds(seconds));
        match[2].SetPaused(false);
        match.Freeze(2, false);
        match.RunFor(0.3);
    };
    match.In(2, [] { Rooms::Settings().backgroundTimeout = 60; });
    // 40 s is far more than the silence that cost Player 2 his place, but within the 60 s allowed
    // here. With 0 allowed, the 12 s below are too many.
    pause(40);
    EXPECT_EQ(witness.Take(), Heard());
    match.In(2, [] {
        EXPECT_TRUE(Rooms::InRoom());
        Rooms::Settings().backgroundTimeout = 0;
    });
    pause(12);
    EXPECT_EQ(witness.Take(), Heard{"-Player 3 master 1 objects 0"});
}

TEST(LeavingTest, IsForcedByTheMasterOnly) {
    Match match(3);
    Witness& witness = Witness::In(match, 2);
    // Place 1 is not the master, so this request has no effect.
    match.In(1, [] { Rooms::ClosePlayerConnection(3); });
    match.Settle();
    EXPECT_EQ(witness.Take(), Heard());
    match.In(0, [] { Rooms::ClosePlayerConnection(3); });
    match.Settle();
    EXPECT_EQ(witness.Take(), (Heard{"broken: ClosedByMaster", "disconnected"}));
}

TEST(OfflineRoomTest, NeedsNoServer) {
    Match match(1, false);
    Witness& witness = Witness::In(match, 0);
    match.In(0, [&] {
        Rooms::SetOfflineMode(true);
        // Switching twice must do no more than switching once, here and when going back below.
        Rooms::SetOfflineMode(true);
        Rooms::CreateRoom({.name = "lesson", .properties = {{"mp", 2}}});
        EXPECT_TRUE(Rooms::InRoom() && Rooms::IsMaster());
        EXPECT_EQ(Rooms::LocalPlayer()->id, 1);
        // The first number of player 1, just as in a room on a server; those of the room begin at
        // 100.
        EXPECT_EQ(Rooms::AllocateViewId(), 10'001);
        EXPECT_EQ(Rooms::AllocateRoomViewId(), 100);
        NetworkView& view = match[0].Create("vehicle").Add<NetworkView>();
        view.SetId(10'001);
        EXPECT_TRUE(view.IsMine());
        SetRoom("mp", 3);
        Rooms::Raise(1, 1);
    });
    match.RunFor(1);
    // The property is heard while it is being set, but "created" and "joined" only in a later
    // frame, so they come after it although the room was there first.
    EXPECT_EQ(witness.Take(), (Heard{"room mp=3", "created", "joined 1"}));
    match.In(0, [&] {
        EXPECT_EQ(Rooms::NetworkTime(), Time::RealNow());
        Rooms::SetOfflineMode(false);
        Rooms::SetOfflineMode(false);
        EXPECT_FALSE(Rooms::InRoom());
    });
    match.RunFor(0.1);
    EXPECT_EQ(witness.Take(), Heard());
    // Ending offline mode closes the room without any news and, unlike leaving a room on a server,
    // leaves the objects alone.
    match.In(0, [] { EXPECT_TRUE(NetworkView::Find(10'001)); });
    EXPECT_FALSE(match[0].log.Has("is not sent"));
}

} // namespace
} // namespace engine
