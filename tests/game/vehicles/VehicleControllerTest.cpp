/*
 * Plays battles with one or two clients and checks that roles, armour, effects, death and respawn
 * come out right, both on the owner's vehicle and on its copy in another player's game. RobotOf
 * with one player gives his own vehicle, with two the first one's vehicle as the second sees it.
 * Whatever acts on a game runs inside that player's In or an App::Scope, and the stage has to run
 * on before other clients show a change. The last fixture starts the whole game with short limits
 * to check when idle players are removed.
 */
#include <set>

#include "engine/physics/Collider.h"
#include "engine/physics/Tags.h"
#include "engine/render/Renderer.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/vehicles/RobotFixture.h"

using namespace engine;
using namespace game;

namespace {

using Parameter = VehicleEffect::ParameterType;
using Modifier = VehicleEffect::ModifierType;

class Vehicles : public RobotFixture {
protected:
    /// Of a consumable with that id; of a bonus for 0.
    static void Apply(Player& owner, Parameter parameter, Modifier modifier, float value, float seconds,
                      int consumable = 0) {
        owner.In([&] {
            const BonusType source = consumable != 0 ? BonusType::Consumable : BonusType::Attack;
            // Runs in the owner's game, so the other clients can learn of the effect only through
            // the network.
            RobotOf(owner).ApplyEffect({0, parameter, modifier, value, seconds, 0, source, IEIcon::None, consumable});
        });
    }
    static bool IsShown(const VehicleController& vehicle) {
        // One enabled renderer is enough to count as shown, so a vehicle is hidden only when all
        // of them are off.
        return std::ranges::any_of(vehicle.Renderers(), [](const Ref<Renderer>& each) { return each->IsEnabled(); });
    }
    static int LayerOfBody(const VehicleController& vehicle) {
        // The first bound collider stands for the whole body. There must be at least one, as
        // front() has no meaning for an empty list.
        return vehicle.BoundColliders().front()->Object().Layer();
    }
};

TEST_F(Vehicles, TakeTheirRolesAndLayersFromEachPlayersPointOfView) {
    Player& first = JoinAtDesk();
    Player& second = JoinAtDesk();
    // Each player is the viewer once, because role, layer and tag depend on whose game the vehicle
    // is looked at in.
    for (const auto& [viewer, other] : {std::pair(&first, &second), {&second, &first}}) {
        const RobotController& own = RobotOf(*viewer);
        const RobotController& copy = RobotOf(*other, *viewer);
        viewer->In([&] {
            EXPECT_TRUE(own.IsMain() && own.IsMine() && own.IsAvailable() && !own.indicator);
            EXPECT_TRUE(!copy.IsMain() && !copy.IsMine() && copy.IsAvailable() && copy.indicator);
            EXPECT_FALSE(copy.IsMainsFriend());
        });
        EXPECT_EQ(LayerOfBody(own), Layers::Player);
        EXPECT_EQ(LayerOfBody(copy), Layers::Enemy);
        EXPECT_EQ(copy.Object().tag, Tags::ENEMY);
        // The own vehicle's shots pass its own layer. Those of a copy must reach both layers,
        // since in this game its opponents are the viewer, on Player, as well as other copies, on
        // Enemy.
        EXPECT_TRUE(own.HitMask().Has(Layers::Enemy) && !own.HitMask().Has(Layers::Player));
        EXPECT_TRUE(copy.HitMask().Has(Layers::Enemy) && copy.HitMask().Has(Layers::Player));
    }
}

TEST_F(Vehicles, DieOnAllClientsAndComeBackWhole) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    const RobotController& own = RobotOf(victim);
    const RobotController& copy = RobotOf(victim, killer);
    // The log has to listen before the first hit, or it could miss the kill.
    const EventLog& log = Listen(victim, {EventId::TankKilled, EventId::DeathAnimationDone, EventId::MyTankRespawned});
    Hold(victim, "A", 0.5); // so that the spine is turned when it dies

    Hit(killer, victim, 300);
    EXPECT_EQ(copy.Armor(), 700);
    // 900 against the 700 that are left: the armour must stop at 0 and not go to -200.
    Hit(killer, victim, 900);
    for (const RobotController* robot : {&own, &copy}) {
        EXPECT_EQ(robot->Armor(), 0);
        EXPECT_FALSE(robot->IsAvailable() || IsShown(*robot));
        EXPECT_EQ(LayerOfBody(*robot), Layers::ParallelWorld);
        EXPECT_EQ(robot->Statistics()->deaths, 1);
    }

