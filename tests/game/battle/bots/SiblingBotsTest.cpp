/*
 * Tests the steering, path finding and firing of each kind of bot, mostly against geometry built
 * on the spot. A fixture template creates a master with a single bot, enters the master's game for
 * the whole test and exposes controller and AI under their concrete types. Tests either set a path
 * and read the axes straight after Move, with no time passing, or build walls on a high platform
 * and let the stage run until the bot is out. The last suite instead has a second player join, to
 * check the bots as he sees them and after he becomes master.
 */
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/BoxCollider.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotBattleFixture.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/flight/FlyingBotControllers.h"
#include "game/battle/bots/ground/TankBotControllers.h"
#include "game/battle/map/Map.h"
#include "game/weapons/guns/Weapon.h"

namespace {

using namespace engine;
using namespace game;

/// Which way a point lies for the bot, and what it must then do with its axes.
struct Steering {
    // Relative to the bot's position along the world's axes, which are also the bot's own while it
    // is unrotated.
    Vector3 way;
    float x, y;
};

/// A master with one bot, in whose game the test goes on.
template <class Controller, class AI>
class OneBotFixture : public BotBattleFixture {
protected:
    explicit OneBotFixture(std::string kind) : BotBattleFixture(R"("maxBotCount": 1)", std::move(kind)) {
        stage.RunFor(0.5);
        // Without a target and with no rotation, the axes depend on the given way alone.
        mind.SetTarget(nullptr);
        bot.Object().SetRotation(NO_ROTATION);
    }

    void ExpectAlongWays(std::initializer_list<Steering> cases) {
        for (const Steering& each : cases) {
            // The path becomes a single corner, and the waypoint index must go back to 0 to point
            // at it.
            mind.Path.corners = {bot.Object().Position() + each.way};
            mind.CurrentWaypoint = 0;
            ExpectAxes(each);
        }
        mind.Path.corners.clear();
        // Compares with the last case again, so the list must not be empty and its last case
        // should have axes that differ from zero to tell anything.
        ExpectAxes(*std::prev(cases.end())); // without a way they stay
    }
    void ExpectAxes(const Steering& expected) {
        mind.Move(true);
        SCOPED_TRACE(fmt::format("{} {} {}", expected.way.x, expected.way.y, expected.way.z));
        EXPECT_NEAR(mind.XAxisControl(), expected.x, 0.001);
        EXPECT_NEAR(mind.YAxisControl(), expected.y, 0.001);
    }

    /// High above the map, where it finds no way and keeps its axes. Its last corner lies to the right.
    void PutOnPlatform() {
        // The block is 4 high and centred 2 below, so its top lies exactly at PLATFORM.
        AddBlock(PLATFORM - UP * 2.0f, {100, 4, 100});
        bot.MakeRespawn(PLATFORM + UP * 0.1f, NO_ROTATION, true);
        mind.Path.corners.clear();
        mind.CurrentWaypointPos = PLATFORM + Vector3(40, 0, 0);
        // Starts from axes at zero, so that later movement comes from the AI's own attempts to get
        // free.
        mind.Move(0, 0);
    }
    void AddBlock(const Vector3& middle, const Vector3& size) {
        SceneObject& block = master.Game().Create("Block");
        block.SetLayer(Layers::Terrain);
        block.SetPosition(middle);
        block.SetLocalScale(size);
        block.Add<BoxCollider>();
    }

