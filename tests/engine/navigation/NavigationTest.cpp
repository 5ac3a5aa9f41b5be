/*
 * Builds small scenes of boxes, asks Navigation for paths and nearest points, and compares them
 * with lengths worked out by hand. Ground is measured from the colliders once, when the scene
 * starts or at the first search, whereas obstacles are taken as they are at each search. Ways keep
 * about 0.6 m away from edges and walls for the default agent, which explains the odd fractions in
 * the expected numbers. The last fixture works on the tiles directly, without a scene, to try
 * large numbers of obstacles.
 */
#include "engine/navigation/Navigation.h"

#include "engine/RegisterEngine.h"
#include "engine/content/ContentFixture.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/NavTiles.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/HeightFieldCollider.h"

using namespace engine;

namespace {

using Status = NavPath::Status;

/// A map of 60 x 60 m around the origin, its floor at height 0.
class Ways : public ContentFixture {
protected:
    // The box is 2 m high and centred at -1, which puts its top at height 0.
    Ways() {
        MakeBox({0, -1, 0}, {60, 2, 60});
        map.Add<NavGround>();
    }

    // Boxes become children of the map, so they are measured as part of its ground and go inactive
    // together with it. They have to exist before the first frame or search to count.
    SceneObject& MakeBox(const Vector3& place, const Vector3& size) {
        SceneObject& box = app.Create("box", &map);
        box.SetPosition(place);
        box.Add<BoxCollider>().SetSize(size);
        return box;
    }
    // Stands outside the map, since obstacles are not part of the measured ground.
    NavObstacle& MakeObstacle(const Vector3& place, const Vector3& size) {
        auto& obstacle = app.Create("obstacle").Add<NavObstacle>();
        obstacle.Object().SetPosition(place);
        obstacle.size = size;
        return obstacle;
    }
    // Returns 0 for a path without corners, so a search that fails cannot pass for a short way.
    static float LengthOf(const NavPath& path) {
        float length = 0;
        for (std::size_t i = 1; i < path.corners.size(); ++i)
            length += glm::distance(path.corners[i - 1], path.corners[i]);
        return length;
    }
    /// How long the way from (-20, 0) to (20, 0) is.
    static float Crossing() { return LengthOf(Navigation::FindPath({-20, 0, 0}, {20, 0, 0})); }

