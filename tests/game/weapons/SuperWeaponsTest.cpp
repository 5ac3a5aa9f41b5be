/*
 * Uses super weapons in battles of two clients and checks their hits, their end and what they
 * leave behind. The weapon appears as an object in both games, so the tests look for it and its
 * target on the user's side and on the other's. Use waits out the first delay of a weapon; after
 * that the stage runs while the missile, salvo or drone acts, and the victim's wounds and the
 * remaining objects are counted. Those counts include inactive objects, so a weapon that is merely
 * hidden still fails.
 */
#include "Duel.h"
#include "engine/rooms/NetworkView.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/drones/BattleTurretComponent.h"
#include "game/weapons/drones/BattleTurretMover.h"
#include "game/weapons/drones/SearchStrategy.h"
#include "game/weapons/super/ATGWMissile.h"
#include "game/weapons/super/Grenade.h"
#include "game/weapons/super/GrenadeLauncher.h"
#include "game/weapons/super/MachineGun.h"

using namespace engine;
using namespace game;

namespace {

using SuperWeapons = Duel;

constexpr int DRONE = 101, MISSILE = 102, GRENADES = 103, MACHINE_GUN = 104, GAUSS_DRONE = 105, ROCKET_DRONE = 106;

TEST_F(SuperWeapons, TheMissileNeedsATargetHitsItOnceAndGoes) {
    Player& shooter = Join({0, 0, -40}, {.superWeapon = MISSILE});
    // Fifteen seconds let the first delay pass, so that the refusal is due to the missing target.
    stage.RunFor(15);
    EXPECT_FALSE(shooter.In([&] { return Own(shooter).UseConsumable(MISSILE); }));

    Player& victim = Join({5, 0, 30});
    Use(shooter, MISSILE);
    stage.RunFor(0.5);
    // The missile was launched by the shooter, so finding it in the victim's game shows that it is
    // shared.
    EXPECT_TRUE(One<ATGWMissile>(victim));
    stage.RunFor(3);
    ASSERT_EQ(WoundsOf(victim).size(), 1u);
    EXPECT_EQ(WoundsOf(victim)[0].shellType, ShellType::Missile_ATGW);
    EXPECT_EQ(Lost(Own(victim)), PowerOf(shooter, MISSILE));
    EXPECT_EQ(Count<ATGWMissile>(shooter) + Count<ATGWMissile>(victim), 0u);
}

TEST_F(SuperWeapons, AMissileThatLosesItsTargetDoesNotFlyForEver) {
    Player& shooter = Join({0, 0, -40}, {.superWeapon = MISSILE});
    Player& victim = Join({0, 0, 60});
    Use(shooter, MISSILE);
    stage.RunFor(0.3);
    // Turned straight up and robbed of its target, the missile meets nothing that could end it, so
    // it has to end by itself.
    shooter.In([&] { One<ATGWMissile>(shooter)->Object().SetForward(UP); });
    Leave(victim);
    EXPECT_TRUE(stage.RunUntil([&] { return Count<ATGWMissile>(shooter) == 0; }, 12));
}

TEST_F(SuperWeapons, EachGrenadeOfASalvoHurtsOnce) {
    Player& shooter = Join({0, 0, -20}, {.superWeapon = GRENADES});
    Player& victim = Join({0, 0, 30});
    Use(shooter, GRENADES);
    stage.RunFor(3);
    // Three wounds of the full power each: a grenade that hurt twice, or one that missed, would
    // change both numbers.
    EXPECT_EQ(WoundsOf(victim).size(), 3u);
    EXPECT_EQ(Lost(Own(victim)), 3 * PowerOf(shooter, GRENADES));
    for (Player* player : {&shooter, &victim}) EXPECT_EQ(Count<Grenade>(*player) + Count<GrenadeLauncher>(*player), 0u);
}

TEST_F(SuperWeapons, GrenadesThatAreDodgedEndOnTheGround) {
    Player& shooter = Join({0, 0, -20}, {.superWeapon = GRENADES});
    Player& victim = Join({0, 0, 50});
    Use(shooter, GRENADES);
    // The grenades must be on their way before the victim is moved 40 aside. Put itself runs
    // another 1.5 seconds, so they have about 3.8 seconds in all to end.
    stage.RunFor(0.3);
    Put(victim, {40, 0, 50});
    EXPECT_TRUE(stage.RunUntil([&] { return Count<Grenade>(shooter) + Count<GrenadeLauncher>(victim) == 0; }, 2));
    EXPECT_THAT(WoundsOf(victim), testing::IsEmpty());
}

TEST_F(SuperWeapons, EveryDroneHitsAndFallsWithItsOwner) {
    Player& enemy = Join({0, 0, 20}, {.robot = 22});
    for (const int drone : {GAUSS_DRONE, ROCKET_DRONE}) {
        Player& owner = Join({0, 0, -20}, {.superWeapon = drone});
        Use(owner, drone);
        // The enemy keeps its damage from the first drone, so a hit shows as a loss greater than
        // before and not greater than zero.
        const int before = Lost(Own(enemy));
        EXPECT_TRUE(stage.RunUntil([&] { return Lost(Own(enemy)) > before; }, 4)) << drone;
        enemy.Play(Script().KeyDown(FIRE_KEY));
        // The drone must fall with its owner's vehicle while the owner is still in the battle; he
        // leaves only afterwards, to make room for the next one.
        stage.Await("the owner's death", [&] { return !Own(owner).IsAvailable(); });
        enemy.Play(Script().KeyUp(FIRE_KEY));
        EXPECT_TRUE(stage.RunUntil([&] { return Count<BattleTurretComponent>(enemy) == 0; }, 2.5)) << drone;
        Leave(owner);
    }
}

TEST_F(SuperWeapons, TheStrategiesByHealthChooseOppositeTargets) {
    Player& hurt = Join({0, 0, 20});
    Player& shooter = Join({0, 0, -20});
    shooter.Play(Script().KeyDown(FIRE_KEY));
    stage.Await("a hit", [&] { return Lost(Own(hurt)) > 0; });
    const MostDamagedEnemy most(Own(shooter));
    const LeastDamagedEnemy least(Own(shooter));
    // The unhurt shooter serves as the second candidate, and the two strategies must rank the same
    // pair in opposite order.
    EXPECT_GT(most.GetSuitability(Own(hurt)), most.GetSuitability(Own(shooter)));
    EXPECT_LT(least.GetSuitability(Own(hurt)), least.GetSuitability(Own(shooter)));
}

TEST_F(SuperWeapons, TheMachineGunFiresForItsDuration) {
    Player& shooter = Join({0, 0, -20}, {.superWeapon = MACHINE_GUN});
    Player& victim = Join({0, 0, 20}, {.robot = 22});
    Use(shooter, MACHINE_GUN);
    stage.RunFor(9);
    int hits = 0;
    // One message can carry several hits, so hits are added up, and those of other shell types are
    // left out.
    for (const DamageMessage& wound : WoundsOf(victim))
        hits += wound.shellType == ShellType::MachineGun ? wound.hits : 0;
    EXPECT_NEAR(hits, 50, 1);
    EXPECT_EQ(Count<MachineGun>(shooter) + Count<MachineGun>(victim), 0u);
}

TEST_F(SuperWeapons, TheDroneFollowsFiresAtWhatItSeesAndFalls) {
    Player& owner = Join({0, 0, -80}, {.superWeapon = DRONE});
    Player& enemy = Join({20, 0, 20}, {.robot = 22});
    Use(owner, DRONE);
    stage.RunFor(3);
    // The same drone in two games. These references turn false when their object is destroyed,
    // which the wait for its fall relies on.
    const Ref drone(One<BattleTurretComponent>(owner)), copy(One<BattleTurretComponent>(enemy));
    ASSERT_TRUE(drone && copy);
    // The enemy is about 102 away from the owner here, and about 45 once the owner has moved to z
    // = -20.
    EXPECT_FALSE(drone->Target()) << "out of its reach";

    Put(owner, {0, 0, -20});
    stage.RunFor(3);
    for (const auto& one : {drone, copy})
        EXPECT_LT(glm::distance(one->Object().Position(), FLOOR + Vector3(0, 8, -20)), 1);
    // In the enemy's game the target is the enemy's own vehicle, so the owner's choice has reached
    // the copy.
    EXPECT_EQ(copy->Target(), &Own(enemy));
    ASSERT_THAT(WoundsOf(enemy), testing::Not(testing::IsEmpty()));
    EXPECT_EQ(WoundsOf(enemy)[0].shellType, ShellType::Drone);

    // The line from the drone to the enemy crosses z = 0 at x = 10, the middle of this wall, which
    // spans x from -5 to 25 and is 20 high.
    AddWall({10, 10, 0}, {30, 20, 1});
    stage.RunFor(0.6);
    EXPECT_FALSE(drone->Target() || copy->Target());

    EXPECT_TRUE(owner.In([] { return ConsumableInfo::GetInfo(DRONE)->IsActiveNow(); }));
    ASSERT_TRUE(stage.RunUntil([&] { return !drone && !copy; }, 30));
    EXPECT_FALSE(owner.In([] { return ConsumableInfo::GetInfo(DRONE)->IsActiveNow(); }));
    EXPECT_EQ(Count<BaseComponentBattleTurretMover>(owner) + Count<BaseComponentBattleTurretMover>(enemy), 0u);
}

TEST_F(SuperWeapons, ADroneThatIsLostWithTheLineLeavesNoIcon) {
    Player& owner = Join({0, 0, -80}, {.superWeapon = DRONE});
    Join({20, 0, 20});
    Use(owner, DRONE);
    stage.RunFor(1);
    ASSERT_TRUE(owner.In([] { return IEPanel::GetCell(DRONE); }));
    owner.CutLine();
    // Waits until the client has noticed the loss and has no vehicle any more; otherwise
    // AwaitBattle could accept the old battle.
    stage.Await("the loss", [&] { return !owner.In(BattleController::MyVehicle); });
    owner.AwaitBattle();
    EXPECT_FALSE(owner.In([] { return IEPanel::GetCell(DRONE); }));
    EXPECT_FALSE(owner.In([] { return ConsumableInfo::GetInfo(DRONE)->IsActiveNow(); }));
}

TEST_F(SuperWeapons, ADroneObeysOnlyItsOwnerAndLeavesWithHim) {
    Player& owner = Join({0, 0, -80}, {.superWeapon = DRONE});
    Use(owner, DRONE);
    Player& forger = Join({20, 0, 20});
    ASSERT_TRUE(One<BattleTurretComponent>(forger));
    const int victimId = IdOf(owner);
    forger.In([&] {
        // The call comes from a client that does not own the drone and names the owner as the
        // target. The owner's drone must stay without a target for the half second that follows.
        One<BattleTurretComponent>(forger)->Object().Get<NetworkView>()->Call("SetTarget_RPC", CallTarget::Others,
                                                                              victimId);
    });
    EXPECT_FALSE(stage.RunUntil([&] { return One<BattleTurretComponent>(owner)->Target(); }, 0.5));

    // This is the player's own Kill and not Duel::Kill, which would send a fatal damage message to
    // his vehicle.
    owner.Kill();
    stage.Await("the drone's end", [&] { return Count<BattleTurretComponent>(forger) == 0; });
    // The mover may outlast the turret by a frame.
    stage.Frame();
    EXPECT_EQ(Count<BaseComponentBattleTurretMover>(forger), 0u);
}

} // namespace