    stage.Await(
        "the respawn", [&] { return copy.IsAvailable(); }, 30);
    EXPECT_LT(glm::distance(copy.Object().Position(), own.Object().Position()), 0.1f); // it does not glide there
    stage.RunFor(0.5);
    // The matcher wants each event exactly once in any order. The half second before it leaves
    // time for a repeated one to show up.
    EXPECT_THAT(log.heard, testing::UnorderedElementsAre(EventId::TankKilled, EventId::DeathAnimationDone,
                                                         EventId::MyTankRespawned));
    for (const RobotController* robot : {&own, &copy}) {
        EXPECT_EQ(robot->Armor(), 1000);
        EXPECT_TRUE(IsShown(*robot));
        // The spine that was turned at death must look ahead again; a cosine above 0.999 leaves it
        // less than 3 degrees.
        EXPECT_GT(glm::dot(robot->RobotShotPoint->Forward(), robot->Object().Forward()), 0.999f);
    }
}

TEST_F(Vehicles, ThatAreDeadStayOutOfTheWayOfWhoJoinsLater) {
    Player& dead = JoinAtDesk();
    Hit(dead, dead, DEADLY);
    dead.In([] { Time::SetScale(0.01); }); // his countdown is still running when the other comes
    Player& joiner = JoinAtDesk();
    const RobotController& copy = RobotOf(dead, joiner);
    EXPECT_FALSE(copy.IsAvailable() || IsShown(copy));
    EXPECT_EQ(copy.Armor(), 0);
    EXPECT_EQ(LayerOfBody(copy), Layers::ParallelWorld) << "or it stops his shots";

    // Has to come before the wait: at a hundredth of the speed, 30 seconds would bring his
    // countdown on by only 0.3.
    dead.In([] { Time::SetScale(1); });
    stage.Await(
        "the respawn", [&] { return copy.IsAvailable(); }, 30);
    EXPECT_TRUE(IsShown(copy));
    EXPECT_EQ(LayerOfBody(copy), Layers::Enemy);
}

TEST_F(Vehicles, WorkOutDamageWithinTheRandomBounds) {
    Player& player = JoinAtDesk();
    RobotController& robot = RobotOf(player);
    const App::Scope scope(player.Game());
    struct Case {
        int attack;
        bool isCritical, isNewbie;
        int least, most;
    };
    // A newcomer deals about half, so 63 to 78 becomes 31 to 39, and an attack of 1 still does 1
    // rather than being rounded away.
    for (const Case& c : {Case{100, false, false, 63, 78},
                          {100, true, false, 117, 144},
                          {100, false, true, 31, 39},
                          {1, false, false, 1, 1}}) {
        robot.data->newbie = c.isNewbie;
        std::set<int> seen;
        // The set must contain both ends exactly, which takes many draws. The widest case has 28
        // possible values, 117 to 144, so an even spread gives each of them nearly 180 of the
        // 5000.
        for (int i = 0; i < 5000; ++i) seen.insert(robot.CalcDamage(c.attack, c.isCritical));
        EXPECT_EQ(std::pair(*seen.begin(), *seen.rbegin()), std::pair(c.least, c.most));
    }
}

TEST_F(Vehicles, RefuseADamageMessageOfTheWrongForm) {
    Player& player = JoinAtDesk();
    // The amount is a text instead of a number. The message must be reported and dropped, leaving
    // the armour untouched.
    player.In([&] { Dispatcher::Send(EventId::TankTakesDamage, EventInfo_U({RobotOf(player).PlayerId(), "much"})); });
    EXPECT_EQ(ExcuseErrors("TankTakesDamage was sent with another payload"), 1u);
    EXPECT_GE(ExcuseErrors("Dispatcher event exception"), 1u);
    EXPECT_EQ(RobotOf(player).Armor(), 1000);
}

TEST_F(Vehicles, RegenerateAtOnceAndThenEachSecond) {
    Player& player = JoinAtDesk();
    Hit(player, player, 100);
    // 900 are left after the hit. The first 30 come at once and the next after one second; the
    // effect ends at 1.5 seconds, so a third portion never comes and the armour stays at 960.
    Apply(player, Parameter::Regeneration, Modifier::Sum, 30, 1.5f);
    EXPECT_EQ(RobotOf(player).Armor(), 930);
    stage.RunFor(3);
    EXPECT_EQ(RobotOf(player).Armor(), 960);
}

