/*
 * Drives whole ground vehicles by keys or touches in simulated battles. The first group runs the
 * same course, climbs, rolls and fights with each row of a table of kinds; the groups after it
 * check what is special to one kind. A test mostly compares the owner's vehicle with its copy in
 * another player's game, which lags behind and is built in part differently. Several players need
 * several slabs, which Drive lays, while obstacles stand just in the game that they were added to.
 */
#include "engine/audio/Audio.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelCollider.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/map/Map.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/ground/CarController.h"
#include "game/vehicles/ground/GroundFixture.h"
#include "game/vehicles/ground/TankControllerZL.h"
#include "game/vehicles/ground/TankControllerZR.h"
#include "game/weapons/aiming/IAimingController.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/super/ATGWMissile.h"

using namespace engine;
using namespace game;

namespace {

// A new kind of vehicle gets all the shared tests by one more row with these values.
struct GroundKind {
    const char* kind;
    float topSpeed;    ///< metres a second
    float copyLag;     ///< metres that a copy is behind at most, at that speed and through a turn
    const char* wheel; ///< one that is seen to turn
    const char* fireKey;
};

class GroundVehicles : public GroundFixture, public testing::WithParamInterface<GroundKind> {
protected:
    GroundVehicles() : GroundFixture(GetParam().kind) {}
};

// clang-format off
constexpr GroundKind GROUND_KINDS[] = {
    {"tank",    9,     3, "Wheel2",         "Space"},
    {"tank-zl", 9,     3, "Wheel2",         "Space"},
    {"tank-zp", 9,     3, "Wheel2",         "Space"},
    {"tank-zr", 12.5f, 3, "Tyre",           "Space"},
    {"car",     15,    5, "RearLeft",       "Left Ctrl"},
};
// clang-format on
INSTANTIATE_TEST_SUITE_P(Kinds, GroundVehicles, testing::ValuesIn(GROUND_KINDS), [](const auto& row) {
    // Test names may not hold a dash, so "tank-zl" becomes "tankzl".
    std::string name = row.param.kind;
    std::erase(name, '-');
    return name;
});

TEST_P(GroundVehicles, DriveACourseWithTheirCopyCloseBehind) {
    Player& driver = Drive();
    // Far from the course, but on the same level, so that the copy drives past nothing.
    Player& viewer = Drive(-80, 80);
    const SceneObject& own = Vehicle(driver).Object();
    const VehicleController& copy = Seen(viewer, Id(driver));
    float widestGap = 0;
    // Measured before each frame of the whole course, not just at its end, so a short slip of the
    // copy counts as well.
    viewer.beforeFrame = [&] {
        widestGap = std::max(widestGap, glm::distance(own.Position(), copy.Object().Position()));
    };

    // Four seconds are enough for each kind to reach its top speed, and it must keep to its line
    // meanwhile.
    Steer(driver, {"W"}, 4);
    EXPECT_NEAR(Speed(driver), GetParam().topSpeed, 0.4f);
    EXPECT_NEAR(viewer.In([&] { return copy.LocalVelocity().z; }), GetParam().topSpeed, 0.5f);
    EXPECT_NEAR(own.Position().x, 0, 0.5f);
    const SceneObject& wheel = *copy.Object().FindBelow(GetParam().wheel);
    const Quaternion spin = wheel.LocalRotation();
    // Short on purpose: an angle between two rotations never exceeds 180 degrees, so after a
    // longer run a wheel could seem to have hardly turned.
    Steer(driver, {"W", "D"}, 0.06);
    EXPECT_GT(Angle(spin, wheel.LocalRotation()), 20);

    Steer(driver, {"W", "D"}, 1.2);
    EXPECT_GT(own.Forward().x, 0.6f);
    // From full speed forward it must first brake and then still have time to reverse.
    Steer(driver, {"S"}, 4);
    EXPECT_LT(Speed(driver), -3);
    EXPECT_GT(own.Up().y, 0.99f);
    EXPECT_LT(widestGap, GetParam().copyLag);

    Steer(driver, {"E"}, 0.5);
    // With the key up the turret comes to rest, so that the copy can catch up to within half a
    // degree.
    Steer(driver, {}, 1);
    const float yaw = Vehicle(driver).Turret()->LocalAngles().y;
    EXPECT_NEAR(yaw, 45, 20);
    EXPECT_NEAR(copy.Turret()->LocalAngles().y, yaw, 0.5f);
    // The hook refers to locals of this test and must not outlive them.
    viewer.beforeFrame = {};
}

TEST_P(GroundVehicles, ClimbARampButNoCliff) {
    Player& driver = Drive();
    const SceneObject& own = Vehicle(driver).Object();
    // Foot and slope are centred at ground level, so their lower halves are buried. The foot
    // carries a vehicle to about 2.3 m before the 60 degree face rises out of it; anything above 3
    // m has therefore climbed the slope itself.
    SceneObject& foot = AddSlab(driver, {20, 1, 120}); // lifts its nose first
    foot.SetPosition({0, HEIGHT, -49});
    foot.SetAngles({-20, 0, 0});
    for (const auto& [degrees, isClimbed] : {std::pair{20.f, true}, {60.f, false}}) {
        if (!isClimbed && Vehicle(driver).Object().GetBelow<WheelCollider>()) break; // real wheels take a run at it
        SceneObject& slope = AddSlab(driver, {20, 1, 120});
        slope.SetPosition({0, HEIGHT, -45});
        slope.SetAngles({-degrees, 0, 0});
        Steer(driver, {"W"}, 5);
        EXPECT_EQ(own.Position().y > HEIGHT + 3, isClimbed) << degrees << ": " << own.Position().y;
        EXPECT_GT(own.Up().y, 0.75f);
        // Keys up before the way is cleared, or it would start the next case with a run.
        Steer(driver, {}, 0.1);
        driver.In([&] { Destroy(slope); });
        // Lets the slope go before the vehicle is put back near it.
        stage.Frame();
        MoveTo(driver, {0, HEIGHT + 1, -60});
    }
}

TEST_P(GroundVehicles, StayOnTheGroundWhenTheySteerToAndFroAgainstAWall) {
    Player& driver = Drive();
    const SceneObject& own = Vehicle(driver).Object();
    // Its near face is at z = -47, and it reaches 30 m up, far too high to get over.
    AddSlab(driver, {60, 40, 4}).SetPosition({0, HEIGHT + 10, -45});
    Steer(driver, {"W"}, 3);
    for (int turn = 0; turn < 40; ++turn) {
        // W is in both sets, so it stays down and the vehicle pushes without a break while just
        // its steering changes. An upward part of 0.85 allows a lean of about 32 degrees.
        Steer(driver, {"W", turn % 2 == 0 ? "A" : "D"}, 0.5);
        ASSERT_GT(own.Up().y, 0.85f) << turn;
    }
}

TEST_P(GroundVehicles, BackOutOfAGapThatIsTooNarrow) {
    Player& driver = Drive();
    const SceneObject& own = Vehicle(driver).Object();
    const float width = Part(driver, "Bumper").Get<BoxCollider>()->Size().x;
    // The wall ends at -width / 2, and the post begins at width / 2 + 0.3 - 0.4 = width / 2 - 0.1.
    // The gap is thus 0.1 m narrower than the bumper, whatever the width of the kind.
    AddSlab(driver, {2, 20, 40}).SetPosition({-width / 2 - 1, HEIGHT + 8, -50});
    AddSlab(driver, {0.8f, 20, 0.8f}).SetPosition({width / 2 + 0.3f, HEIGHT + 8, -48});
    Steer(driver, {"W"}, 4);
    // It must get stuck between them and not be squeezed upwards.
    EXPECT_LT(own.Position().y, HEIGHT + 0.5f);
    const float deepest = own.Position().z;
    Steer(driver, {"S"}, 3);
    EXPECT_LT(own.Position().z, deepest - 3);
}

TEST_P(GroundVehicles, RollBackFromTheirSideAndRoof) {
    Player& driver = Drive();
    SceneObject& own = Vehicle(driver).Object();
    // Its face is at x = 2.2.
    AddSlab(driver, {2, 20, 40}).SetPosition({3.2f, HEIGHT + 10, -60}); // near enough to lean against it
    for (const float roll : {90.f, -90.f, 180.f}) {
        driver.In([&] {
            // Set down by hand at each roll, just above the ground, in the game where its physics
            // run.
            own.SetPosition({0, HEIGHT + 2, -60});
            own.SetAngles({0, 0, roll});
        });
        stage.RunFor(4);
        EXPECT_GT(own.Up().y, 0.7f) << roll;
    }
}

TEST_P(GroundVehicles, ShootEachOtherToWrecksThatSinkAndComeBack) {
    Player& shooter = Drive(0, -20);
    Player& victim = Drive(1, 20);
    const VehicleController& target = Vehicle(victim);
    const SceneObject& copy = Seen(shooter, Id(victim)).Object();
    // Fetched while it still hangs on the copy: at death it is detached, and Child would not find
    // it.
    const SceneObject& wreck = *copy.Child("Wreck");
    EXPECT_TRUE(Vehicle(shooter).TargetAimed());

    Hold(shooter, GetParam().fireKey, 0.1);
    stage.RunFor(1.2);
    // Both games must know of the damage, the victim's own and the shooter's with his copy.
    EXPECT_LT(target.Armor(), target.MaxArmor() - 150);
    EXPECT_LT(Seen(shooter, Id(victim)).Armor(), target.MaxArmor() - 150);

    Hit(shooter, victim, DEADLY);
    ASSERT_TRUE(wreck.IsActive());
    // Free of the copy, it can stay behind when the vehicle respawns elsewhere.
    EXPECT_EQ(wreck.Parent(), nullptr);
    EXPECT_TRUE(wreck.GetBelow<MeshRenderer>()->IsEnabled());
    const float height = wreck.Position().y;
    stage.RunFor(1);
    // It sinks by a third of a metre in a second.
    EXPECT_NEAR(height - wreck.Position().y, 0.33f, 0.01f);

    AwaitRespawn(victim);
    stage.RunFor(1);
    EXPECT_FALSE(wreck.IsActive());
    // Back on the copy, so that it is there for the next death.
    EXPECT_EQ(wreck.Parent(), &copy);
    EXPECT_LT(glm::distance(copy.Position(), target.Object().Position()), 0.5f);
    Steer(victim, {"W"}, 1);
    EXPECT_GT(Speed(victim), 3); // it has found the ground again
}

TEST_P(GroundVehicles, ThatDieAndRespawnWhileAJoinerLoadsThemLeaveHimNoWreck) {
    Player& victim = Drive();
    const int id = Id(victim);
    Player& joiner = AddInHangar();
    joiner.ChooseBattle("scnb_zgm_factory", false);
    // Waits just until the copy exists; its set-up is still under way, which is the moment that
    // this test needs.
    stage.Await("the copy", [&] { return joiner.In([&] { return BattleController::FindVehicle(id) != nullptr; }); });
    const VehicleController& copy = Seen(joiner, id);
    const SceneObject& wreck = *copy.Object().Child("Wreck");

    // While he is frozen, the death and the respawn pile up and reach him together, before his
    // copy is ready.
    joiner.isFrozen = true;
    Hit(victim, victim, DEADLY);
    // Respawned by hand, as the usual wait would let the joiner's loading fall out of the picture.
    victim.In([&] { Vehicle(victim).MakeRespawn(true); });
    stage.RunFor(0.1);
    joiner.isFrozen = false;
    stage.Await("the end of its set-up", [&] { return copy.IsInitialized(); });
    EXPECT_EQ(copy.Armor(), copy.MaxArmor());
    // Time for a late wreck to show itself.
    stage.RunFor(0.5);
    EXPECT_FALSE(wreck.IsActive());
    EXPECT_TRUE(copy.IsAvailable());
    EXPECT_LT(glm::distance(copy.Object().Position(), Vehicle(victim).Object().Position()), 1);
}

// ---- The plain tank

class PlainTank : public GroundFixture {
protected:
    PlainTank() : GroundFixture("tank") {}
};

TEST_F(PlainTank, IsHeardWhenItRamsAnotherButNotWhenItLeansOnIt) {
    Player& player = Drive();
    // The one to be rammed, 25 m ahead; nobody steers it.
    Drive(0, -35);
    // Counts the knocks so far, so an unchanged number later means that none was added.
    const auto knocks = [&] {
        return player.In([] {
            return std::ranges::count_if(Audio::Starts(),
                                         [](const auto& start) { return start.clip.starts_with("CollisionMetal"); });
        });
    };
    // Three seconds cover the way and the impact. In the two after them the tank still pushes, but
    // without a new knock.
    Steer(player, {"W"}, 3);
    const auto heard = knocks();
    EXPECT_GT(heard, 0);
    Steer(player, {"W"}, 2);
    EXPECT_EQ(knocks(), heard);
}

// ---- The tracked tank of the ZL line

class TankZL : public GroundFixture {
protected:
    TankZL() : GroundFixture("tank-zl") {}
};

TEST_F(TankZL, FollowsItsControlsWithInertia) {
    Player& player = Drive();
    const auto& tank = dynamic_cast<TankControllerZL&>(Vehicle(player));
    struct Case {
        bool xAxis;
        float from, control, perSecond;
    };
    // Rates for the way ahead are 1.5 a second to build up, 0.45 of that to die down and five
    // times as much to reverse; for turning they are 4, 1.2 times and five times. The sign of the
    // old value makes no difference, and -1 to -0.5 counts as dying down.
    const Case cases[] = {{false, 0, 1, 1.5f},   {false, 1, 0, -0.675f},    {false, -1, -0.5f, 0.675f},
                          {false, 1, -1, -7.5f}, {false, -0.1f, -1, -1.5f}, {true, 0, 1, 4},
                          {true, 1, 0, -4.8f},   {true, 1, -1, -20}};
    for (const Case& row : cases) {
        const float step = row.xAxis ? tank.xAxisAccelerationStep : tank.yAxisAccelerationStep;
        const float inertia = row.xAxis ? tank.xAxisInertion : tank.yAxisInertion;
        const float next = player.In([&] { return tank.Accelerate(row.from, row.control, step, inertia, row.xAxis); });
        // One call covers one physics step, so the change is divided by its length to get the
        // rate.
        EXPECT_NEAR((next - row.from) / Time::FIXED_DELTA, row.perSecond, 0.001f) << row.from << " to " << row.control;
    }

    Steer(player, {"D"}, 1);
    // That is 1.215 radians a second, about 70 degrees.
    EXPECT_NEAR(TurnRate(player), 9 * 4.5f * 0.03f, 0.15f);
    EXPECT_NEAR(player.In([&] { return tank.ZoomRotationSpeed(); }), 20, 0.01f);
    Steer(player, {}, 1.5);
    EXPECT_NEAR(TurnRate(player), 0, 0.01f);

    // With this setting, D in reverse turns the other way, so the rate becomes negative.
    player.In([] { *ProfileInfo::isInvert = true; });
    Steer(player, {"S", "D"}, 1);
    EXPECT_LT(TurnRate(player), -0.9f);
}

TEST_F(TankZL, RunsItsTracksRaisesDustAndLeavesMarks) {
    Player& player = Drive();
    // The track does not move as a mesh; its texture slides, and this reads how far.
    const auto trackOffset = [&] {
        return Part(player, "TrackLeft").Get<Renderer>()->SharedMaterial()->GetTextureUse("_MainTex").offset.y;
    };
    Steer(player, {"W"}, 1);
    const float offset = trackOffset();
    Steer(player, {"W"}, 0.04);
    EXPECT_GT(std::abs(trackOffset() - offset), 0.1f);
    const auto* dust = Part(player, "DustLeft").GetBelow<ParticleSystem>();
    ASSERT_TRUE(dust);
    EXPECT_TRUE(dust->IsPlaying());
    // Long enough for the tank to stop and the dust to die down with it.
    Steer(player, {}, 2.5);
    EXPECT_FALSE(dust->IsPlaying());

    const Mesh& marks = *player.Game().Find("Skidmarks")->Get<MeshRenderer>()->mesh;
    // Marks lie 0.03 m above the slab to stay visible on it, and the tracks run less than 2.2 m
    // from the middle. Unused corners of the mesh fall outside these bounds.
    const auto isBehindIt = [](const Vector3& at) {
        return std::abs(at.y - HEIGHT - 0.03f) < 0.01f && std::abs(at.x) < 2.2f;
    };
    // Two tracks with four corners for each of 20 sections, 160 in all.
    EXPECT_GT(std::ranges::count_if(marks.vertices, isBehindIt), 2 * 4 * 20);
}

TEST_F(TankZL, RocksWhenItPullsAwayAndItsBarrelReturnsFromAnInterruptedRecoil) {
    Player& player = Drive();
    Steer(player, {"Space"}, 0.1);
    EXPECT_LT(Part(player, "Barrel").LocalPosition().z, -0.3f);
    // Pulling away starts while the barrel is still on its way back. The body rears up by about
    // 2.2 degrees, as a negative angle lifts the nose.
    Steer(player, {"W"}, 0.26);
    EXPECT_NEAR(DeltaAngle(0, Part(player, "Body").LocalAngles().x), -2.2f, 0.3f);
    stage.RunFor(1.5);
    EXPECT_NEAR(Part(player, "Barrel").LocalPosition().z, 0, 0.001f);
}

TEST_F(TankZL, SwaysAndRaisesOneCloudOfDustWhileItPitches) {
    Player& player = Drive();
    SceneObject& own = Vehicle(player).Object();
    // Counts the dust clouds that play at this moment, by their name.
    const auto clouds = [&] {
        return std::ranges::count_if(player.Game().FindAll<ParticleSystem>(), [&](const ParticleSystem* dust) {
            return dust->Object().name == "Dust" && dust->IsPlaying();
        });
    };
    const auto pitch = [&](float rate) {
        // Holds the tank in the air, level and without speed, before each frame. Otherwise it
        // would fall and turn over, and the tilt of the body would not come from the pitch rate
        // alone.
        player.beforeFrame = [&] {
            own.SetPosition({0, HEIGHT + 5, -60});
            own.SetRotation(NO_ROTATION);
            own.Get<RigidBody>()->SetVelocity({});
            own.Get<RigidBody>()->SetAngularVelocity({rate, 0, 0});
        };
        stage.RunFor(0.3);
        player.beforeFrame = {};
        return Angle(Part(player, "Body").LocalRotation(), NO_ROTATION);
    };
    // The dust of the landing must be gone before clouds are counted.
    stage.RunFor(2);
    ASSERT_EQ(clouds(), 0);
    EXPECT_LT(pitch(-1), 0.5f); // only positive rates tilt it
    const auto burst = clouds();
    EXPECT_TRUE(burst == 1 || burst == 2) << burst;
    EXPECT_GT(pitch(1), 3);
    // The second pitch comes while the dust of the first is in the air and must not add another
    // cloud.
    EXPECT_LE(clouds(), burst);
}

TEST_F(TankZL, SmokesAtHalfItsArmourAndBurnsAtAQuarter) {
    Player& player = Drive();
    VehicleController& tank = Vehicle(player);
    for (const auto& [percent, smokes, burns] : {std::tuple{60, false, false}, {50, true, false}, {25, true, true}}) {
        // Takes off just what is above the wanted share: from 60 to 50 percent it costs a tenth of
        // the full armour.
        Hit(player, player, tank.Armor() - tank.MaxArmor() * percent / 100);
        EXPECT_EQ(Part(player, "Fumes").IsActive(), smokes) << percent;
        EXPECT_EQ(Part(player, "Flames").IsActive(), burns) << percent;
    }
    // Read at a quarter of the armour, as the colours follow the damage.
    EXPECT_NEAR(Part(player, "Flames").Get<ParticleSystem>()->startColor.g, 0.3525f, 0.001f);
    EXPECT_NEAR(Part(player, "Fumes").Get<ParticleSystem>()->startColor.g, 0.0875f, 0.001f);
    Hit(player, player, DEADLY);
    // A wreck no longer smokes this way.
    EXPECT_FALSE(Part(player, "Fumes").IsActive());
}

// ---- The tank of the ZP line

TEST_F(TankZL, StaysLevelWhenItAndAnotherDriveAgainstEachOther) {
    Player& player = Drive(0, -60);
    Player& other = Drive(0, -35);
    // Turned round to face the first tank, 25 m away.
    other.In([&] { Vehicle(other).Object().SetAngles({0, 180, 0}); });
    float steepest = 1;
    // Keeps the lowest upward part of the whole run; 0.95 is a lean of about 18 degrees.
    player.beforeFrame = [&] { steepest = std::min(steepest, Vehicle(player).Object().Up().y); };
    // With zero seconds the key goes down and no time passes, so both tanks set off together in
    // the next call.
    Steer(other, {"W"}, 0);
    Steer(player, {"W"}, 4);
    EXPECT_GT(steepest, 0.95f);
    player.beforeFrame = {};
}

class TankZP : public GroundFixture {
protected:
    TankZP() : GroundFixture("tank-zp") {}
};

TEST_F(TankZP, HitsByItsRayWhatItDoesNotAimAt) {
    Player& shooter = Drive(0, -20);
    Player& victim = Drive(0, 20);
    shooter.In([&] {
        // With no target, a hit can come from the ray along the barrel alone.
        Vehicle(shooter).AimingController()->SetTarget(nullptr);
        EXPECT_TRUE(Vehicle(shooter).PrimaryFire());
        // The first shot has emptied the gun, so a second at once is refused.
        EXPECT_FALSE(Vehicle(shooter).PrimaryFire());
    });
    stage.RunFor(0.5);
    const int armor = Vehicle(victim).Armor();
    EXPECT_LT(armor, Vehicle(victim).MaxArmor());
    EXPECT_EQ(Seen(shooter, Id(victim)).Armor(), armor);

    // Turns the turret off the victim. The time after that lets the gun reload, which the next
    // PrimaryFire proves by being accepted.
    Steer(shooter, {"E"}, 1);
    Steer(shooter, {}, 2.5);
    EXPECT_TRUE(shooter.In([&] { return Vehicle(shooter).PrimaryFire(); }));
    stage.RunFor(0.5);
    // This shot went past, so the armour is as it was: without a target the barrel decides.
    EXPECT_EQ(Vehicle(victim).Armor(), armor);
}

TEST_F(TankZP, IsPressedDownAndDoesNotDriveInTheAir) {
    Player& player = Drive();
    // 25 m up. In the 0.4 s that follow it falls about 8 m and is still well clear of the slab.
    player.In([&] { Vehicle(player).MakeRespawn({0, HEIGHT + 25, 0}, NO_ROTATION, false); });
    stage.RunFor(0.06);
    Steer(player, {"W"}, 0.34);
    const Vector3 velocity = player.In([&] { return Vehicle(player).Velocity(); });
    // A push of 90 is added to gravity, so after 0.06 + 0.34 = 0.4 s it falls at about 40 metres a
    // second.
    EXPECT_NEAR(velocity.y, -(90 + 9.81f) * 0.4f, 5);
    EXPECT_NEAR(velocity.z, 0, 0.5f);
}

// ---- The wheeled tank of the ZR line

class TankZR : public GroundFixture {
protected:
    TankZR() : GroundFixture("tank-zr") {}
    static TankControllerZR& Tank(Player& player) { return dynamic_cast<TankControllerZR&>(Vehicle(player)); }
    // The wheel collider under a named wheel.
    static const WheelCollider& Spring(Player& player, std::string_view wheel) {
        return *Part(player, wheel).GetBelow<WheelCollider>();
    }
};

TEST_F(TankZR, TurnsOnTheSpotByItsSteeringAxlesAndBrakesAgainstItsWay) {
    Player& player = Drive();
    // Nobody drives yet, so the brakes hold it.
    EXPECT_GT(Spring(player, "FrontLeft").brakeTorque, 0);
    const Vector3 start = Tank(player).Object().Position();
    Steer(player, {"A"}, 2.5);
    EXPECT_TRUE(Tank(player).IsRotateOnPlace());
    EXPECT_FLOAT_EQ(Spring(player, "FrontLeft").steerAngle, -40);
    // The tyre's rotation holds its rolling too. Where its axle points is free of that, so the
    // turn from RIGHT to the axle gives the steering alone: 30 degrees for the eye, while the
    // collider steers by 40.
    EXPECT_NEAR(DeltaAngle(0, ToEuler(FromTo(RIGHT, Part(player, "FrontLeft/Tyre").LocalRotation() * RIGHT)).y), -30,
                0.1f);
    // The middle wheels neither drive nor brake during this turn; they just roll along.
    EXPECT_EQ(Spring(player, "MiddleLeft").motorTorque, 0);
    EXPECT_EQ(Spring(player, "MiddleLeft").brakeTorque, 0);
    EXPECT_LT(TurnRate(player), -0.7f);
    // On the spot does not mean without any drift, but it stays within 8 m.
    EXPECT_LT(glm::distance(start, Tank(player).Object().Position()), 8);

    Steer(player, {"W"}, 2);
    EXPECT_FALSE(Tank(player).IsRotateOnPlace());
    // The factor 3.6 makes kilometres an hour of metres a second; 12.5 would read 45.
    EXPECT_FLOAT_EQ(Tank(player).CurrentSpeed(), Tank(player).speed * 3.6f);
    const auto tailLight = [&] {
        return Part(player, "LampLeft").Get<Renderer>()->SharedMaterial()->GetColor("_TintColor").a;
    };
    EXPECT_FLOAT_EQ(tailLight(), 0.2f);
    // Short enough that it still rolls forward, so S brakes and the tail light goes from 0.2 to
    // nearly 1.
    Steer(player, {"S"}, 0.6);
    EXPECT_GT(Spring(player, "RearRight").brakeTorque, 0);
    EXPECT_NEAR(tailLight(), 1, 0.1f);
}

TEST_F(TankZR, GoesNoFasterAfterAWallHeldItAndRollsOutWhenNobodyDrives) {
    Player& player = Drive();
    SceneObject& wall = AddSlab(player, {20, 20, 4});
    wall.SetPosition({0, HEIGHT + 8, -45});
    // Held for six seconds with the key down, it must not store up drive that is set free when the
    // wall goes.
    Steer(player, {"W"}, 6);
    player.In([&] { Destroy(wall); });
    // W is still down from before. The top speed is 12.5, and each second is checked, as an
    // overshoot could be brief.
    for (int second = 0; second < 5; ++second) {
        stage.RunFor(1);
        EXPECT_LT(Speed(player), 12.7f);
    }
    Steer(player, {"W", "D"}, 3);
    EXPECT_GT(Speed(player), 11.6f); // its outer wheels drive on
    Steer(player, {}, 8);
    EXPECT_LT(Speed(player), 0.1f);

    // Lifted 20 m, it falls about 5 m in a second and reaches nearly 9.81 metres a second if no
    // spring or brake holds it.
    player.In([&] { Tank(player).Object().Translate({0, 20, 0}); });
    stage.RunFor(1);
    EXPECT_LT(player.In([&] { return Tank(player).Velocity().y; }), -9.5f); // it falls freely
}

TEST_F(TankZR, HasACopyWithoutWheelPhysicsThatWaitsOutOfSightAfterARespawn) {
    Player& owner = Drive();
    Player& viewer = Drive(30, 0);
    const VehicleController& copy = Seen(viewer, Id(owner));
    EXPECT_FALSE(copy.Object().GetBelow<WheelCollider>());
    // Without colliders to carry them, the wheels of the copy must still stand at the right height
    // above the slab.
    EXPECT_NEAR(copy.Object().FindBelow("Tyre")->Position().y, HEIGHT + 0.65f, 0.02f);

    Hit(viewer, owner, DEADLY);
    stage.Await("the copy's next life", [&] { return copy.IsAvailable(); });
    stage.RunFor(0.26);
    // Parked far off the map for a moment after the respawn, so that nobody sees it glide from the
    // old place to the new one. 0.3 s later it is with its owner.
    EXPECT_EQ(copy.Object().Position().x, 10000);
    stage.RunFor(0.3);
    EXPECT_LT(glm::distance(copy.Object().Position(), Vehicle(owner).Object().Position()), 1);
}

TEST_F(TankZR, RollsBackFromItsRoofWhicheverWayItFaces) {
    Player& driver = Drive();
    SceneObject& own = Vehicle(driver).Object();
    // Headings between the axes are among them, as a roll about a fixed axis would pass at 0 and
    // fail at 40.
    for (const float heading : {0.f, 40.f, 200.f, 330.f}) {
        driver.In([&] {
            own.SetPosition({0, HEIGHT + 3.8f, -60});
            own.SetAngles({0, heading, 180});
        });
        stage.RunFor(4);
        EXPECT_GT(own.Up().y, 0.9f) << heading;
    }
}

TEST_F(TankZR, HasAMountForEachSuperWeaponAndLaunchesMissilesFromLeftAndRightInTurn) {
    Player& player = Drive();
    // The kit and the missile are used directly here, so the player's game must be the current one
    // throughout.
    const App::Scope scope(player.Game());
    BodykitController& kit = *Tank(player).BodykitController();
    EXPECT_TRUE(kit.MachineGun() && kit.AGS() && kit.ATGW());
    const ATGWMissile missile;
    for (const char* point : {"ShotPoint_ptur_L", "ShotPoint_ptur_R", "ShotPoint_ptur_L"}) {
        // Each call moves on to the other side, so asking has an effect, and the order of the
        // names matters.
        EXPECT_EQ(Tank(player).GetShotPoint(missile)->name, point);
    }
}

TEST_F(TankZR, LightsItsHeadLampsOnADarkMapUpToAnObstacle) {
    Player& viewer = Drive(30, 0);
    Player& owner = Drive();
    const SceneObject& lamp = *Seen(viewer, Id(owner)).Object().FindBelow("BeamLeft");
    ASSERT_TRUE(lamp.IsActive());
    const ParticleSystem& beam = *lamp.Get<ParticleSystem>();
    // Read before the obstacle is there, as the beam gets brighter when it is cut short.
    const float alpha = beam.startColor.a;
    // A cube of 1 m whose near face is about 2.25 m from the lamp, in the viewer's game, where the
    // beam is drawn.
    AddSlab(viewer, {1, 1, 1}).SetPosition(lamp.Position() + lamp.Forward() * 2.75f);
    stage.RunFor(0.1);
    EXPECT_NEAR(beam.colorOverLifetime.alphas.back().time, 0.5f, 0.01f);
    EXPECT_NEAR(beam.startColor.a / alpha, 1.75f, 0.02f);

    // Cleared for the viewer alone. The lamps are looked at on a vehicle that joins after that,
    // not on the one already lit.
    viewer.In([] { Map::Instance()->isDark = false; });
    Player& byDay = Drive(-30, 0);
    EXPECT_FALSE(Seen(viewer, Id(byDay)).Object().FindBelow("BeamLeft")->IsActive());
}

// ---- The car

class Car : public GroundFixture {
protected:
    Car() : GroundFixture("car") {}
    static CarController& CarOf(Player& player) { return dynamic_cast<CarController&>(Vehicle(player)); }
};

TEST_F(Car, ChoosesItsDrivingModeByTheControls) {
    Player& player = Drive(-40, -40);
    const CarController& car = CarOf(player);
    ASSERT_TRUE(car.IsOnGround());
    Steer(player, {"D"}, 1.2); // full steering is full throttle
    EXPECT_GT(Speed(player), 5);
    EXPECT_FALSE(car.IsTankTurning());
    // The front wheel is seen to steer by about 35 degrees.
    EXPECT_NEAR(Part(player, "SteeringWrapper_FrontLeft").LocalAngles().y, 35, 4);

    // It still rolls forward, so S counts as the brake.
    Steer(player, {"S"}, 0.5);
    EXPECT_TRUE(car.IsBraking());
    Steer(player, {"W"}, 2);
    EXPECT_FALSE(car.IsBraking());
    // The hand brake wins over the throttle that is held with it.
    Steer(player, {"W", "Space"}, 1.5);
    EXPECT_TRUE(car.IsHandBraking());
    EXPECT_LT(Speed(player), 1);
}

TEST_F(Car, TurnsOnTheSpotAtHalfAStickAndTakesARunWithTheBrakeHeld) {
    // Without a desk he has the stick and buttons of a touch screen.
    Player& player = Drive(0, 0, false);
    const CarController& car = CarOf(player);
    // 28 of the 70 pixels give 0.4, too little to drive off and enough to turn on the spot.
    const Vector2 stick = player.Find("sprStick").value() + Vector2(28, 0);
    player.Play(Script().TouchDown(stick));
    stage.RunFor(1);
    ASSERT_TRUE(car.IsTankTurning()) << car.JoystickXAxis();
    EXPECT_NEAR(Speed(player), 0, 0.1f);
    const float steering = car.JoystickXAxis();
    EXPECT_NEAR(steering, 0.4f, 0.01f);                                          // of the stick's 70 pixels
    // 0.4 * 0.4 * 15 * 0.1 * 1.5 = 0.36 radians a second.
    EXPECT_NEAR(TurnRate(player), steering * steering * 15 * 0.1f * 1.5f, 0.1f); // the ground takes some of it

    // A second finger, while the first stays on the stick. In this mode the button does not brake;
    // the car drives at 0.4 * 15 = 6 metres a second.
    player.Play(Script().TouchDown(player.Find("btnBrake").value(), 1));
    stage.RunFor(1);
    EXPECT_FALSE(car.IsTankTurning());
    EXPECT_FALSE(car.IsHandBraking());
    EXPECT_NEAR(Speed(player), steering * 15, 0.3f);
}

TEST_F(Car, DrivesOnWithTwoWheelsOnTheGroundAndTwoOnAnObstacle) {
    Player& player = Drive();
    SceneObject& obstacle = AddSlab(player, {6, 0.6f, 1});
    // Not terrain, so the wheels on it stand on something other than ground.
    obstacle.SetLayer(Layers::Default);
    // Centred at ground level, it sticks out by 0.3 m, just under the front wheels.
    obstacle.SetPosition({0, HEIGHT, -58.3f});
    MoveTo(player, {0, HEIGHT + 1.5f, -60});
    stage.RunFor(2);
    // Proves that the nose is raised, without which the drive below would show nothing.
    ASSERT_GT(Vehicle(player).Object().Forward().y, 0.05f);
    Steer(player, {"W"}, 2);
    EXPECT_GT(Vehicle(player).Object().Position().z, -50);
}

TEST_F(Car, DrivesDownFromAnotherCarsRoof) {
    Player& below = Drive();
    // Joined to one side and then set on the roof, so the two do not meet as they load.
    Player& player = Drive(20);
    player.In([&] {
        Vehicle(player).Object().SetPosition({0.6f, HEIGHT + 3.5f, -60});
        // Across the lower car, so that W takes it off over the side.
        Vehicle(player).Object().SetRotation(FromEuler({0, 90, 0}));
    });
    stage.RunFor(1.5);
    ASSERT_GT(Vehicle(player).Object().Position().y, HEIGHT + 2);
    Steer(player, {"W"}, 2);
    EXPECT_LT(Vehicle(player).Object().Position().y, HEIGHT + 0.5f);
    EXPECT_GT(glm::distance(Vehicle(player).Object().Position(), Vehicle(below).Object().Position()), 5);
}

TEST_F(Car, HasACopyThatTurnsEvenlyOnASlowDevice) {
    Player& driver = Drive();
    Player& viewer = Drive(-80, 80);
    const VehicleController& copy = Seen(viewer, Id(driver));
    Steer(driver, {"W", "D"}, 1.5);
    for (int frame = 0; frame < 20; ++frame) {
        // Frames of a thirtieth of a second. The copy's turn rate is checked after each, as a jerk
        // between two updates would vanish in an average.
        stage.Frame(1. / 30);
        EXPECT_NEAR(viewer.In([&] { return copy.LocalAngularVelocity().y; }), TurnRate(driver), 0.4f) << frame;
    }
}

TEST_F(Car, FiresItsGunsByItselfWithinSixtyMetresAndEndsTheBurstOnCopies) {
    Player& shooter = Drive(0, -40);
    // 64 m apart, less the 2.5 to its rear, makes 61.5 and so just too far, although it is aimed
    // at.
    Player& victim = Drive(0, 24); // its rear is 2.5 m nearer
    ASSERT_TRUE(Vehicle(shooter).TargetAimed());
    EXPECT_EQ(Vehicle(victim).Armor(), Vehicle(victim).MaxArmor());

    // Now 61 - 2.5 = 58.5 m, just near enough, and no key is pressed.
    MoveTo(victim, {0, HEIGHT + 1, 21});
    stage.RunFor(1.5);
    VehicleController& copy = Seen(victim, Id(shooter));
    EXPECT_LT(Vehicle(victim).Armor(), Vehicle(victim).MaxArmor());
    // The gun of the shooter's copy, in the victim's game.
    const Weapon& gun = *victim.In([&] { return copy.GetWeapon(GunShellInfo::ShellType::Usual); });
    // Between two shots the gun is briefly not loaded, which shows that the copy fires too.
    EXPECT_TRUE(stage.RunUntil([&] { return !gun.IsReloaded; }, 0.5));

    // 80 m away, out of reach, so the copy must stop firing as well.
    MoveTo(victim, {0, HEIGHT + 1, 40});
    EXPECT_FALSE(copy.Burst());
}

TEST_F(Car, LaunchesOneMissileForEachReload) {
    Player& shooter = Drive(0, -40);
    Player& victim = Drive(0, 40);
    Hold(shooter, "Left Ctrl", 0.1);
    stage.RunFor(1);
    const int armor = Vehicle(victim).Armor();
    const int attack = Vehicle(shooter).RocketAttack();
    EXPECT_NEAR(Vehicle(victim).MaxArmor() - armor, attack, 0.45 * attack) << "by chance a critical hit";
    // The second press comes before the reload is over and must cost the victim nothing.
    Hold(shooter, "Left Ctrl", 0.1);
    stage.RunFor(1);
    EXPECT_EQ(Vehicle(victim).Armor(), armor);
}

} // namespace
