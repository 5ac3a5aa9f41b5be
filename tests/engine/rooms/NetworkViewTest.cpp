/*
 * Tests objects shared between the clients of a room: who owns them, calls made on them from afar,
 * buffered calls for late joiners, destruction for all, and the streams that carry state and
 * transforms. The same id is given by hand to one object on each client, and that id alone links
 * them. The fixture starts three clients in one room, with client 0 as master and player 1. Orders
 * are given inside the scope of a client, and their effects elsewhere show after the match has
 * run. The last test checks the stream by itself, without a network.
 */
#include "engine/rooms/NetworkView.h"

#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/TransformView.h"
#include "support/Match.h"

namespace engine {
namespace {

struct TankData {
    int team = 0;
};

// Writes down each call and state that reaches it, so the tests can compare what happened on the
// owner with what happened on the copy.
class Vehicle : public Component, public Streamed {
public:
    virtual void Respawn(const glm::vec3& where, std::int16_t health) {
        calls.push_back(fmt::format("respawn {} {} by {}", where.x, health, Rooms::Current().sender));
    }
    void Spawn(const TankData& data) {
        calls.push_back(fmt::format("spawn {} by {}{}", data.team, Rooms::Current().sender,
                                    Rooms::Current().isReplay ? " again" : ""));
    }
    void Secret() { calls.emplace_back("secret"); }

    void OnNetworkSerializeView(StateStream& stream, const MessageInfo& info) override {
        if (stream.IsWriting()) {
            ++written;
            stream.Write(steering);
            // A float where the reader expects a bool: the steering before it is still readable,
            // but the state as a whole is not.
            if (isOdd) return stream.Write(1.5F);
            return stream.Write(true);
        }
        const auto newSteering = stream.Read<std::int16_t>();
        const bool isAvailable = stream.Read<bool>();
        // Values are taken over only after the whole state was read well; otherwise half of a
        // broken state would stay behind in the vehicle.
        if (!stream.Ok()) {
            EXPECT_FALSE(isAvailable);
            ++broken;
            return;
        }
        steering = newSteering;
        times.push_back(info.time);
        // The age of the state on arrival, by the shared network clock.
        delays.push_back(Rooms::NetworkTime() - info.time);
    }

    std::vector<std::string> calls;
    std::int16_t steering = 0;
    bool isOdd = false;
    int written = 0;
    int broken = 0;
    std::vector<double> times;
    std::vector<double> delays;
};

class Robot : public Vehicle {
public:
    void Respawn(const glm::vec3&, std::int16_t) override { calls.emplace_back("robot"); }
};

class NetworkViewTest : public ::testing::Test {
protected:
    NetworkViewTest() {
        // Each client has registries of its own, so this is done once per client. Secret is left
        // out on purpose, to show that a method not registered cannot be called.
        match.InAll([](int) {
            RemoteCalls& calls = RemoteCalls::Current();
            calls.Register<&Vehicle::Respawn>("Respawn");
            calls.Register<&Vehicle::Spawn>("Spawn");
            // A TankData travels under the code 84 as a single byte: team 3 becomes the byte 3 and
            // is read back from it.
            WireTypes::Current().Register<TankData>(
                84, [](const TankData& data) { return Value::Bytes{static_cast<std::uint8_t>(data.team)}; },
                [](std::span<const std::uint8_t> bytes) { return std::optional(TankData{bytes[0]}); });
        });
    }
    template <class T = Vehicle>
    T& Make(int place, int id) {
        return match.In(place, [&]() -> T& {
            SceneObject& object = match[place].Create("vehicle");
            object.Add<NetworkView>().SetId(id);
            return object.Add<T>();
        });
    }
    static NetworkView& ViewOf(Vehicle& vehicle) { return *vehicle.Object().Get<NetworkView>(); }

