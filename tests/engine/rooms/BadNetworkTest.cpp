// A whole match over a bad connection.
#include "engine/rooms/TransformView.h"
#include "engine/rooms/Witness.h"

namespace engine {
namespace {

/// Walks in a circle where it is owned; elsewhere it watches how smoothly the copy moves.
class Figure : public Component {
public:
    static constexpr float RADIUS = 5;
    static constexpr float SPEED = 3; ///< metres a second

    // The place depends on nothing but the network time, so any client can work out where the
    // owner should be now. The angle is way over radius: after 1 s it is 3 / 5 = 0.6 radians, near
    // x 4.13 and z 2.82.
    static glm::vec3 PlaceAt(double time) {
        const auto angle = static_cast<float>(time) * SPEED / RADIUS;
        return {RADIUS * std::cos(angle), 0, RADIUS * std::sin(angle)};
    }
    void OnFrame() override {
        const NetworkView& view = *Object().Get<NetworkView>();
        if (view.IsMine()) Object().SetPosition(PlaceAt(Rooms::NetworkTime()));
    }
    void OnLateFrame() override {
        const glm::vec3 place = Object().Position();
        // Measured from frame to frame, so a copy that stands still and then jumps shows up both
        // as too slow and as too fast.
        const float speed = glm::distance(place, last) / Time::Delta();
        last = place;
        slowest = std::min(slowest, speed);
        fastest = std::max(fastest, speed);
        furthest = std::max(furthest, glm::distance(place, PlaceAt(Rooms::NetworkTime())));
    }
    // Starts a new measurement. The slowest speed begins far above any real one so that the first
    // frame replaces it; the last place is kept, or that frame would measure a jump from the
    // origin.
    void Forget() {
        slowest = 1000;
        fastest = furthest = 0;
    }

    glm::vec3 last{0};
    float slowest = 0, fastest = 0, furthest = 0;
};

Figure& MakeFigure(Match& match, int place, int id) {
    return match.In(place, [&]() -> Figure& {
        SceneObject& object = match[place].Create("figure");
        object.Add<NetworkView>().SetId(id);
        object.Add<TransformView>();
        return object.Add<Figure>();
    });
}

TEST(BadNetworkTest, FiguresMoveSmoothlyAndSurviveTheMastersLoss) {
    Match match(3);
    match.network.conditions = {.delay = 0.15, .jitter = 0.05, .loss = 0.05, .doubling = 0.05};
    std::vector<Figure*> figures; // of all players on each client, then one of the room
    for (int place = 0; place < 3; ++place) {
        // Each client adds four figures, so figure j of client p stands at 4 * p + j: index 5 is
        // player 2's figure on client 1, and index 7 the room's one there.
        for (const int id : {10'001, 20'001, 30'001, 100}) figures.push_back(&MakeFigure(match, place, id));
    }
    Witness& witness = Witness::In(match, 1);
    const auto watch = [&](double seconds) {
        for (Figure* figure : figures) figure->Forget();
        match.RunFor(seconds);
        for (const Figure* figure : figures) {
            // At 3 m/s the bounds are 1.2 and 4.8 m/s, and a copy 2.5 m behind on this circle lags
            // by about 0.84 s.
            EXPECT_GT(figure->slowest, 0.4F * Figure::SPEED);
            EXPECT_LT(figure->fastest, 1.6F * Figure::SPEED);
            EXPECT_LT(figure->furthest, 2.5F);
        }
    };
    // Clocks and copies need time to settle; measured from the start, the first jump into place
    // would break the speed limits.
    match.RunFor(3);
    watch(20);

    match.Cut(0);
    match.Freeze(0);
    match.RunFor(13);
    EXPECT_EQ(witness.Take(), (Heard{"-Player 1 master 2 objects 1", "master Player 2"}));
    // The two remaining clients have lost player 1's figure together with him, while client 0, cut
    // off and frozen, still holds it. Figures 4 and 8 are therefore gone and must leave the list
    // before it is used again.
    match.InAll([](int place) { EXPECT_EQ(NetworkView::Find(10'001) != nullptr, place == 0); });
    // The new master drives the room's figure now.
    figures = {figures[5], figures[6], figures[7], figures[9], figures[10], figures[11]};
    // The room's figure changes its driver here, so the copies get two seconds before the limits
    // count again.
    match.RunFor(2);
    watch(20);
    match.In(1, [] { EXPECT_TRUE(Rooms::IsMaster()); });
}

TEST(BadNetworkTest, ClocksAgreeAndGoOn) {
    Match match(3, false);
    match.network.conditions = {.delay = 0.1, .jitter = 0.05, .loss = 0.05};
    // Connecting comes after the bad conditions are set, so the clocks have to agree in spite of
    // delays between 0.1 and 0.15 s.
    for (int i = 0; i < 3; ++i) match.Connect(i);
    match.RunFor(3);
    std::vector<double> last(3);
    const auto compare = [&] {
        match.InAll([&](int place) {
            const double time = Rooms::NetworkTime();
            EXPECT_NEAR(time, match.network.Now(), 0.04);
            // A correction may turn a clock back, but by no more than 40 ms.
            EXPECT_GT(time, last[static_cast<std::size_t>(place)] - 0.04);
            EXPECT_EQ(Rooms::ServerTimestamp(), static_cast<int>(std::floor(time * 1000)));
            last[static_cast<std::size_t>(place)] = time;
        });
    };
    for (int i = 0; i < 200; ++i) {
        match.Frame();
        // Asking for the time again in the middle of the run must not make the clock jump.
        if (i == 50) match.In(1, Rooms::RefreshClock);
        compare();
    }
    // Without a connection nothing corrects the clocks any more, yet after a minute they must
    // still be within 40 ms.
    match.InAll([](int) { Rooms::Disconnect(); });
    match.RunFor(60);
    compare();
}

TEST(BadNetworkTest, AReturningPlayerFindsItsRoom) {
    Match match(2);
    Witness& witness = Witness::In(match, 1);
    match.In(1, [&] { match[1].Create("old").Add<NetworkView>().SetId(20'001); });
    match.Cut(1);
    ASSERT_TRUE(match.RunUntil([&] { return !match.In(1, Rooms::IsConnected); }, 15));
    match.Connect(1); // in the very frame in which the loss was told
    match.Frame();
    // The new connection was begun before the old session was cleared away; the object of that
    // session must be gone all the same.
    match.In(1, [] { EXPECT_FALSE(NetworkView::Find(20'001)); });
    ASSERT_TRUE(match.RunUntil([&] { return match.In(1, Rooms::IsConnected); }));
    match.In(1, [] { Rooms::JoinRoom("match"); });
    match.Settle();
    EXPECT_THAT(witness.Take(), ::testing::Contains("joined 2"));
    // He was player 2 before. A returning player gets a new id, so 20'001 would no longer be one
    // of his.
    match.In(1, [] { EXPECT_EQ(Rooms::LocalPlayer()->id, 3); });
}

} // namespace
} // namespace engine