    static constexpr Vector3 PLATFORM{0, 200, 0};
    // These are set up in order before the constructor's body runs: scope and bot need master,
    // mind needs bot. The casts to references throw if the kind given yields another controller or
    // AI.
    Player& master = AddMaster(1);
    App::Scope scope{master.Game()};
    Controller& bot = dynamic_cast<Controller&>(*Bots(master)[0]);
    AI& mind = dynamic_cast<AI&>(*bot.BotAI());
};

struct TrackedBotTest : OneBotFixture<TankBotController, TankBotAI> {
    TrackedBotTest() : OneBotFixture("tank") {}
};

TEST_F(TrackedBotTest, BacksOutOfAPatchOfGroundThatNoWayLeaves) {
    const Vector3 patch = *Navigation::NearestPoint(bot.Object().Position(), 10);
    const Vector3 goal = *Navigation::NearestPoint(patch * -1.0f, 30);
    for (const Vector3& side : {RIGHT, -RIGHT, FORWARD, -FORWARD}) {
        auto& fence = master.Game().Create("Fence").Add<NavObstacle>();
        // The cross product gives the direction along the fence: for RIGHT the size is (1, 4, 13),
        // for FORWARD (13, 4, 1). Set 6 m out on four sides, they overlap at the corners and close
        // the square.
        fence.size = Vector3(1, 4, 1) + 12.0f * glm::abs(glm::cross(side, UP));
        fence.Object().SetPosition(patch + side * 6.0f);
    }
    const auto isFencedIn = [&] { // once the fences stand in its way, and its own obstacle does not
        // Repeated at each poll, because the bot moves on between polls and must search from
        // inside the fences.
        bot.Object().SetPosition(patch);
        bot.SelfObstacle->SetEnabled(false);
        mind.PositionToMove = goal;
        mind.FindPath();
        return mind.Path.status == NavPath::Status::Partial;
    };
    EXPECT_TRUE(stage.RunUntil(isFencedIn, 1));
    EXPECT_TRUE(mind.IsIn(mind.StuckState));
}

struct WheeledBotTest : OneBotFixture<TankBotControllerZR, TankBotAIZR> {
    WheeledBotTest() : OneBotFixture("tank-zr") {}
};

TEST_F(WheeledBotTest, EasesOffInBendsButNotOnAClimb) {
    const BotSettingsZR& tuning = *BotSettings::GetInstanceOfType<BotSettingsZR>();
    bot.Object().Translate(UP * 60.0f); // clear of all obstacles
    // The ways with a bend are 50 long, so the sideways share is easy to read: 14 / 50 = 0.28 is
    // scaled by the multiplier, while 40 / 50 = 0.8 already gives full lock. The drive comes from
    // a different setting for a slight bend, a sharp one and a corner behind.
    ExpectAlongWays({{{0, 0, 50}, 0, 1},
                     {{14, 0, 48}, 0.28f * tuning.xAxisControlMultiplier, tuning.yAxisControlWaypointCloseX},
                     {{-40, 0, 30}, -1, tuning.yAxisControlWaypointFarX},
                     {{40, 0, -30}, 1, tuning.yAxisControlWaypointBack}});
    // One degree steeper than the limit, nose up. The same corner behind it now gets full drive in
    // place of the reduced one.
    bot.Object().SetRotation(FromEuler({-tuning.groundAngleMax - 1, 0, 0}));
    ExpectAlongWays({{{40, 0, -30}, 1, 1}});
}

TEST_F(WheeledBotTest, BacksOutWithItsNoseSwingingTowardsItsCorner) {
    PutOnPlatform();
    // The bot starts at z = 0 facing forwards, so a negative z means it has backed out.
    ASSERT_TRUE(stage.RunUntil([&] { return bot.Object().Position().z < -3; }, 8));
    // The corner lies to the right, at x = 40, so the nose must have swung to positive x.
    EXPECT_GT(bot.Object().Forward().x, 0.1f);
}

TEST_F(WheeledBotTest, GetsFreeFromAcrossANarrowLane) {
    PutOnPlatform();
    // The walls are 1 thick, so the lane is 5.6 wide and runs along x, across the bot. It counts
    // as free once it points within about 37 degrees of the lane, where forward x exceeds 0.8.
    for (const float z : {-3.3f, 3.3f}) AddBlock(PLATFORM + Vector3(0, 0, z), {100, 8, 1});
    EXPECT_TRUE(stage.RunUntil([&] { return std::abs(bot.Object().Forward().x) > 0.8f; }, 25));
}

TEST_F(WheeledBotTest, GetsFreeFromBetweenTwoWallsThatItJustFits) {
    PutOnPlatform();
    // Leaves 4.9 between the walls, 0.7 less than in the lane test.
    for (const float z : {-2.95f, 2.95f}) AddBlock(PLATFORM + Vector3(0, 0, z), {100, 8, 1});
    const auto isFree = [&] {
        mind.Path.corners = {PLATFORM + Vector3(4, 0, -4)}; // behind it, so that it keeps pressing against the wall
        mind.CurrentWaypoint = 0;
        return std::abs(bot.Object().Forward().x) > 0.8f;
    };
    EXPECT_TRUE(stage.RunUntil(isFree, 40));
}

TEST_F(WheeledBotTest, TakesOnlyConsumablesEffectsAndOnlyItsOwnKindsSettings) {
    const int attack = bot.Attack();
    // An effect from an Attack bonus must leave the value alone, while the same doubling from a
    // consumable must show.
    for (const auto& [source, expected] : {std::pair(BonusType::Attack, attack), {BonusType::Consumable, 2 * attack}}) {
        bot.ApplyEffect(
            {0, VehicleEffect::ParameterType::Attack, VehicleEffect::ModifierType::Product, 2, 10, 0, source, {}, 5});
        stage.RunFor(0.1);
        EXPECT_EQ(bot.Attack(), expected);
    }

    const auto& players = dynamic_cast<const TankControllerZR&>(*BattleController::MyVehicle());
    // The player's vehicle is of the ZR kind, so the ZR bot takes over its suspension value, and
    // the ZL one must be left without a shot sound.
    TankBotControllerZL tracked;
    master.Game().Create("spare").Add<TankBotControllerZR>().UpdateBotTemplates(*BattleController::MyVehicle());
    tracked.UpdateBotTemplates(*BattleController::MyVehicle());
    EXPECT_EQ(master.Game().Find("spare")->Get<TankBotControllerZR>()->suspSpring, players.suspSpring);
    EXPECT_FALSE(tracked.shotSound);
}

struct PlainTankBotTest : OneBotFixture<TankBotController, TankBotAI> {
    PlainTankBotTest() : OneBotFixture("tank") {}
};

TEST_F(PlainTankBotTest, TurnsItsTurretToItsTargetAndHitsAtOnce) {
    VehicleController& enemy = *BattleController::MyVehicle();
    const Vector3 place = enemy.Object().Position() + UP * 60.0f; // clear of all obstacles
    enemy.Object().SetPosition(place);
    // With the bot 20 m to the left of the enemy, the target lies at 90 degrees for a turret that
    // starts at 0.
    bot.Object().SetPosition(place - Vector3(20, 0, 0));
    bot.Turret()->SetLocalRotation(NO_ROTATION);
    mind.SetTarget(&enemy);
    // Called directly without running the stage, so neither vehicle falls from its height
    // meanwhile.
    for (int frame = 0; frame < 1000; ++frame) bot.TurretRotation();
    EXPECT_NEAR(bot.Turret()->LocalAngles().y, 90, 5);

    const int armor = enemy.Armor();
    EXPECT_TRUE(bot.PrimaryFire());
    EXPECT_FALSE(bot.PrimaryFire()) << "it reloads";
    stage.RunFor(0.5);
    EXPECT_LT(enemy.Armor(), armor);
}

TEST_F(PlainTankBotTest, TriesEachWayOutWhereBackingDoesNotFreeIt) {
    PutOnPlatform();
    // Closes a box of 4 by 6 inside, so no attempt can succeed and the bot has to go through its
    // whole sequence.
    for (const float side : {-1.f, 1.f}) {
        AddBlock(PLATFORM + Vector3(0, 0, side * 3.5f), {20, 8, 1});
        AddBlock(PLATFORM + Vector3(side * 2.5f, 0, 0), {1, 8, 20});
    }
    std::vector<Vector2> attempts; // turn and drive
    const auto hasTriedFour = [&] {
        const Vector2 axes(mind.XAxisControl(), mind.YAxisControl());
        // Moments without drive are skipped and an unchanged pair of axes counts once, so each
        // entry is a new attempt.
        if (axes.y != 0 && (attempts.empty() || attempts.back() != axes)) attempts.push_back(axes);
        return attempts.size() == 4;
    };
    // The result is not needed: with fewer than four attempts the match below fails.
    stage.RunUntil(hasTriedFour, 30);
    EXPECT_THAT(attempts, testing::ElementsAre(Vector2(1, -1), Vector2(1, 1), Vector2(-1, -1), Vector2(-1, 1)));
}

struct HelicopterBotTest : OneBotFixture<HelicopterBotController, HelicopterBotAI> {
    HelicopterBotTest() : OneBotFixture("helicopter") {}
};

TEST_F(HelicopterBotTest, FindsWaysInTheAirAndDivesAtTheirCorners) {
    mind.PositionToMove = Vector3(NAN);
    EXPECT_TRUE(mind.FindPath());
    // A corner ahead gives its share of the distance, with down as positive y: 60 of 100 is 0.6.
    // One behind gives full deflection by sign, and x = 0 there turns left.
    ExpectAlongWays({{{0, 0, 100}, 0, 0},
                     {{0, -60, 80}, 0, 0.6f},
                     {{60, 0, 80}, 0.6f, 0},
                     {{10, -10, -90}, 1, 1},
                     {{0, 10, -90}, -1, -1}});
}

TEST_F(HelicopterBotTest, FindsAWayFarBelowItAlsoWhereAWallHasStoppedIt) {
    constexpr float LOWEST_START = 92;
    for (const Vector3& place : {Vector3(0, LOWEST_START, 0), Vector3(345, LOWEST_START, -345), {-345, 140, 345}}) {
        bot.Object().SetPosition(place);
        mind.PositionToMove = {0, 100, 50};
        ASSERT_TRUE(mind.FindPath()) << place.x;
        // The goal's height is 100, yet from a start at 92 the last corner must lie below 72.
        EXPECT_LT(mind.Path.corners.back().y, place.y - 20) << "it would creep";
    }
}

TEST_F(HelicopterBotTest, HoversOnlyWhileItCanHitItsTarget) {
    VehicleController& enemy = *BattleController::MyVehicle();
    mind.SetBotBehaviour(mind.FighterBehaviour);
    for (const float aside : {0.f, 10.f}) {
        // Always returns false, so that the stage runs the full second while each poll puts both
        // back in place. The corner 1000 m ahead gives the bot a way to fly on.
        const auto aim = [&] {
            bot.Object().SetPosition(PLATFORM);
            bot.Object().SetRotation(NO_ROTATION);
            enemy.Object().SetPosition(PLATFORM + FromEuler(0, aside, 0) * Vector3(0, 0, 100));
            mind.SetTarget(&enemy);
            mind.Path.corners = {PLATFORM + FORWARD * 1000.0f};
            mind.CurrentWaypoint = 0;
            return false;
        };
        stage.RunUntil(aim, 1);
        EXPECT_TRUE(mind.BotTargetAimed()) << aside;
        // At 10 degrees aside the target is still aimed, but about 17 m off the line at 100 m, so
        // the bot must not stop for it.
        EXPECT_EQ(mind.IsIn(mind.StopState), aside == 0) << aside;
    }
}

struct AircraftBotTest : OneBotFixture<AircraftBotController, AircraftBotAI> {
    AircraftBotTest() : OneBotFixture("aeroplane") {}
};

TEST_F(AircraftBotTest, SteersWithHalfItsStickAtPointsWithinTheZone) {
    // Half the share of the distance: 300 of 500 is 0.6, so the stick goes to 0.3, and upwards is
    // negative. A point straight behind gives no deflection. Throttle is distance over 1000, so
    // 500 m gives 0.5 and 1500 m is capped at 1.
    for (const Steering& each : {Steering{{300, 0, 400}, 0.3f, 0}, {{0, 900, 1200}, 0, -0.3f}, {{0, 0, -100}, 0, 0}}) {
        mind.PositionToMove = bot.Object().Position() + each.way;
        ExpectAxes(each);
        EXPECT_NEAR(bot.ThrottleLevelInputAxis(), std::min(glm::length(each.way) / 1000, 1.f), 0.001);
    }
    const Bounds zone = Map::OutOfMapWarningCol()->Bounds();
    for (int draw = 0; draw < 20; ++draw) {
        // Clearing the target first makes the next call a change of target in each round.
        mind.SetTarget(nullptr);
        mind.SetTarget(BattleController::MyVehicle());
        // The closest point of a point inside is the point itself, so the distance is 0 within the
        // zone.
        EXPECT_LT(glm::distance(zone.ClosestPoint(mind.TargetPosition()), mind.TargetPosition()), 0.1);
    }
}

struct SpaceshipBotTest : OneBotFixture<SpaceshipBotController, SpaceshipBotAI> {
    SpaceshipBotTest() : OneBotFixture("spaceship") {}
};

TEST_F(SpaceshipBotTest, LiftsItsNoseFromTheGroundThoughItsGoalLiesStraightBehindIt) {
    // Wide enough that the ship cannot get 50 m away by slipping over an edge.
    AddBlock(PLATFORM - UP * 2.0f, {400, 4, 400});
    // A pitch of 90 points the nose straight down.
    bot.MakeRespawn(PLATFORM + UP * 6.0f, FromEuler({90, 0, 0}), true);
    const auto hasLeft = [&] {
        mind.SetTarget(nullptr);
        // Moved along at each poll, so the goal stays exactly behind the ship however it turns.
        mind.PositionToMove = bot.Object().Position() - bot.Object().Forward() * 100.0f;
        return glm::distance(bot.Object().Position(), PLATFORM) > 50;
    };
    EXPECT_TRUE(stage.RunUntil(hasLeft, 15));
}

/// The parameter is the kind.
struct BotCopyTest : BotBattleFixture, testing::WithParamInterface<const char*> {
    // GetParam is static in GoogleTest, so it may be called here before the parameter base is
    // constructed.
    BotCopyTest() : BotBattleFixture(R"("maxBotCount": 4)", GetParam()) {}
};

TEST_P(BotCopyTest, ShowsItsShotsAndGoesOnUnderTheNextMaster) {
    Player& master = AddMaster(4);
    stage.RunFor(1.5);
    Player& guest = AddInBattle({.isAtDesk = true});                    // the lowest quality shows no shells of others
    stage.Await("the copies", [&] { return Bots(guest).size() == 4; }); // some may be down by now
    const Vehicles copies = Bots(guest);
    // Asks in the guest's game, so a gun that is reloading there shows that the shot has reached
    // the copy.
    const auto isReloading = [&](const Ref<VehicleController>& bot) {
        return guest.In([&] { return bot && !bot->GetWeapon(bot->DefaultShellType())->IsReloaded; });
    };
    stage.Await(
        "a shot", [&] { return std::ranges::any_of(copies, isReloading); }, 90);
    // Must follow the wait directly: with no time passed, one of the copies is still reloading and
    // find_if cannot come back empty.
    const auto shooter = *std::ranges::find_if(copies, isReloading);
    stage.Await("the reload", [&] { return !isReloading(shooter); });

    master.Kill();
    stage.Await("the next master", [&] { return guest.In(Rooms::IsMaster); });
    // The shooter may be down when the master changes, and its place is only worth noting once it
    // is alive.
    stage.Await("its next life", [&] { return shooter->IsAvailable(); });
    const Vector3 place = shooter->Object().Position();
    stage.Await(
        "its way", [&] { return glm::distance(shooter->Object().Position(), place) > 15; }, 30);
}

INSTANTIATE_TEST_SUITE_P(Kinds, BotCopyTest, testing::Values("tank-zl", "tank-zr", "aeroplane", "helicopter"));

} // namespace
