/*
 * Drives walking robots with keys in a running battle and checks movement, turning, animation,
 * shooting and the copies other players see. The fixtures bring players into the battle and hold
 * keys for a time; the tests then compare headings and positions of a robot in its owner's game or
 * in a viewer's. Much depends on when a value is read, as speed, spine and copies need time to
 * settle after a key is released.
 */
#include "engine/animation/Animator.h"
#include "engine/math/Angles.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/vehicles/RobotFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

// Degrees around the vertical axis, 0 along z and 90 along x; the height of the direction is
// ignored. Compare two headings with DeltaAngle, since they jump from 180 to -180.
float Heading(const Vector3& direction) { return std::atan2(direction.x, direction.z) * DEGREES_PER_RADIAN; }

class Robots : public RobotFixture {
protected:
    static float ViewHeading(Player& player) {
        return player.In([] { return Heading(BattleCamera::Instance()->Object().Forward()); });
    }
    static float SpineHeading(const RobotController& robot) { return Heading(robot.RobotShotPoint->Forward()); }
};

TEST_F(Robots, WalkWhereTheCameraLooksAtTheCataloguesSpeed) {
    Player& player = JoinAtDesk();
    const RobotController& robot = RobotOf(player);
    const Vector3 start = robot.Object().Position();
    Hold(player, "W", 2);
    // Read right after the key is released, while the robot still has its full speed. Two seconds
    // at 5.5 make the 11 expected below, and the second in between lets it come to a halt.
    EXPECT_NEAR(player.In([&] { return robot.CurrentSpeed(); }), 5.5f, 0.05f);
    stage.RunFor(1);
    const Vector3 way = robot.Object().Position() - start;
    EXPECT_NEAR(glm::length(way), 11, 0.8f);
    EXPECT_NEAR(DeltaAngle(Heading(way), ViewHeading(player)), 0, 1);
    EXPECT_NEAR(robot.Odometer(), glm::length(way) * RobotController::ODOMETER_RATIO, 1);
    EXPECT_EQ(robot.Object().Get<Animator>()->State(), "IDLE");
}

TEST_F(Robots, KeepSpineAndViewWhileTheLegsTurnAndTurnBothOnInput) {
    Player& player = JoinAtDesk();
    const RobotController& robot = RobotOf(player);
    const float start = ViewHeading(player);
    // One second of "A" turns the legs a quarter to the left, while spine and camera keep their
    // heading.
    Hold(player, "A", 1);
    EXPECT_NEAR(DeltaAngle(start, Heading(robot.Object().Forward())), -90, 1);
    EXPECT_NEAR(DeltaAngle(start, SpineHeading(robot)), 0, 0.1f);
    EXPECT_NEAR(DeltaAngle(start, ViewHeading(player)), 0, 0.1f);

    Hold(player, "E", 0.7);
    EXPECT_GT(DeltaAngle(SpineHeading(robot), ViewHeading(player)), 5); // the spine is the slower one
    stage.RunFor(1);
    EXPECT_GT(DeltaAngle(start, ViewHeading(player)), 45);
    EXPECT_NEAR(DeltaAngle(SpineHeading(robot), ViewHeading(player)), 0, 0.1f);
    EXPECT_NEAR(robot.RobotShotPoint->Up().y, 1, 0.001f);
}

TEST_F(Robots, TurnTheirSpineAlsoWithAFigureThatIsTooHigh) {
    Player& player = JoinAtDesk();
    RobotController& robot = RobotOf(player);
    player.In([&] {
        // The setup accepts at most 100, so it logs one error, which the test expects and excuses.
        robot.data->spineRotationPercentagesSpeed = 130;
        robot.SetupVehiclesSpeedParams();
    });
    EXPECT_EQ(ExcuseErrors("cannot be more than 100"), 1u);
    const float start = SpineHeading(robot);
    Hold(player, "E", 0.3);
    EXPECT_GT(DeltaAngle(start, SpineHeading(robot)), 20);
    // Checked directly after the key, without the pause that the test above needs: at this speed
    // the spine keeps up with the view.
    EXPECT_NEAR(DeltaAngle(SpineHeading(robot), ViewHeading(player)), 0, 0.1f);
}

TEST_F(Robots, WalkOnByThemselvesUnderAutoWalk) {
    Player& player = JoinAtDesk();
    // A tap on "R" switches auto walk on, so the robot still walks a second after "W" is released.
    // The second tap ends it.
    Hold(player, "R", 0.1);
    Hold(player, "W", 0.5);
    stage.RunFor(1);
    EXPECT_EQ(RobotOf(player).Object().Get<Animator>()->State(), "Walk");
    Hold(player, "R", 0.1);
    stage.RunFor(0.5);
    EXPECT_EQ(RobotOf(player).Object().Get<Animator>()->State(), "IDLE");
}

TEST_F(Robots, AreFollowedByTheirCopiesAQuarterOfASecondLater) {
    Player& walker = JoinAtDesk();
    Player& watcher = JoinAtDesk();
    const RobotController& robot = RobotOf(walker);
    const RobotController& copy = RobotOf(walker, watcher);
    // The turn gives the spine a new heading, so the comparison of both spines at the end has
    // something to show.
    Hold(walker, "E", 0.3);
    Hold(walker, "W", 1.5);
    // At 5.5 per second a delay of 0.25 seconds leaves the copy about 1.4 behind.
    EXPECT_NEAR(glm::distance(copy.Object().Position(), robot.Object().Position()), 5.5f * 0.25f, 0.3f);
    EXPECT_EQ(copy.Object().Get<Animator>()->State(), "Walk");
    stage.RunFor(1);
    EXPECT_LT(glm::distance(copy.Object().Position(), robot.Object().Position()), 0.01f);
    EXPECT_NEAR(DeltaAngle(SpineHeading(copy), SpineHeading(robot)), 0, 0.1f);
    EXPECT_EQ(copy.Object().Get<Animator>()->State(), "IDLE");
}

TEST_F(Robots, FireTheirHandsInTurnsAndTellTheOthers) {
    Player& shooter = JoinAtDesk();
    Player& watcher = JoinAtDesk();
    const EventLog& log = Listen(watcher, {EventId::StartBurstFireWithPositionAndWeaponId});
    // ROF counts shots per minute, so 60 / ROF is the time between two. Holding the key for 3.5
    // such intervals gives shots at 0, 1, 2 and 3 intervals: four, well away from the edge of a
    // fifth.
    Hold(shooter, "Space", 3.5 * 60 / RobotOf(shooter).ROF());
    stage.RunFor(0.2);
    EXPECT_THAT(log.hands, ElementsAre(WeaponHand::Left, WeaponHand::Right, WeaponHand::Left, WeaponHand::Right));
}

TEST_F(Robots, LeaveTheCameraBehindWhenTheyAreRemoved) {
    Player& player = JoinAtDesk();
    // A component on the robot's camera point; the Ref turns empty when it is destroyed, which
    // tells that the robot is gone. The camera must not go with it.
    const Ref<Component> hierarchy = RobotOf(player).pointInHierarchyForCamera->Components().front().get();
    player.In([] { BattleController::EndBattle(BattleController::EndBattleCause::Manually); });
    stage.Await("the robot's end", [&] { return !hierarchy; });
    EXPECT_TRUE(player.In([] { return BattleCamera::HasInstance(); }));
}

} // namespace