    Match match{3};
};

using Calls = std::vector<std::string>;

TEST_F(NetworkViewTest, KnowsWhomItBelongsTo) {
    match.InAll([&](int place) {
        const int own = Rooms::AllocateViewId();
        // Each player has a block of 10'000 ids: player 1 begins with 10'001, player 2 with 20'001
        // and player 3 with 30'001.
        EXPECT_EQ(own, (place + 1) * 10'000 + 1);
        NetworkView& mine = ViewOf(Make(place, own));
        EXPECT_TRUE(mine.IsMine());
        EXPECT_EQ(mine.Owner(), Rooms::LocalPlayer());
        NetworkView& ofRoom = ViewOf(Make(place, 100));
        EXPECT_EQ(ofRoom.OwnerId(), 0);
        EXPECT_FALSE(ofRoom.Owner());
        // Ids below 10'000 are the room's. They have no owner, and the master, here client 0,
        // controls them.
        EXPECT_EQ(ofRoom.IsMine(), place == 0);
        EXPECT_FALSE(ofRoom.IsReady());
    });
    match.Frame();
    match.In(0, [&] {
        EXPECT_TRUE(NetworkView::Find(100)->IsReady());
        EXPECT_EQ(Rooms::AllocateRoomViewId(), 101);
        // A newer object takes the id over; the end of the older one changes nothing.
        SceneObject& older = NetworkView::Find(100)->Object();
        // From here on both objects carry id 100, and the entry must point to the newer one before
        // the older one is destroyed.
        NetworkView& newer = ViewOf(Make(0, 100));
        Destroy(older);
        match.Frame();
        EXPECT_EQ(NetworkView::Find(100), &newer);
    });
}

TEST_F(NetworkViewTest, CallsOnlyWhatIsRegistered) {
    Vehicle& own = Make(0, 10'001);
    // A Robot on purpose: the call is registered for the method of Vehicle, but the override must
    // run.
    Vehicle& copy = Make<Robot>(1, 10'001);
    match.In(0, [&] {
        NetworkView& view = ViewOf(own);
        view.Call("Respawn", CallTarget::All, glm::vec3(1, 2, 3), 50);
        // The caller runs the call himself at once. The 50 was given as an int and fits the
        // std::int16_t of the method.
        EXPECT_EQ(own.calls, Calls{"respawn 1 50 by 1"}); // before it is sent
        view.Call("Spawn", CallTarget::Others, TankData{3});
        view.Call("Spawn", CallTarget::To(2), TankData{4});
        view.Call("Secret", CallTarget::Others);
        // Three calls with wrong arguments: a text for a number, a number above the 32'767 of a
        // std::int16_t, and none at all. Together they leave one line in the log of client 1.
        view.Call("Respawn", CallTarget::Others, glm::vec3(1), "much");
        view.Call("Respawn", CallTarget::Others, glm::vec3(1), 70'000);
        view.Call("Respawn", CallTarget::Others);
        view.Call("Spawn", CallTarget::Master, TankData{5}); // that is the caller
        EXPECT_EQ(own.calls.back(), "spawn 5 by 1");
    });
    match.Settle();
    // Neither the calls with wrong arguments nor the one meant for the master may leave a trace on
    // the copy.
    EXPECT_EQ(copy.calls, (Calls{"robot", "spawn 3 by 1", "spawn 4 by 1"}));
    EXPECT_EQ(match[1].log.Count("Call 'Secret' of player 1 on 'vehicle' dropped: nobody takes it"), 1);
    EXPECT_EQ(match[1].log.Count("Call 'Respawn' of player 1 on 'vehicle' dropped: wrong arguments"), 1);
    // Client 2 never made this object, so the calls find nothing there and are dropped.
    EXPECT_EQ(match[2].log.Count("Call 'Respawn' of player 1 dropped: no object 10001"), 1);
}

/// Notes in which order things arrive.
class Scribe : public Component, public RoomCallbacks {
public:
    void OnCreated() override {
        Rooms::AddReceiver(Object());
        Rooms::Raised().Add(On<&Scribe::Hear>(this));
    }
    void OnNetworkJoinedRoom() override { heard += 'j'; }
    void OnNetworkCustomRoomPropertiesChanged(const Value::Table&) override { heard += 'p'; }
    void Hear() { heard += 'e'; }
    void Write() { heard += 'c'; }
    std::string heard;
};

TEST_F(NetworkViewTest, BuffersCallsInOrderWithEvents) {
    std::vector<Scribe*> scribes;
    match.InAll([&](int place) {
        RemoteCalls::Current().Register<&Scribe::Write>("Write");
        SceneObject& object = match[place].Create("controller");
        object.Add<NetworkView>().SetId(1);
        scribes.push_back(&object.Add<Scribe>());
    });
    match.In(2, Rooms::Disconnect);
    match.Settle();
    // The jitter is larger than the delay and much is lost, so packets overtake each other. The
    // order in which things are heard has to be restored by the receiving side.
    match.network.conditions = {.delay = 0.05, .jitter = 0.2, .loss = 0.3};
    match.In(1, [] {
        for (const char step : std::string_view("cepeccpe")) {
            if (step == 'c') NetworkView::Find(1)->Call("Write", CallTarget::AllBuffered);
            if (step == 'e') Rooms::Raise(1, 1, {.caching = Caching::ForSender});
            if (step == 'p') Rooms::SetRoomProperties({{"key", 1}});
        }
    });
    match.RunFor(3);
    // Calls, events and property changes share one order, although they are three different kinds
    // of message.
    EXPECT_EQ(scribes[0]->heard, "cepeccpe");
    scribes[2]->heard.clear();
    match.Connect(2);
    match.RunFor(2);
    match.In(2, [] { Rooms::JoinRoom("match"); });
    match.RunFor(3);
    // The same row without its two p, and j before it: properties are already there on joining, so
    // no change is told, while buffered calls and events follow in their old order.
    EXPECT_EQ(scribes[2]->heard, "jceecce");
}

TEST_F(NetworkViewTest, IsDestroyedByItsOwnerForAll) {
    for (int place = 0; place < 2; ++place) Make(place, 10'001);
    match.In(1, [&] {
        // Client 1 holds just a copy, so the order is refused on his side and the object stays.
        Rooms::Destroy(NetworkView::Find(10'001)->Object());
        EXPECT_TRUE(match[1].log.Has("'vehicle' is not ours to destroy for all"));
    });
    match.Settle();
    match.In(1, [] { EXPECT_TRUE(NetworkView::Find(10'001)); });
    match.In(0, [] {
        // Sent before the object is destroyed, so it reaches client 2, who has no such object and
        // logs it as dropped.
        NetworkView::Find(10'001)->Call("Spawn", CallTarget::AllBuffered, TankData{1});
        Rooms::Destroy(NetworkView::Find(10'001)->Object());
    });
    match.Settle();
    match.InAll([](int) {
        EXPECT_FALSE(NetworkView::Find(10'001));
        EXPECT_TRUE(Rooms::WasDestroyed(10'001)); // the third one is still loading it
        EXPECT_FALSE(Rooms::WasDestroyed(10'002));
    });
    // Leaving and joining again makes client 2 a late joiner, who gets to know what was destroyed
    // before he came.
    match.In(2, Rooms::LeaveRoom);
    match.Settle();
    match.In(2, [] { Rooms::JoinRoom("match"); });
    match.Settle();
    match.In(2, [] { EXPECT_TRUE(Rooms::WasDestroyed(10'001)); });        // what announced it may still be kept
    EXPECT_EQ(match[2].log.Count("Call 'Spawn' of player 1 dropped"), 1); // when it was made, not when it was kept
}

TEST_F(NetworkViewTest, StreamsItsStateTenTimesASecond) {
    Vehicle& own = Make(0, 10'001);
    Vehicle& copy = Make(1, 10'001);
    own.steering = -300;
    // States leave every 0.1 s but may be up to 0.3 s late beyond the delay, so many are overtaken
    // and half come twice.
    match.network.conditions = {.delay = 0.1, .jitter = 0.3, .loss = 0.05, .doubling = 0.5};
    match.RunFor(10);
    // Ten seconds at ten states a second make 100, give or take the first and the last.
    EXPECT_NEAR(own.written, 100, 2);
    EXPECT_EQ(copy.written, 0);
    EXPECT_EQ(copy.steering, -300);
    // Late and doubled ones are dropped, the rest comes with its true age.
    EXPECT_GT(copy.times.size(), 30U);
    EXPECT_LT(copy.times.size(), 100U);
    // With less_equal as the order, two equal times count as unsorted, so this demands strictly
    // growing times and would find a state taken twice.
    EXPECT_TRUE(std::is_sorted(copy.times.begin(), copy.times.end(), std::less_equal<>()));
    for (const double delay : copy.delays) EXPECT_NEAR(delay, 0.5, 0.4);

    own.isOdd = true;
    own.steering = 5;
    match.RunFor(2);
    // About 20 states are sent in 2 s, and more than 5 of them must arrive and be found broken.
    EXPECT_GT(copy.broken, 5);
    // The 5 could be read from the broken states, yet it must not be taken over.
    EXPECT_EQ(copy.steering, -300);
    EXPECT_EQ(match[1].log.Count("Unreadable state of player 1 dropped"), 1);
}

// Carries the transform of a child instead of that of the object it sits on.
class TurretView : public TransformView {
public:
    Transform& SynchronizedTransform() override { return *Object().Child("turret"); }
};

TEST_F(NetworkViewTest, CopiesFollowTheTransformThatIsMeant) {
    std::vector<SceneObject*> objects;
    for (int place = 0; place < 2; ++place) {
        SceneObject& object = Make(place, 10'001).Object();
        match.In(place, [&] {
            match[place].Create("turret", &object);
            object.Add<TurretView>();
        });
        objects.push_back(&object);
    }
    SceneObject& own = *objects[0]->Child("turret");
    SceneObject& copy = *objects[1]->Child("turret");
    const auto isFollowing = [&] { return glm::distance(own.Position(), copy.Position()) < 0.1F; };
    own.SetPosition({3, 0, 0});
    match.RunFor(1);
    EXPECT_TRUE(isFollowing());
    // The turret alone is carried, so the body of the copy stays where it was made.
    EXPECT_EQ(objects[1]->Position(), glm::vec3(0));
    // Switches off first the sending side and then the receiving one; either must be enough to
    // stop the copy.
    for (SceneObject* switching : objects) {
        switching->Get<TransformView>()->SetEnabled(false);
        // Lets states that are still on their way arrive, so that the step of 2 m after it falls
        // wholly into the time without a link.
        match.RunFor(0.5);
        own.SetPosition(own.Position() + glm::vec3(2, 0, 0));
        match.RunFor(1);
        EXPECT_FALSE(isFollowing());
        switching->Get<TransformView>()->SetEnabled(true);
        match.RunFor(1);
        EXPECT_TRUE(isFollowing());
    }
}

TEST(StateStreamTest, GivesDefaultsAfterAMismatch) {
    ByteWriter out;
    StateStream writer(out);
    writer.Write(std::uint8_t{200});
    // Needs more than 32 bits, so a stream that shortens it would lose the value.
    writer.Write(std::int64_t{1} << 40);
    writer.Write(0.1);
    writer.Write(std::string("text"));
    writer.Write(glm::quat(0.5F, 0.5F, 0.5F, 0.5F));
    writer.Write(7);
    StateStream good(out.bytes);
    EXPECT_EQ(good.Read<std::uint8_t>(), 200);
    EXPECT_EQ(good.Read<std::int64_t>(), std::int64_t{1} << 40);
    EXPECT_EQ(good.Read<double>(), 0.1);
    EXPECT_EQ(good.Read<std::string>(), "text");
    EXPECT_EQ(good.Read<glm::quat>(), glm::quat(0.5F, 0.5F, 0.5F, 0.5F));
    EXPECT_EQ(good.Read<int>(), 7);
    EXPECT_TRUE(good.Ok());
    // Reading past the end gives no value and marks the stream as broken.
    good.Read<int>();
    EXPECT_FALSE(good.Ok());

    StateStream bad(out.bytes);
    // The first value was written as a std::uint8_t, so asking for another type breaks the stream.
    // The reads after it give defaults, and for a rotation that is the one that turns nothing, not
    // four zeros.
    EXPECT_EQ(bad.Read<std::int16_t>(), 0);
    EXPECT_EQ(bad.Read<std::int64_t>(), 0);
    EXPECT_EQ(bad.Read<glm::quat>(), glm::quat(1, 0, 0, 0));
    EXPECT_FALSE(bad.Ok());

    ByteWriter endless;
    // A single component that is not a number spoils the whole vector: the reader gets zeros, not
    // the two good components.
    StateStream(endless).Write(glm::vec3(1, NAN, 1));
    StateStream number(endless.bytes);
    EXPECT_EQ(number.Read<glm::vec3>(), glm::vec3(0));
    EXPECT_FALSE(number.Ok());
}

} // namespace
} // namespace engine