TEST_F(Vehicles, ShowTheSameValuesOnAllClientsDuringAndAfterAnEffect) {
    Player& owner = JoinAtDesk();
    Player& watcher = JoinAtDesk();
    // Leaves 300 of 1000. The heal of 0.3 is a share of the maximum, not of what is left, so it
    // adds 300 and makes 600.
    Hit(watcher, owner, 700);
    Apply(owner, Parameter::Armor, Modifier::Product, 0.3f, 1); // the heal stays when the effect ends
    Apply(owner, Parameter::Speed, Modifier::Fixed, 80, 1);
    // 1000 times 1.0015 is 1001.5, and the fraction is dropped: 1001 is expected below.
    Apply(owner, Parameter::MaxArmor, Modifier::Product, 1.0015f, 1);
    Apply(owner, Parameter::TakenDamageRatio, Modifier::Product, 0, 1);
    Apply(owner, Parameter::RoF, Modifier::Sum, 0.5f, 1);
    // Read from the watcher before the stage runs on, when the effect has not reached his copy
    // yet. This is therefore the plain rate to which 0.5 is added later.
    const float rof = RobotOf(owner, watcher).ROF();
    const auto values = [&](Player& viewer) {
        const RobotController& robot = RobotOf(owner, viewer);
        return std::tuple(robot.Armor(), robot.MaxSpeedPure(), robot.MaxArmor(), robot.TakenDamageRatio(), robot.ROF(),
                          robot.Effects().size());
    };
    // Half a second in, all five effects are running; after one more second all have ended.
    stage.RunFor(0.5);
    for (Player* viewer : {&owner, &watcher})
        EXPECT_EQ(values(*viewer), std::tuple(600, 80.f, 1001, 0.f, rof + 0.5f, 5u));
    stage.RunFor(1);
    for (Player* viewer : {&owner, &watcher}) EXPECT_EQ(values(*viewer), std::tuple(600, 55.f, 1000, 1.f, rof, 0u));
}

TEST_F(Vehicles, ProlongAnEffectOfTheSameSourceAndReplaceThoseOfAnother) {
    Player& player = JoinAtDesk();
    const RobotController& robot = RobotOf(player);
    const int attack = robot.Attack();
    Apply(player, Parameter::Attack, Modifier::Product, 2, 1, 4);
    stage.RunFor(0.6);
    // The first effect would end at 1.0 and this one lasts until 1.6, so the check at 1.2 finds
    // the attack still doubled. It is doubled once, not twice, and the shield of the same
    // consumable runs beside it.
    Apply(player, Parameter::Attack, Modifier::Product, 2, 1, 4);
    Apply(player, Parameter::Shield, Modifier::Sum, 7, 1, 4);
    stage.RunFor(0.6);
    EXPECT_EQ(std::pair(robot.Attack(), robot.Shield()), std::pair(2 * attack, 7));

    // A bonus is another source than consumable 4, so it ends the shield too, although it changes
    // only the attack. The shield had 0.4 seconds left, so it cannot have run out by itself.
    Apply(player, Parameter::Attack, Modifier::Product, 3, 30);
    EXPECT_EQ(std::pair(robot.Attack(), robot.Shield()), std::pair(3 * attack, 0));

    player.In(VehicleEffect::Init); // as on a new master, whose ids begin again
    for (int i = 0; i < 5; ++i) Apply(player, Parameter::Shield, Modifier::Sum, 1, 30, 10 + i);
    // Death must clear whatever effects are left, even where ids given out after Init repeat
    // earlier ones.
    Hit(player, player, DEADLY);
    EXPECT_EQ(std::pair(robot.Attack(), robot.Shield()), std::pair(attack, 0));
}

class IdlePlayers : public WholeGameFixture {
protected:
    // Both times are 4 seconds, so waiting for a respawn alone would use up the whole allowance if
    // it counted as idleness.
    IdlePlayers()
        : WholeGameFixture(R"({"GameData": {"maxInactivityTime": 4, "respawnTime": 4},
                               "BotSettings": {"isBotsEnabled": false}})") {}
};

TEST_F(IdlePlayers, AreTakenOutOfTheBattle) {
    Player& player = AddInBattle();
    stage.RunFor(3.5);
    EXPECT_TRUE(player.In(BattleController::PlayerInBattle));
    stage.RunFor(1);
    EXPECT_FALSE(player.In(BattleController::PlayerInBattle));
}

TEST_F(IdlePlayers, AreNotThoseWhoWaitForTheirNextLife) {
    Player& player = AddInBattle();
    stage.RunFor(2);
    player.In([] {
        VehicleController& own = *BattleController::MyVehicle();
        // He is his own killer, so no second player is needed. He dies at second 2 and returns at
        // about 6. At 7 he would be long gone if the wait had counted, while by 10 his new life
        // has been idle long enough.
        DamageMessage{own.PlayerId(), 1'000'000, own.PlayerId()}.SendAtOnce(own);
    });
    stage.RunFor(5);
    EXPECT_TRUE(player.In(BattleController::PlayerInBattle));
    stage.RunFor(3);
    EXPECT_FALSE(player.In(BattleController::PlayerInBattle));
}

} // namespace