    SceneObject& map = app.Create("map");
};

TEST_F(Ways, BeginAsHighAsTheAgentReachesOnTheGroundOfHighestPriority) {
    const auto fromTheAir = [] { return Navigation::FindPath({-20, 30, 0}, {20, 30, 0}).status; };
    // 30 m above the floor is more than a default agent reaches.
    EXPECT_EQ(fromTheAir(), Status::Invalid);

    SceneObject& floor = app.Create("floor");
    floor.Add<BoxCollider>().SetSize({60, 2, 60});
    auto& ground = floor.Add<NavGround>();
    // The new floor's top is at height 1, so 29 m have to be bridged. Only this ground reaches
    // that far, so completing the path proves that its priority beats both the older and the newer
    // ground.
    ground.agent.reach = 40;
    ground.priority = 1;
    app.Create("newer").Add<NavGround>();
    EXPECT_EQ(fromTheAir(), Status::Complete);
}

TEST_F(Ways, LeadRoundWallsToTheNearestPointThatCanBeReached) {
    MakeBox({0, 2, -5}, {1, 4, 50});        // open at z > 20
    MakeBox({20, 0.9f, -20}, {6, 1.8f, 6}); // too high to step on
    const NavPath round = Navigation::FindPath({-20, 3, 0}, {20, -3, 0});
    EXPECT_EQ(round.status, Status::Complete);
    ASSERT_GE(round.corners.size(), 3u);
    EXPECT_LT(glm::distance(round.corners.front(), Vector3(-20, 0, 0)), 0.3f);
    EXPECT_LT(glm::distance(round.corners.back(), Vector3(20, 0, 0)), 0.3f);
    // Two straight legs to the open end of the wall: 20 m across and 20 m plus 0.6 m of clearance
    // along it, 28.7 m each.
    EXPECT_NEAR(LengthOf(round), 2 * std::hypot(20.0f, 20.6f), 1);

    const NavPath up = Navigation::FindPath({20, 0, 0}, {20, 2, -20});
    EXPECT_EQ(up.status, Status::Partial);
    // The box reaches to z = -17, and the way ends 0.6 m in front of it.
    EXPECT_NEAR(up.corners.back().z, -16.4f, 1);

    struct Case {
        Vector3 from;
        Vector3 to;
        Status status;
    };
    // The walkable floor ends at 29.4. So -31 is 1.6 m off and is snapped, while -33 is 3.6 m off.
    // Heights are allowed to differ more, up to somewhere between 3.9 and 4.5 m.
    for (const Case& each : {Case{{-20, 0, 0}, {-31, 0, 0}, Status::Complete}, // snapped within 2 m
                             {{-20, 0, 0}, {-33, 0, 0}, Status::Invalid},
                             {{-20, 0, 0}, {-25, 3.9f, 0}, Status::Complete},
                             {{-20, 0, 0}, {-25, 4.5f, 0}, Status::Invalid},
                             {{-20, 0, 0}, {NAN, 0, 0}, Status::Invalid},
                             {{0, INFINITY, 0}, {-20, 0, 0}, Status::Invalid}}) {
        const NavPath path = Navigation::FindPath(each.from, each.to);
        EXPECT_EQ(path.status, each.status) << each.to.x << ' ' << each.to.y;
        // Corners are missing exactly when the path is invalid; a partial one still leads
        // somewhere.
        EXPECT_EQ(path.corners.empty(), each.status == Status::Invalid);
    }
}

TEST_F(Ways, KeepToTheAskedAreas) {
    EXPECT_EQ(Navigation::AreaIndex("Walkable"), 0);
    EXPECT_EQ(Navigation::AreaIndex("Lava"), -1);
    // The last argument is a set of bits by area index. 1 is area 0, "Walkable", and no ground
    // here belongs to area 31.
    EXPECT_EQ(Navigation::FindPath({0, 0, 0}, {5, 0, 0}, 1).status, Status::Complete);
    EXPECT_EQ(Navigation::FindPath({0, 0, 0}, {5, 0, 0}, 1u << 31).status, Status::Invalid);

    // The nearest walkable x is 30 - 0.6 = 29.4, which is 2.6 m away: within 5 m but not within 2.
    const auto nearest = Navigation::NearestPoint({32, 1, 4}, 5);
    ASSERT_TRUE(nearest);
    EXPECT_NEAR(nearest->x, 29.4f, 0.4f);
    EXPECT_NEAR(nearest->z, 4, 0.4f);
    EXPECT_FALSE(Navigation::NearestPoint({32, 1, 4}, 2));
    EXPECT_FALSE(Navigation::NearestPoint({0, 1, NAN}, 2));
}

TEST_F(Ways, LeadRoundObstaclesAsTheyAreNow) {
    EXPECT_NEAR(Crossing(), 40, 0.1f);
    NavObstacle& obstacle = MakeObstacle({0, 1, 0}, {2, 2, 30});
    const float round = Crossing();
    // The ends of the obstacle are at z = 15 plus 0.6 m of clearance. Each leg goes 19 m across
    // and 15.6 m sideways, and 2 m lead along the narrow end: about 51.2 m.
    EXPECT_NEAR(round, 2 * std::hypot(19.0f, 15.6f) + 2, 1);
    // A change counts at the next search, in the same frame.
    obstacle.SetEnabled(false);
    EXPECT_NEAR(Crossing(), 40, 0.1f);
    obstacle.SetEnabled(true);
    EXPECT_NEAR(Crossing(), round, 0.01f);
    obstacle.Object().SetActive(false);
    EXPECT_NEAR(Crossing(), 40, 0.1f);
    obstacle.Object().SetActive(true);
    obstacle.Object().SetAngles({0, 90, 0}); // along the way, which now leads round its narrow side
    // Now it is 30 m long along the way and 1.6 m deep to one side with clearance: 2 * hypot(5,
    // 1.6) + 30 is about 40.5.
    EXPECT_LT(Crossing(), 41);
    obstacle.Object().SetPosition({0, 1, 25});
    EXPECT_NEAR(Crossing(), 40, 0.1f);
    obstacle.Object().SetPosition({0, 30, 0}); // high above
    EXPECT_NEAR(Crossing(), 40, 0.1f);
    obstacle.Object().SetPosition({0, 1, 0});
    obstacle.form = NavObstacle::Form::Capsule;
    obstacle.size = {20, 2, 20};
    // A round obstacle of radius 10, so the way follows its edge: two tangents of about 17 m and
    // an arc of about 12 m.
    EXPECT_GT(Crossing(), 45);
    DestroyNow(obstacle.Object());
    EXPECT_NEAR(Crossing(), 40, 0.1f);
}

TEST_F(Ways, TurnABoxAsItsObjectIsTurned) {
    NavObstacle& bar = MakeObstacle({0, 1, 0}, {1, 2, 30});
    // The bar runs through (7, 7) and (-7, -7). Turned the wrong way it would cover the other two
    // places, so a wrong sign of the angle fails all four checks.
    bar.Object().SetAngles({0, 45, 0}); // from lower left to upper right
    // A place counts as free if the nearest walkable point is almost the place itself. A blocked
    // one yields a point further off or none.
    const auto isFree = [](const Vector3& place) {
        const auto nearest = Navigation::NearestPoint(place, 1);
        return nearest && glm::distance(*nearest, place) < 0.5f;
    };
    EXPECT_FALSE(isFree({7, 0, 7}));
    EXPECT_FALSE(isFree({-7, 0, -7}));
    EXPECT_TRUE(isFree({7, 0, -7}));
    EXPECT_TRUE(isFree({-7, 0, 7}));
}

TEST_F(Ways, LeadOverSlopesButNotOverCliffs) {
    std::vector<float> heights;
    for (int z = 0; z < 11; ++z) {
        // Columns are 1 m apart here, so the rise of 0.4 is a slope of about 22 degrees, which can
        // be walked.
        for (int x = 0; x < 21; ++x) heights.push_back(x < 10 ? float(x) * 0.4f : 0); // up to 3.6, then straight down
    }
    SceneObject& hill = app.Create("hill", &map);
    hill.SetPosition({0, 10, 0});
    hill.Add<HeightFieldCollider>().SetHeights(heights, 21);
    EXPECT_EQ(Navigation::FindPath({1, 10.4f, 5}, {8, 13.2f, 5}).status, Status::Complete);
    // The goal lies beyond the drop at x = 10, so the path stops on the hill.
    EXPECT_EQ(Navigation::FindPath({1, 10.4f, 5}, {15, 10, 5}).status, Status::Partial);
}

TEST_F(Ways, LeadUnderBridgesButNotIntoRocks) {
    MakeBox({-15, 3, 0}, {20, 8, 20}).SetAngles({5, 30, 0}); // sunk into the floor
    MakeBox({15, 4, 0}, {20, 1, 20});
    // The floor inside the rock is covered and must not count as ground, although its surface is
    // there. The top of the rock at about 7 does count.
    EXPECT_FALSE(Navigation::NearestPoint({-15, 0, 0}, 3));
    EXPECT_TRUE(Navigation::NearestPoint({-15, 7, 0}, 1));
    // The underside of the bridge is at 3.5, high enough to walk straight through.
    EXPECT_NEAR(LengthOf(Navigation::FindPath({15, 0, -20}, {15, 0, 20})), 40, 0.1f);
}

TEST_F(Ways, ReachAWideVehicleThatStandsInItsOwnObstacle) {
    // The radius can still be changed here, as the ground is not measured before the first frame
    // or search.
    map.Get<NavGround>()->agent.radius = 1.3f;
    MakeObstacle({5, 1, 5}, {3, 2, 3}).form = NavObstacle::Form::Capsule;
    const NavPath path = Navigation::FindPath({-20, 0, 0}, {5, 0, 5});
    ASSERT_EQ(path.status, Status::Complete);
    // The goal lies in the hole that the obstacle cuts, yet the path counts as complete. It ends
    // at the edge, the obstacle's radius of 1.5 plus the agent's 1.3 away.
    EXPECT_NEAR(glm::distance(path.corners.back(), Vector3(5, 0, 5)), 2.8f, 0.6f);
}

TEST_F(Ways, AreMeasuredAsTheSceneStartsAndNotAtTheFirstSearch) {
    // The first frame measures the ground. The wall made after it is not seen, so the way still
    // leads straight through.
    app.Frame(0.02);
    MakeBox({0, 2, 0}, {1, 4, 50});
    EXPECT_NEAR(Crossing(), 40, 0.1f);
}

TEST_F(Ways, EndWhereTheMapEnds) {
    // The ground now spans x from -5 to 15 and z from -20 to 20. Less 0.6 at each edge, that gives
    // 14.4, -4.4 and 19.4.
    map.Get<NavGround>()->size = {20, 40};
    map.Get<NavGround>()->center = {5, 0};
    EXPECT_NEAR(Navigation::NearestPoint({25, 0, 0}, 20)->x, 14.4f, 0.4f);
    EXPECT_NEAR(Navigation::NearestPoint({-15, 0, 0}, 20)->x, -4.4f, 0.4f);
    EXPECT_NEAR(Navigation::NearestPoint({0, 0, 28}, 20)->z, 19.4f, 0.4f);
}

TEST_F(Ways, NeedGround) {
    map.SetActive(false);
    // Three searches fail, but the log gets one line, so code that searches each frame does not
    // flood it.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Navigation::FindPath({0, 0, 0}, {5, 0, 0}).status, Status::Invalid);
    EXPECT_EQ(app.log.Count("no ground to find ways on"), 1);
    map.SetActive(true);
    EXPECT_EQ(Navigation::FindPath({0, 0, 0}, {5, 0, 0}).status, Status::Complete);
}

TEST_F(Ways, AreSetUpInContent) {
    RegisterEngine(content.types);
    Write("maps/Wreck", R"json({ "NavObstacle": { "size": [4, 2, 4], "form": "Capsule" } })json");
    Write("maps/Field", R"json({ "NavGround": { "agent": { "radius": 1.5, "slope": 30 } } })json");
    Content::Instantiate(Content::Load<SceneObject>("maps/Wreck"));
    Content::Instantiate(Content::Load<SceneObject>("maps/Field"));
    // An unknown component or field would show up among the errors, so this checks the names that
    // content may use.
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
}

/// What the library does not do by itself.
class NavLibraryTraps : public testing::Test {
protected:
    NavLibraryTraps() {
        // Two triangles that form a floor of 120 x 120 m at height 0.
        const Vector3 corners[] = {{-60, 0, -60}, {-60, 0, 60}, {60, 0, 60}, {-60, 0, -60}, {60, 0, 60}, {60, 0, -60}};
        tiles = NavTiles::Build({std::begin(corners), std::end(corners)}, {});
    }
    // Added and removed obstacles take effect with `Update`, so it runs before each question.
    bool IsFree(float x, float z) {
        tiles->Update();
        const auto nearest = tiles->NearestPoint({x, 0, z}, 1, 1);
        return nearest && glm::distance(*nearest, Vector3(x, 0, z)) < 0.5f;
    }

