/*
 * Plays consumables through whole battles: use, effect, what other players and later joiners see,
 * and what is left after a death or a lost line. A test joins players with a chosen item, uses it
 * and lets stage time pass, then compares the owner's view with that of the others. Own is a
 * player's vehicle on his own side and Seen is the same vehicle on somebody else's, so checking
 * both shows that a change has travelled. The last test skips the normal use and announces items
 * directly, to see that they are refused.
 */
#include "Duel.h"
#include "engine/audio/Audio.h"
#include "engine/core/Time.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/net/BattleEvents.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/consumables/BattleConsumable.h"
#include "game/weapons/consumables/Landmine.h"
#include "game/weapons/consumables/ShieldZGM.h"

using namespace engine;
using namespace game;

namespace {

using Consumables = Duel;

// These ids choose the item on joining and find it again on the vehicle; the stored profile uses
// them as text keys, such as "1" for the repair kit.
constexpr int REPAIR_KIT = 1, PATCH = 2, SHIELD = 6, MINE = 7;

TEST_F(Consumables, ARepairKitNeedsDamageAndIsBookedWithTheServer) {
    Player& player = Join({0, 0, -20}, {.consumable = REPAIR_KIT});
    Player& enemy = Join({0, 0, 20});
    BattleConsumable& kit = *Own(player).GetConsumable(REPAIR_KIT);
    const auto use = [&] { return player.In([&] { return kit.Use(); }); };
    // Nothing is damaged yet, so the use is refused and must not cost a kit, which the amount
    // check further down would reveal.
    EXPECT_FALSE(use());

    Fire(enemy);
    stage.RunFor(1);
    ASSERT_GT(Lost(Own(player)), 0);
    EXPECT_TRUE(use());
    stage.RunFor(1);
    EXPECT_EQ(Lost(Own(player)), 0);
    // The repair also has to reach the enemy's copy of the vehicle.
    EXPECT_EQ(Lost(Seen(enemy, player)), 0);
    EXPECT_EQ(player.In([&] { return kit.Amount(); }), kit.consumableInfo->maxInBattle - 1);

    Fire(enemy);
    stage.RunFor(1);
    EXPECT_FALSE(use()) << "it is used up, or cools down";

    Leave(player);
    // The stored count may change only some time after leaving, so it is polled and not read once.
    EXPECT_TRUE(stage.RunUntil([&] { return player.StoredProfile()["Consumables"]["1"]["count"].AsInt() == 2; }));
}

TEST_F(Consumables, APatchIsNotWastedOnFullArmour) {
    Player& player = Join({0, 0, -20}, {.consumable = PATCH});
    EXPECT_FALSE(player.In([&] { return Own(player).GetConsumable(PATCH)->Use(); }));
}

TEST_F(Consumables, AMineIsSeenByLaterPlayersUntilItExplodesOnce) {
    Player& owner = Join({0, 0, -20}, {.consumable = MINE});
    Use(owner, MINE);
    stage.RunFor(0.5);
    // The owner has to get away before the blast, and 30 units are enough for him to lose nothing.
    Put(owner, {0, 0, -50});
    Player& victim = Join({0, 0, 20});
    ASSERT_EQ(Count<Landmine>(victim), 1u);
    // Exactly one start counts, so a sound played twice fails as well.
    const auto hasHeardIt = [] { return std::ranges::count(Audio::Starts(), "MineLaid", &Audio::Started::clip) == 1; };
    EXPECT_TRUE(owner.In(hasHeardIt));
    EXPECT_FALSE(victim.In(hasHeardIt)) << "it lay there already";
    EXPECT_NEAR(One<Landmine>(victim)->Object().Position().z, -20, 0.1);

    Put(victim, {1, 0, -20});
    // The size is asserted because the lines below read the first wound.
    ASSERT_EQ(WoundsOf(victim).size(), 1u);
    EXPECT_EQ(WoundsOf(victim)[0].shellType, ShellType::Landmine);
    EXPECT_EQ(WoundsOf(victim)[0].attackerId, IdOf(owner));
    EXPECT_EQ(Lost(Own(victim)), PowerOf(owner, MINE));
    EXPECT_EQ(Lost(Own(owner)), 0);
    // Someone who joins after the blast must not be handed the mine again.
    Player& later = Join({30, 0, 20});
    for (Player* player : {&owner, &victim, &later}) EXPECT_EQ(Count<Landmine>(*player), 0u);
}

TEST_F(Consumables, AMineTakesItsOwnerWhenHeStaysOnIt) {
    Player& owner = Join({0, 0, -20}, {.consumable = MINE});
    Use(owner, MINE);
    // No wound after 2.8 seconds and one after 3.8 puts the blast within that last second.
    stage.RunFor(2.8);
    EXPECT_THAT(WoundsOf(owner), testing::IsEmpty());
    stage.RunFor(1);
    EXPECT_EQ(WoundsOf(owner).size(), 1u);
}

TEST_F(Consumables, AShieldIsSeenByLaterPlayersUntilItsTimeIsOver) {
    Player& owner = Join({0, 0, -20}, {.consumable = SHIELD});
    Use(owner, SHIELD);
    Player& joiner = Join({0, 0, 20});
    ASSERT_TRUE(One<ShieldZGM>(owner)) << "joining took longer than the shield holds";
    ASSERT_TRUE(One<ShieldZGM>(joiner));
    // The shield must hang under the owner's vehicle in the joiner's scene, not stand there on its
    // own.
    EXPECT_TRUE(One<ShieldZGM>(joiner)->Object().IsBelow(Seen(joiner, owner).Object()));

    stage.Await(
        "the shield's end", [&] { return Count<ShieldZGM>(owner) == 0; }, 11);
    Player& later = Join({30, 0, 20});
    EXPECT_EQ(Count<ShieldZGM>(joiner) + Count<ShieldZGM>(later), 0u);
}

TEST_F(Consumables, WhoIsDeadSeesWhatWasPlacedWhenHeIsBack) {
    Player& owner = Join({0, 0, -20}, {.consumable = MINE});
    Player& victim = Join({0, 0, 20});
    // The victim dies first, so the mine is laid while he has no living vehicle and has to show up
    // afterwards.
    Kill(victim);
    Use(owner, MINE);
    stage.RunFor(1);
    EXPECT_EQ(Count<Landmine>(victim), 1u);
}

TEST_F(Consumables, AShieldThatIsRaisedAsItsOwnerDiesProtectsNobody) {
    Player& owner = Join({0, 0, -20}, {.consumable = SHIELD});
    Player& viewer = Join({0, 0, 20});
    Use(owner, SHIELD);
    // Death follows the use with no stage time run here in between, and neither side may be left
    // with a shield.
    Kill(owner);
    stage.RunFor(1);
    EXPECT_EQ(Count<ShieldZGM>(owner) + Count<ShieldZGM>(viewer), 0u);
}

TEST_F(Consumables, ASlotReloadsOnOverALostLine) {
    Player& player = Join({0, 0, -20}, {.consumable = SHIELD});
    Join({0, 0, 20});
    Use(player, SHIELD);
    const float reloadTime = Own(player).GetConsumable(SHIELD)->consumableInfo->reloadTime;
    // The moment is fixed on the player's clock before the line is cut, so the time spent away
    // counts towards the reload.
    const double ready = player.In(Time::Now) + reloadTime;
    player.CutLine();
    stage.Await("the loss", [&] { return !player.In(BattleController::MyVehicle); });
    player.AwaitBattle();
    // The consumable is looked up again on every check, since the vehicle that held the first one
    // is gone.
    stage.Await(
        "the slot", [&] { return player.In([&] { return Own(player).GetConsumable(SHIELD)->ReadyForUse(); }); },
        reloadTime);
    // Being ready much earlier or later would mean that the return had reset or restarted the
    // reload.
    EXPECT_NEAR(player.In(Time::Now), ready, 0.1);
}

TEST_F(Consumables, ForgedItemsAreRefused) {
    Player& honest = Join({0, 0, -20});
    Player& forger = Join({0, 0, 20});
    // An id allocated on the honest player's side is one the forger has no right to use.
    const int foreignView = honest.In(Rooms::AllocateViewId);
    const auto announce = [&](const char* templateName, int viewId, const Value::List& data) {
        forger.In([&] {
            BattleEvents::Announce(BattleEvent::BattleItemSpawn, {{"templateName", templateName},
                                                                  {"position", FLOOR},
                                                                  {"rotation", NO_ROTATION},
                                                                  {"networkId", viewId},
                                                                  {"data", data}});
        });
        stage.RunFor(0.5);
        // What counts is the honest player's scene: no battle item of any kind may appear there.
        EXPECT_FALSE(One<BattleItem>(honest)) << templateName;
    };
    // Each call is wrong in one respect: a view id of someone else, a template path that leads out
    // of its folder, and a consumable id that does not exist. The other two view ids are the
    // forger's own, so they cannot be the reason for the refusal.
    announce("Landmine", foreignView, {IdOf(forger), MINE});
    announce("../shells/Bullet", forger.In(Rooms::AllocateViewId), {IdOf(forger), MINE});
    announce("Drone_Guns", forger.In(Rooms::AllocateViewId), {IdOf(forger), 12345});
    // The unknown consumable must be reported exactly twice, while for the template path the
    // number of errors is left open.
    EXPECT_EQ(ExcuseErrors("Can't find consumable 12345"), 2u);
    ExcuseErrors("../shells/Bullet");
}

} // namespace
