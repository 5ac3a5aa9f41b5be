/*
 * Lets players on a real room take map bonuses and the drops of kills, and checks that all of them
 * agree on who got what. The master creates the bonuses, either in his regular rounds or at once
 * through a helper that fixes the kind; a test then moves a vehicle onto one and lets time run. A
 * map bonus has to lie for a while before it can be taken, so many waits here are measured against
 * that time. Several tests cut a line, freeze a player or kill the master in the middle of a take,
 * and then compare the views of those who remain.
 */
#include "engine/audio/Audio.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"

namespace {

using namespace engine;
using namespace game;

class BonusDispatcherTest : public DuelFixture {
protected:
    /// By name: kind, place and whether it can be taken.
    static std::map<std::string, std::string> Described(Player& viewer) {
        // Keyed by object name, so two viewers' maps are equal only if the names match too. The
        // layer shows whether a bonus can be taken yet.
        std::map<std::string, std::string> all;
        for (const auto& bonus : Bonuses(viewer)) {
            const SceneObject& object = bonus->Object();
            all[object.name] = fmt::format("{} at {} {}, {}", NameOf(bonus->bonusType), object.Position().x,
                                           object.Position().z, Layers::Name(object.Layer()));
        }
        return all;
    }
    /// The master's next round comes at once, with this kind alone.
    void Offer(Player& master, int Http::BonusDispatcher::*chance, int count) {
        // All chances go to zero before the chosen one is set to 1, so the draw has a single
        // outcome. The dispatcher takes up the chances before it generates. The changed options
        // stay in force for the rest of the test.
        master.In([&] {
            auto& options = BattleServer::Instance().options.bonusDispatcher;
            options.healthBonusChance = options.fuelBonusChance = options.attackBonusChance = 0;
            options.reloadBonusChance = options.speedupBonusChance = 0;
            options.*chance = 1;
            options.bonusesInRoom = 0;
            BonusDispatcher::Instance()->SetChances();
            BonusDispatcher::Instance()->GenerateMapBonuses(count);
        });
        stage.RunFor(0.5);
    }
};

TEST_F(BonusDispatcherTest, AMapBonusWorksOnlyAfterItsTimeAndThenForOne) {
    Player& master = Join();
    Player& player = Join();
    Hit(master, player, 300);
    Offer(master, &Http::BonusDispatcher::healthBonusChance, 1);
    // From here on he stands on the bonus, so it must be taken when its time comes, without a new
    // touch.
    MoveTo(player, Bonuses(player).at(0)->Object().Position());
    const auto heard = [&] {
        return player.In([] { return std::ranges::count(Audio::Starts(), "BonusAppears", &Audio::Started::clip); });
    };
    // Offering took 0.5 seconds and moving 0.6, so the bonus is about 9.1 seconds old at the next
    // checks and must not have worked. The further 1.5 seconds bring it to 10.6, when it must
    // have.
    stage.RunFor(8);
    EXPECT_EQ(Vehicle(player).Armor(), Vehicle(player).MaxArmor() - 300);
    EXPECT_EQ(heard(), 0);
    stage.RunFor(1.5);
    EXPECT_EQ(heard(), 1);
    for (Player* viewer : {&master, &player}) {
        EXPECT_EQ(Seen(*viewer, Id(player)).Armor(), Vehicle(player).MaxArmor());
        EXPECT_THAT(Bonuses(*viewer), testing::IsEmpty());
        EXPECT_EQ(RoomProperty(*viewer, RoomKey::MAP_BONUS_COUNT).AsInt(), 0);
    }
}

TEST_F(BonusDispatcherTest, WhomTheMasterSeesTakeOneFirstHasItsEffectToo) {
    Player& master = Join();
    Player& player = Join();
    const int attack = Vehicle(player).Attack();
    Offer(master, &Http::BonusDispatcher::attackBonusChance, 1);
    MoveTo(player, Bonuses(player).at(0)->Object().Position());
    stage.RunFor(8);
    // The bonus is about 9.1 seconds old now and 10.6 when he wakes, so its time comes while his
    // own game stands still. The master has to take it for him, by the copy he sees.
    player.isFrozen = true; // his device has much to do just now
    stage.RunFor(1.5);
    EXPECT_THAT(Bonuses(master), testing::IsEmpty());
    player.isFrozen = false;
    stage.RunFor(0.5);
    // Multiplied first, because 3 / 2 alone is 1 in whole numbers.
    for (Player* viewer : {&master, &player}) EXPECT_EQ(Seen(*viewer, Id(player)).Attack(), attack * 3 / 2);
}

TEST_F(BonusDispatcherTest, WhoDiesAsHeTouchesAHealthBonusStaysDead) {
    Player& master = Join();
    Player& player = Join();
    Offer(master, &Http::BonusDispatcher::healthBonusChance, 1);
    stage.RunFor(10);
    const Ref<BonusItem> bonus = Bonuses(player).at(0);
    Hit(master, player, DEADLY);
    player.In([&] { // his touch had already been on its way
        Dispatcher::Send(EventId::TryingTakeItem, EventInfo_II(bonus->Id(), BattleController::MyPlayerId()),
                         Dispatcher::EventTargetType::ToAllInOrder);
    });
    // With the 0.5 seconds inside the hit, 0.7 have passed since the death. That is less than the
    // respawn time of 1, so an armor above zero could only come from the bonus.
    stage.RunFor(0.2);
    // The bonus is used up although it healed nobody.
    EXPECT_FALSE(bonus);
    for (Player* viewer : {&master, &player}) EXPECT_EQ(Seen(*viewer, Id(player)).Armor(), 0);
}

TEST_F(BonusDispatcherTest, ALateJoinerSeesThemAsTheyAre) {
    Player& master = Join();
    const int attack = Vehicle(master).Attack();
    Offer(master, &Http::BonusDispatcher::attackBonusChance, 3);
    stage.RunFor(10);
    // Taking one of the three leaves two that are ready. The fuel bonus offered afterwards is
    // still too young when the late player arrives, so he must be told of both states.
    MoveTo(master, Bonuses(master).at(0)->Object().Position());
    EXPECT_EQ(Vehicle(master).Attack(), attack * 3 / 2);
    Offer(master, &Http::BonusDispatcher::fuelBonusChance, 1);

    Player& late = Join();
    EXPECT_EQ(Described(late).size(), 3u);
    EXPECT_EQ(Described(late), Described(master));
}

TEST_F(BonusDispatcherTest, WithMoreBonusesThanPointsEachPointGetsOne) {
    Player& master = Join();
    Offer(master, &Http::BonusDispatcher::fuelBonusChance, 100);
    std::set<int> points;
    for (const auto& bonus : Bonuses(master)) points.insert(bonus->info.pointIndex);
    // The count asked for is not cut down to the usual limit of a room, only to the number of
    // points.
    EXPECT_GT(points.size(), std::size_t{BonusDispatcher::MAX_BONUSES_IN_ROOM});
    // As many different points as bonuses means that no point was used twice.
    EXPECT_EQ(points.size(), Bonuses(master).size());
    EXPECT_EQ(RoomProperty(master, RoomKey::MAP_BONUS_COUNT).AsInt(), std::ssize(points));
}

TEST_F(BonusDispatcherTest, AKillDropsSilverThatPaysItsTakerOnce) {
    Player& master = Join();
    Player& player = Join();
    // Without gold and experience the kill can only drop silver.
    master.In([] { *GameData::BonusChancesData = {.goldChanceMin = 0, .goldChance = 0, .experienceChance = 0}; });
    Hit(player, master, DEADLY);
    const Ref<BonusItem> drop = Bonuses(player).at(0);
    const int amount = drop->info.amount;
    EXPECT_GE(amount, BonusDispatcher::MIN_SILVER_AMOUNT);
    MoveTo(player, drop->Object().Position());
    EXPECT_EQ(player.In([] { return BattleStatisticsManager::BattleStats["EarnedSilver"]; }), amount);
    EXPECT_THAT(Bonuses(master), testing::IsEmpty());
}

TEST_F(BonusDispatcherTest, WhoTouchesOneBehindADeadLineIsPaidAfterHisReturn) {
    Player& master = Join();
    Player& player = Join();
    master.In([] { *GameData::BonusChancesData = {.goldChanceMin = 0, .goldChance = 0, .experienceChance = 0}; });
    Hit(player, master, DEADLY);
    const Ref<BonusItem> drop = Bonuses(master).at(0);
    const Vector3 place = drop->Object().Position();
    const int before = player.In(ProfileInfo::Silver);
    const int amount = drop->info.amount;
    player.CutLine();
    // He reaches the place in his own game only. Nothing may be paid there, since nobody has
    // granted him the take.
    MoveTo(player, place);
    EXPECT_EQ(player.In(ProfileInfo::Silver), before);
    stage.Await("the loss", [&] { return !player.IsInBattle(); });
    // The drop is held as the master sees it, and must have outlived the touch that never reached
    // him. The second visit needs it.
    ASSERT_TRUE(drop);
    player.AwaitBattle();
    MoveTo(player, place);
    EXPECT_FALSE(drop);
    EXPECT_EQ(player.In(ProfileInfo::Silver), before + amount);
}

TEST_F(BonusDispatcherTest, OneThatTwoTouchInTheSameMomentPaysOneOfThem) {
    Player& master = Join();
    Player& first = Join();
    Player& second = Join();
    master.In([] { *GameData::BonusChancesData = {.goldChanceMin = 0, .goldChance = 0, .experienceChance = 0}; });
    stage.network.conditions.delay = 0.05;
    // First two guests compete, then the master and a guest, as the master's own touch has no way
    // to travel.
    for (const auto& [one, other, victim] : {std::tuple{&first, &second, &master}, {&master, &first, &second}}) {
        const auto sum = [&, one = one, other = other] {
            return one->In(ProfileInfo::Silver) + other->In(ProfileInfo::Silver);
        };
        Hit(*one, *victim, DEADLY);
        const Ref<BonusItem> drop = Bonuses(*one).at(0);
        // The sum of both accounts is compared, since either may win. It shows a double payment as
        // well as none.
        const int expected = sum() + drop->info.amount;
        const Vector3 place = drop->Object().Position();
        for (Player* taker : {one, other}) {
            // Respawned directly, because MoveTo would let 0.6 seconds pass between the two
            // touches.
            taker->In([&] { Vehicle(*taker).MakeRespawn(place, {1, 0, 0, 0}, false); });
        }
        stage.RunFor(1);
        EXPECT_FALSE(drop);
        EXPECT_EQ(sum(), expected);
        // The first victim is a taker in the second case, so he has to be alive again.
        AwaitRespawn(*victim);
    }
}

TEST_F(BonusDispatcherTest, BonusesAndClockGoOnWhenTheMasterIsGone) {
    Player& master = Join();
    Player& next = Join();
    Player& third = Join();
    stage.Await(
        "map bonuses", [&] { return Bonuses(third).size() == 5; }, 25);
    const double nextRound = RoomProperty(next, RoomKey::NEXT_BONUS_REFRESH).AsDouble();
    // Read from a player who is not the master before or after, to show that the battle clock
    // neither jumps nor stops at the change.
    const float clock = third.In(BattleController::TimeInBattleNetwork);
    const double start = stage.Seconds();

    master.Kill();
    stage.Await("a new master", [&] { return next.In(Rooms::IsMaster); });
    stage.RunFor(1);
    MoveTo(third, Bonuses(third).at(0)->Object().Position());
    EXPECT_EQ(Bonuses(next).size(), 4u);
    stage.Await("the next round", [&] { return Bonuses(third).size() == 5; });
    // The new master keeps to the time already set in the room: the round may come up to 1.2
    // seconds after it, but not before.
    EXPECT_NEAR(next.In(Rooms::NetworkTime), nextRound + 0.6, 0.6);
    EXPECT_NEAR(third.In(BattleController::TimeInBattleNetwork) - clock, stage.Seconds() - start, 0.1);
}

TEST_F(BonusDispatcherTest, TheNextRoundReplacesWhatAMasterTookAsHisLineBroke) {
    Player& master = Join();
    Player& next = Join();
    stage.Await(
        "map bonuses", [&] { return Bonuses(next).size() == 5; }, 25);
    stage.RunFor(10); // until they can be taken
    const Vector3 place = Bonuses(next).at(0)->Object().Position();
    master.In([&] { Vehicle(master).MakeRespawn(place, {1, 0, 0, 0}, false); });
    stage.Await("the take", [&] { return Bonuses(master).size() == 4; });
    // One frame, so that the take has happened for the master but the others have not heard of it
    // when his line breaks.
    stage.Frame();
    master.CutLine(true);
    // Guards the premise: if the room already counted four, the take got through and the test
    // would show nothing.
    EXPECT_EQ(RoomProperty(next, RoomKey::MAP_BONUS_COUNT).AsInt(), 5) << "the line broke too late for this test";
    Join(); // alone nobody gets any
    stage.Await(
        "the next round", [&] { return Bonuses(next).size() == 5; }, 40);
    EXPECT_EQ(RoomProperty(next, RoomKey::MAP_BONUS_COUNT).AsInt(), 5);
}

} // namespace