    std::unique_ptr<NavTiles> tiles;
};

TEST_F(NavLibraryTraps, AnObstacleBesideAllTilesIsLetGo) {
    // The places alternate between on the floor, far beside it and high above it. An obstacle that
    // touches no tile must still be given back, or the count would grow with each round.
    for (int i = 0; i < 2000; ++i) {
        auto pieces = tiles->Add({{i % 2 ? 500 : 0, i % 3 ? 90 : 0, 0}, {1, 1, 1}, 0, i % 5 == 0});
        tiles->Update();
        tiles->Remove(pieces);
        tiles->Update();
    }
    EXPECT_EQ(tiles->ObstacleCount(), 0);
    EXPECT_TRUE(IsFree(0, 0));
}

TEST_F(NavLibraryTraps, ManyObstaclesAtOnceAllCount) {
    std::vector<std::vector<NavTiles::Piece>> all;
    // 11 * 11 = 121 obstacles are added before the first `Update`, which then has to work through
    // all of them and not stop at a limit on pending changes.
    for (int x = -50; x <= 50; x += 10) {
        for (int z = -50; z <= 50; z += 10) all.push_back(tiles->Add({{x, 0, z}, {1, 1, 1}, 0, true}));
    }
    for (int x = -50; x <= 50; x += 10) {
        for (int z = -50; z <= 50; z += 10) EXPECT_FALSE(IsFree(float(x), float(z))) << x << ' ' << z;
    }
    // Removed in one go as well; the next `IsFree` applies it.
    for (auto& pieces : all) tiles->Remove(pieces);
    EXPECT_TRUE(IsFree(-50, -50) && IsFree(0, 0) && IsFree(50, 50));
    EXPECT_EQ(tiles->ObstacleCount(), 0);
}

TEST_F(NavLibraryTraps, AnObstacleOverManyTilesCutsThemAll) {
    for (const bool isRound : {false, true}) {
        // The sizes are half extents, so this reaches from -40 to 40 and is split into pieces over
        // many tiles. All the pieces have to be given back to `Remove` to free the floor again.
        auto pieces = tiles->Add({{0, 0, 0}, {40, 1, isRound ? 40 : 2}, 0, isRound});
        for (int x = -39; x <= 39; ++x) EXPECT_FALSE(IsFree(float(x), 0)) << x;
        EXPECT_TRUE(IsFree(45, 0) && IsFree(0, 45));
        tiles->Remove(pieces);
        EXPECT_TRUE(IsFree(0, 0));
    }
}

} // namespace
