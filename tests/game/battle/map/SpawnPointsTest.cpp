/*
 * Tests where vehicles may appear: on the map's spawn points, at a place a player has chosen, and
 * again after a fall off the map. The point table is read inside a player's In, so an answer holds
 * for what that one game knows at that moment. Time passes only when the stage runs, and the tests
 * use this to place two events in the same instant or far apart.
 */
#include "game/battle/map/SpawnPoints.h"

#include "game/battle/DuelFixture.h"

namespace {

using namespace engine;
using namespace game;

using SpawnPointsTest = DuelFixture;

namespace {

/// Whether one may appear on the point nearest to that place.
bool IsFreeNear(const Vector3& place) {
    SpawnPoints& points = *SpawnPoints::Instance();
    const auto& all = points.Points()[0];
    // The distance from the start of the list is the index that CheckPointAccessibility takes. The
    // list must not be empty, or the index names no point.
    const auto nearest =
        std::ranges::min_element(all, {}, [&](const auto& point) { return glm::distance(point->Position(), place); });
    return points.CheckPointAccessibility(0, static_cast<int>(nearest - all.begin()), false);
}

} // namespace

TEST_F(SpawnPointsTest, APointIsNotGivenOutWhileItIsTakenOrJustUsed) {
    Player& player = Join({}, false);
    stage.RunFor(SpawnPoints::SPAWN_POINT_CD);
    player.In([&] {
        SpawnPoints& points = *SpawnPoints::Instance();
        EXPECT_THAT(points.Object().name, testing::EndsWith("_D"));
        std::set<const SceneObject*> given;
        // One point is left out because the player's own vehicle stands there: of 10 points, nine
        // are given, no two alike, and the call after the loop has to fail.
        for (std::size_t free = points.Points()[0].size() - 1; free > 0; --free) {
            const SceneObject& point = points.GetRandomPoint(0, true);
            EXPECT_TRUE(given.insert(&point).second);
            EXPECT_GE(glm::distance(point.Position(), Vehicle(player).Object().Position()), SpawnPoints::CHECK_RADIUS);
        }
        EXPECT_THAT(stage.errors, testing::IsEmpty());
        points.GetRandomPoint(0, true);
    });
    EXPECT_EQ(ExcuseErrors("There are no available spawn points!"), 1u);
}

TEST_F(SpawnPointsTest, WhoComesBackAtTheSameMomentAsAnotherDoesNotStandInHim) {
    Player& player = Join({}, false);
    Player& other = Join({}, false);
    other.In([&] { Vehicle(other).MakeRespawn(true); });
    stage.RunFor(0.05);
    const Vector3 place = Vehicle(other).Object().Position();
    // Were his copy already near, the refusal below could come from merely seeing a vehicle there.
    ASSERT_GT(glm::distance(Seen(player, Id(other)).Object().Position(), place), SpawnPoints::CHECK_RADIUS)
        << "his copy comes later";
    EXPECT_FALSE(player.In([&] { return IsFreeNear(place); }));
}

TEST_F(SpawnPointsTest, WhoJoinsLateMayAppearWhereOthersDidLongAgo) {
    Player& player = Join({}, false);
    const Vector3 place = Vehicle(player).Object().Position();
    // Moves him 15 towards the middle and 20 up, so that his own vehicle does not keep the point
    // taken.
    MoveTo(player, place - Normalized(place) * 15.0f + UP * 20.0f);
    stage.RunFor(1);
    Player& late = AddInBattle({}, "scnb_zgm_factory", false);
    EXPECT_TRUE(late.In([&] { return IsFreeNear(place); }));
}

TEST_F(SpawnPointsTest, OfTwoWhoHaveChosenTheSamePointOneGoesElsewhere) {
    Player& player = Join({}, false);
    Player& other = Join({}, false);
    const Vector3 place = Vehicle(player).Object().Position() + Vector3(0, 0.1f, 15);
    // Both ask before the stage runs again, so neither request can react to the other's finished
    // move.
    for (Player* one : {&player, &other}) one->In([&] { Vehicle(*one).MakeRespawn(place, {1, 0, 0, 0}, true); });
    stage.RunFor(1);
    EXPECT_LT(glm::distance(Vehicle(player).Object().Position(), place), 3);
    EXPECT_GT(glm::distance(Vehicle(other).Object().Position(), place), SpawnPoints::CHECK_RADIUS);
}

TEST_F(SpawnPointsTest, AVehicleThatFallsOffTheMapComesBackAsDamagedAsItWas) {
    Player& player = Join();
    Hit(player, player, 100);
    // At a height of -40 the vehicle is below the map, which brings on the second respawn that the
    // test is about.
    player.In([&] { Vehicle(player).MakeRespawn({600, -40, 0}, {1, 0, 0, 0}, false); });
    stage.Await("the fall", [&] { return ExcuseErrors("TankUnderground") > 0; });
    stage.RunFor(1);
    EXPECT_GT(Vehicle(player).Object().Position().y, -20);
    EXPECT_EQ(Vehicle(player).Armor(), Vehicle(player).MaxArmor() - 100);
}

} // namespace
