/*
 * Plays battles between simulated clients and checks their guns: the damage of a shot, rate of
 * fire and heat, the pools of shells and effects, and what stops a shot. Each client holds its own
 * copy of every vehicle, so a hit counts when the victim's own vehicle and the shooter's copy of
 * it agree. A test joins the players, lets the stage run for as long as shots and messages need,
 * and then reads the state of both sides. The two tests about groups and levels fight no battle
 * and read the robot catalogue from a hangar.
 */
#include "Duel.h"
#include "engine/rooms/Rooms.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/ShellWithSplash.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/scenery/Breakable.h"

using namespace engine;
using namespace game;

namespace {

class Guns : public Duel {
protected:
    /// As its modules and what it has bought do, for half a minute.
    static void Hasten(Player& player, float factor) {
        // The effect starts at the network time of the room, so it has to be applied inside the
        // player's own game and after he has joined.
        player.In([&] {
            Own(player).ApplyEffect(VehicleEffect(-1, VehicleEffect::ParameterType::RoF,
                                                  VehicleEffect::ModifierType::Product, factor, 30,
                                                  Rooms::NetworkTime(), BonusType::Reload, IEIcon::Bonus_ROF, -1));
        });
    }

    // Static because the handler that counts is a lambda turned into a plain function pointer,
    // which cannot capture a local variable.
    static inline int shots = 0;
};

constexpr int BADGER = 1, MASTIFF = 4; // with machine guns, with grenade launchers

TEST_F(Guns, EveryKindDamagesARemoteRobotOncePerShot) {
    // Put turns whoever stands beyond the middle by 180 degrees, so robots at z = 20 and z = -20
    // face each other and the shot needs no aiming.
    Player& victim = Join({0, 0, 20}, {.robot = 22});
    int expected = 0;
    for (const int robot : {1, 2, 3, 4, 10, 21, 22}) {
        Player& shooter = Join({0, 0, -20}, {.robot = robot});
        // The target is an object of the shooter's client, so it must be compared with the copy
        // seen there; Own(victim) is a different object.
        ASSERT_EQ(TargetOf(shooter), &Seen(shooter, victim)) << robot;
        const std::size_t before = WoundsOf(victim).size();
        Fire(shooter);
        stage.RunFor(1.6);

        ASSERT_EQ(WoundsOf(victim).size(), before + 1) << robot;
        const DamageMessage& wound = WoundsOf(victim).back();
        EXPECT_EQ(wound.attackerId, IdOf(shooter));
        EXPECT_EQ(wound.hits, 1);
        // The victim is not repaired between duels, so its loss is compared with the running sum
        // of all shooters so far.
        expected += wound.damage;
        EXPECT_EQ(Lost(Own(victim)), expected) << robot;
        EXPECT_EQ(Lost(Seen(shooter, victim)), expected) << robot;
        Leave(shooter);
        // The count includes inactive vehicles, so it falls to one when just the victim's own is
        // left, and the next shooter then finds the place empty.
        stage.Await("the shooter's leaving", [&] { return Count<Vehicle>(victim) == 1; });
        shooter.Kill();
        // The victim presses no key in all seven duels, so its activity is marked by hand.
        victim.In([&] { Own(victim).MarkActivity(); });
    }
}

TEST_F(Guns, RapidHitsTravelTogetherAndTheGunOverheatsAtTwiceItsRate) {
    Player& shooter = Join({0, 0, -20}, {.robot = 21});
    Hasten(shooter, 2);
    Player& victim = Join({0, 0, 20}, {.robot = 22});
    const Weapon& gun = *shooter.In([&] { return Own(shooter).GetWeapon(ShellType::Usual); });
    shooter.Play(Script().KeyDown(FIRE_KEY));
    stage.RunFor(3);
    // At the doubled rate several hits share one message. Whoever counts hits must therefore add
    // up the field `hits` and not the messages.
    EXPECT_TRUE(std::ranges::any_of(WoundsOf(victim), [](const DamageMessage& wound) { return wound.hits > 1; }));

    // The victim moves 60 to the side, out of the line of fire, while the trigger stays down until
    // the gun overheats.
    Put(victim, {60, 0, 20});
    EXPECT_TRUE(stage.RunUntil([&] { return shooter.In([&] { return gun.IsOverheat(); }); }, 30));
    shooter.Play(Script().KeyUp(FIRE_KEY));
    stage.RunFor(1);
    EXPECT_TRUE(shooter.In([&] { return gun.IsReady(); }));
    // Count also finds inactive shells, so this bounds the size of the whole pool and not just the
    // shells in flight.
    EXPECT_LT(Count<Shell>(shooter), 40u) << "more than a hundred shots came from a small pool";
}

TEST_F(Guns, AHigherRateOfFireBringsAsManyShotsMore) {
    constexpr float RELOADER = 1.3f, HOT_BARRELS = 1.25f;
    for (const int robot : {1, 2, 5, 6, 9, 11, 21, 22}) { // whose guns heat up
        Player& shooter = Join({0, 0, -20}, {.robot = robot});
        shooter.In([] { Dispatcher::Subscribe(EventId::MyTankShots, On<+[] { ++shots; }>()); });
        // Counts from zero for fifteen seconds of steady fire, long enough for heat to matter, and
        // then leaves five seconds without fire before the gun is measured again.
        const auto shotsInFifteenSeconds = [&] {
            shots = 0;
            shooter.Play(Script().KeyDown(FIRE_KEY));
            stage.RunFor(15);
            shooter.Play(Script().KeyUp(FIRE_KEY));
            stage.RunFor(5);
            return static_cast<float>(shots);
        };
        const float usual = shotsInFifteenSeconds();
        Hasten(shooter, RELOADER * HOT_BARRELS);
        // The factors multiply to 1.625, and a tenth is allowed for losses: a gun that fired 100
        // shots before must now fire more than 146. The second count fits into the effect's thirty
        // seconds.
        EXPECT_GT(shotsInFifteenSeconds(), 0.9f * usual * RELOADER * HOT_BARRELS) << robot;
        Leave(shooter);
        stage.RunFor(1);
        shooter.Kill();
    }
}

TEST_F(Guns, TheShotsThatAFrozenGameHearsAtOnceOverflowItsEffectsOnlyForAMoment) {
    Player& viewer = Join({60, 0, 20});
    const auto shooters = {&Join({0, 0, -20}, {.robot = 21}), &Join({-40, 0, -20}, {.robot = 21})};
    // The viewer's game stands still for the six seconds in which both guns fire, and hears of all
    // their shots when it is released.
    viewer.isFrozen = true;
    for (Player* shooter : shooters) shooter->Play(Script().KeyDown(FIRE_KEY));
    stage.RunFor(6);
    for (Player* shooter : shooters) shooter->Play(Script().KeyUp(FIRE_KEY));
    viewer.isFrozen = false;
    stage.RunFor(3);

    // The count must be above zero: without an overflow the limit below would prove nothing.
    EXPECT_GT(ExcuseErrors("Overflow effects stack"), 0u);
    std::map<std::string, int> copies;
    // Copies are counted by name, so the limit of 50 holds for each kind of effect and not for
    // their sum.
    for (const SceneObject* effect : viewer.In(EffectPoolDispatcher::GetEffectsParent)->Children())
        EXPECT_LE(++copies[effect->name], 50) << effect->name;
    EXPECT_TRUE(viewer.IsInBattle());
}

TEST_F(Guns, TheFirstRobotLivesFifteenToFortySecondsUnderTheFireOfItsLike) {
    Player& shooter = Join({0, 0, -20}, {.robot = BADGER});
    Player& victim = Join({0, 0, 20}, {.robot = BADGER});
    // Taken after both have joined, since joining runs the clock too.
    const double start = stage.Seconds();
    shooter.Play(Script().KeyDown(FIRE_KEY));
    ASSERT_TRUE(stage.RunUntil([&] { return Own(victim).Armor() <= 0; }, 40));
    EXPECT_GT(stage.Seconds() - start, 15);
    RecordProperty("seconds", std::to_string(stage.Seconds() - start));
}

TEST_F(Guns, EveryRobotIsClearlyStrongerThanAllOfLowerGroups) {
    using enum VehicleInfo::VehicleParameter;
    // Of two that fire at each other, the one with more of this is left standing.
    const auto strength = [](VehicleInfo& robot) {
        // A robot falls after its armor divided by the other's damage times rate, so comparing the
        // two times comes down to comparing these products. With armor 100, damage 10 and rate 1
        // the product is 1000; with 90, 12 and 1 it is 1080, and that robot wins, needing 8.3
        // seconds against 9.
        return robot.baseParams[Armor] * robot.baseParams[Damage] * robot.baseParams[RoF];
    };
    AddInHangar({}).In([&] {
        for (const auto& [id, robot] : *GameData::vehicleInfos) {
            for (const auto& [otherId, other] : *GameData::vehicleInfos) {
                // Skips equal and higher groups, so a pair is compared once, from the side of the
                // higher group, which needs a lead of more than a quarter.
                if (other->vehicleGroup >= robot->vehicleGroup) continue;
                EXPECT_GT(strength(*robot), 1.25f * strength(*other)) << id << " against " << otherId;
            }
        }
    });
}

TEST_F(Guns, EachLevelOfTheWeaponBringsAWholePointOfDamage) {
    AddInHangar({}).In([&] {
        for (const auto& [id, robot] : *GameData::vehicleInfos) {
            const float base = robot->BaseParameter(VehicleInfo::VehicleParameter::Damage);
            int last = Truncate(base);
            for (int level = 1; level <= robot->ModuleUpgradesMaxLevel(ModuleType::Cannon); ++level) {
                // The gain of a level is added to the base and not to the level before, and
                // fractions are cut off before comparing. A base of 10.4 with a first gain of 0.5
                // gives 10.9, still 10 points, and would fail.
                const int damage = Truncate(base + robot->FindUpgrade(ModuleType::Cannon, level)->primaryGain);
                EXPECT_GT(damage, std::exchange(last, damage)) << id << ", level " << level;
            }
        }
    });
}

struct Fence : CrashableObjectBase {
    void CrashItself(Collider*) override { Object().SetActive(false); }
    void RestoreItself() override {}
};

TEST_F(Guns, AShotBreaksAFenceAndStopsAtAWall) {
    Player& shooter = Join({0, 0, -20}, {.robot = BADGER});
    Player& victim = Join({0, 0, 20});
    // The planks exist in the shooter's game alone, while AddWall puts its box into the game of
    // every player on the stage.
    SceneObject& planks = AddBox(shooter, {0, 5, -8}, {30, 10, 0.02f});
    const Fence& fence = *shooter.In([&] {
        SceneObject& whole = App::Current().Create("Fence");
        planks.SetParent(&whole);
        whole.Add<CrashTriggerBase>().crashableObjects = {&planks.Add<Fence>()};
        return planks.Get<Fence>();
    });
    AddWall({0, 5, -7.5f}, {30, 10, 0.2f});
    // One frame lets the search for a target notice the new wall before the target is read.
    stage.Frame();
    EXPECT_FALSE(TargetOf(shooter));
    Fire(shooter);
    stage.RunFor(0.5);
    EXPECT_TRUE(fence.IsCrashed());
    ASSERT_TRUE(One<Shell>(shooter));
    EXPECT_TRUE(One<Shell>(shooter)->IsExploded());
    // The planks stand at -8 and the near face of the wall at -7.6, so the tolerance of 0.2 places
    // the end of the shell at the depth of the planks.
    EXPECT_NEAR(One<Shell>(shooter)->Object().Position().z, -8, 0.2);
    EXPECT_THAT(WoundsOf(victim), testing::IsEmpty());
}

TEST_F(Guns, AMuzzleThatSticksThroughAWallFiresNothing) {
    Player& shooter = Join({0, 0, -20});
    Player& victim = Join({0, 0, 20});
    // The wall is just 2.5 in front of the robot's middle, so the muzzle reaches through it.
    AddWall({0, 5, -17.5f}, {30, 10, 0.2f});
    stage.Frame();
    EXPECT_FALSE(TargetOf(shooter));
    Fire(shooter);
    // Read straight after the key press, with no further time run: the shell has to end at the
    // muzzle.
    EXPECT_TRUE(One<Shell>(shooter)->IsExploded());
    stage.RunFor(1);
    EXPECT_THAT(WoundsOf(victim), testing::IsEmpty());
}

TEST_F(Guns, AGrenadeArcsAroundWhatIsInItsWayAndHurtsAllAtItsImpact) {
    Player& shooter = Join({0, 0, -30}, {.robot = MASTIFF});
    Player& victim = Join({0, 0, 30});
    // Stands about 5.4 from the victim, 4.5 aside and 3 behind, where the splash reaches him but
    // not the grenade itself.
    Player& bystander = Join({4.5f, 0, 33});
    // Waits three seconds for the launcher to be ready, fires, and follows the grenade frame by
    // frame until it explodes or is no longer active. The last 0.6 seconds let the damage arrive.
    // The result is the greatest height above the floor.
    const auto highestPoint = [&] {
        stage.RunFor(3);
        Fire(shooter);
        float highest = 0;
        for (const Shell* shell = One<ShellWithSplash>(shooter); shell && !shell->IsExploded(); stage.Frame()) {
            highest = std::max(highest, shell->Object().Position().y - FLOOR.y);
        }
        stage.RunFor(0.6);
        return highest;
    };
    const float usual = highestPoint();
    EXPECT_GT(usual, 9);
    ASSERT_EQ(WoundsOf(victim).size(), 1u);
    ASSERT_EQ(WoundsOf(bystander).size(), 1u);
    EXPECT_EQ(WoundsOf(bystander)[0].shellType, ShellType::SplashUsual);

    // The bridge is 2 high and centred on the top of the first arc, so it fills the heights from
    // usual - 1 to usual + 1. The next grenade has to pass above it.
    AddWall({0, usual, 0}, {30, 2, 6}); // a bridge, under which the robots see each other
    EXPECT_GT(highestPoint(), usual + 1);
    EXPECT_EQ(WoundsOf(victim).size(), 2u);
}

} // namespace
