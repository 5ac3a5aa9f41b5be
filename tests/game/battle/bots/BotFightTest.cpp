/*
 * Puts bots into running battles and checks how they fight, choose states, fetch bonuses, get
 * unstuck and use consumables. The first fixture watches a whole crowd of bots over time, while
 * the duel fixture pairs one bot with one player and drives the bot's AI directly. Calls wrapped
 * in master.In run in the master's game and hand back their result, and the stage moves time on
 * between them. A test therefore first sets behaviour, place and tuning, then triggers something
 * with Hit, and last runs the stage until the reaction shows or a limit passes.
 */
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotBattleFixture.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/vehicles/BotBattleConsumable.h"
#include "game/battle/bots/vehicles/RobotBotController.h"
#include "game/core/time/RoutineController.h"
#include "game/data/options/GameData.h"
#include "game/weapons/consumables/ShieldZGM.h"
#include "game/weapons/guns/Weapon.h"

using namespace engine;
using namespace game;

namespace {

class BotFight : public BotBattleFixture, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(TeamAndDeathmatch, BotFight, testing::Bool());

TEST_P(BotFight, BotsKillEachOtherComeBackAndNeverStandAbout) {
    constexpr double LONGEST_IDLE = 20; // seconds
    Player& master = AddMaster(9, GetParam());
    // A short respawn lets a bot die and return well within the loop's 90 seconds.
    master.In([] { *GameData::respawnTime = 1; });
    // Where and since when a bot has had no excuse for standing still.
    struct Watch {
        Vector3 place;
        double since;
    };
    std::map<int, Watch> watches;
    double longestIdle = 0;
    bool hasOneComeBack = false;
    bool hasOneKilled = false;
    const double start = stage.Seconds();
    // The 2 extra seconds matter: if the loop ended with an early kill and comeback, a bot idle
    // from the start could not have reached the limit yet.
    const auto isAllSeen = [&] { return hasOneKilled && hasOneComeBack && stage.Seconds() - start > LONGEST_IDLE + 2; };
    for (; !isAllSeen() && stage.Seconds() - start < 90; stage.RunFor(0.5)) {
        for (const auto& bot : Bots(master)) {
            const Watch now{bot->Object().Position(), stage.Seconds()};
            // try_emplace leaves an existing entry alone, so only the first sight of a bot starts
            // its watch at the present moment.
            Watch& watch = watches.try_emplace(bot->PlayerId(), now).first->second;
            // Distance counts from the stored place, not from the last sample, so slow progress
            // adds up: at 0.3 m per half second the watch restarts after 17 samples, at 5.1 m.
            // Circling within 5 m counts as idling unless the bot is down or has its target aimed.
            if (!bot->IsAvailable() || bot->TargetAimed() || glm::distance(watch.place, now.place) > 5) watch = now;
            longestIdle = std::max(longestIdle, now.since - watch.since);
            // Deaths alone would also be true of a bot that still lies dead.
            hasOneComeBack |= bot->IsAvailable() && bot->Statistics()->deaths > 0;
            hasOneKilled |= bot->Statistics()->kills > 0;
        }
    }
    EXPECT_TRUE(hasOneKilled);
    EXPECT_TRUE(hasOneComeBack);
    EXPECT_LT(longestIdle, LONGEST_IDLE);
}

/// A player and one bot, his enemy.
class BotDuel : public BotBattleFixture {
protected:
    BotDuel()
        : BotBattleFixture(R"("maxBotCount": 1)"),
          master(AddMaster(1, false)),
          bot(Bots(master)[0]),
          ai(dynamic_cast<TankBotAI&>(*bot->BotAI())),
          mine(master.In(BattleController::MyVehicle)) {
        stage.RunFor(1.1);
    }
    /// So far ahead of the player, facing him or away.
    void PutBot(float metres, float yaw = 180) {
        master.In([&] {
            const SceneObject& player = mine->Object();
            // The bot takes the player's rotation turned by yaw, so 180 makes it look back at him
            // and 0 shows him its back.
            bot->MakeRespawn(player.Position() + player.Forward() * metres + UP,
                             player.Rotation() * FromEuler(0, yaw, 0), true);
        });
    }

    // The constructor fills these in the order of declaration: bot and mine come from master, ai
    // from bot. Keep that order.
    Player& master;
    Ref<VehicleController> bot;
    TankBotAI& ai;
    Ref<VehicleController> mine;
};

TEST_F(BotDuel, AFighterWhoIsHitFromBehindTurnsRoundAndHitsBack) {
    ai.SetBotBehaviour(ai.FighterBehaviour);
    PutBot(20, 0);
    master.In([&] { Hit(*bot, mine->PlayerId(), 1); });
    // No time passes between the hit and these two checks, so the hit itself must set target and
    // state.
    EXPECT_EQ(ai.Target(), mine.Get());
    EXPECT_TRUE(ai.IsIn(ai.RevengeState));
    EXPECT_TRUE(stage.RunUntil([&] { return mine->Armor() < mine->MaxArmor(); }, 12));
}

/// The host's, which decides for all bots.
TEST_F(BotDuel, ABotFiresNoLessOnASlowMachine) {
    // Static because the handler below is a plain function pointer, which cannot capture a local.
    static int shots;
    ai.SetBotBehaviour(ai.AgressorBehaviour);
    master.In([] {
        BotSettings::Instance()->agressorBotShootingChance = 1;
        Dispatcher::Subscribe(EventId::StartBurstFireWithPositionAndWeaponId, On<+[] { ++shots; }>());
    });
    // Counting starts with the first shot, so the time spent on aiming does not distort the
    // comparison of frame lengths.
    const auto shotsInTenSeconds = [&](double frame) {
        master.In([&] { mine->MakeRespawn(true); });
        PutBot(20);
        master.In([&] { ai.SetTarget(mine.Get()); });
        shots = 0;
        stage.Await("the first shot", [&] { return shots > 0; });
        for (const double end = stage.Seconds() + 10; stage.Seconds() < end;) stage.Frame(frame);
        return shots;
    };
    const int usual = shotsInTenSeconds(Time::FIXED_DELTA);
    // A quarter fewer shots is tolerated, in whole numbers: 10 usual shots require 30 / 4 = 7.
    EXPECT_GE(shotsInTenSeconds(1 / 7.0), usual * 3 / 4);
}

TEST_F(BotDuel, ATutorialBotFacesThePlayerAndNeverFires) {
    ai.SetBotBehaviour(ai.TutorialBehaviour);
    PutBot(20);
    EXPECT_TRUE(stage.RunUntil([&] { return master.In([&] { return ai.BotTargetAimed(); }); }, 15));
    // Checked only after the bot has aimed, since holding fire without an aim would prove little.
    EXPECT_FALSE(stage.RunUntil([&] { return ai.FireButtonPressed(); }, 3));
}

TEST_F(BotDuel, ACountrymanIsLeftAloneUntilHeAttacksAndIsForgivenLater) {
    ai.SetBotBehaviour(ai.TutorialBehaviour); // which keeps the player alive
    bot->data->country = mine->data->country;
    const auto isEnemy = [&] { return master.In([&] { return ai.FindWeakestEnemyVehicle() == mine.Get(); }); };
    EXPECT_FALSE(isEnemy());
    master.In([&] {
        BotSettings::Instance()->broForgivenessTimeout = 2;
        Hit(*bot, mine->PlayerId(), 1);
    });
    stage.RunFor(1.5);
    master.In([&] { Hit(*bot, mine->PlayerId(), 1); });
    // The first hit is 3 s old after this, past the timeout of 2, but the second only 1.5 s, so it
    // must have renewed the grudge. Another 0.6 s makes that 2.1 s, and he is forgiven.
    stage.RunFor(1.5);
    EXPECT_TRUE(isEnemy());
    stage.RunFor(0.6);
    EXPECT_FALSE(isEnemy());
}

TEST_F(BotDuel, ASavedStateIsEnteredInPlaceOfTheOneAskedFor) {
    master.In([&] {
        const auto rests = [&](BotRoutine routine) { return ai.Controller(routine)->State() == RoutineState::Paused; };
        ASSERT_TRUE(ai.IsIn(ai.NormalState));
        // By the expectations below, true sets the state being left aside: first NormalState, then
        // OneShotKillState. Later requests with false end in the one set aside last, not in the
        // RevengeState they name.
        ai.SetState(ai.OneShotKillState, true);
        ai.SetState(ai.StuckState, true);
        EXPECT_TRUE(rests(BotRoutine::PathUpdating) && !rests(BotRoutine::FindTarget));
        ai.SetState(ai.RevengeState, false);
        EXPECT_TRUE(ai.IsIn(ai.OneShotKillState));
        EXPECT_TRUE(!rests(BotRoutine::PathUpdating) && rests(BotRoutine::FindTarget));
        ai.SetState(ai.TakingBonusState, true); // there is none
        EXPECT_TRUE(ai.IsIn(ai.OneShotKillState));
        ai.SetState(ai.RevengeState, false);
        EXPECT_TRUE(ai.IsIn(ai.NormalState));
    });
}

TEST_F(BotDuel, ABotFetchesTheBonusThatAKillHasLeft) {
    PutBot(15);
    master.In([&] {
        BotSettings::Instance()->bonusSeekingRadius = 60; // it walks off meanwhile
        Hit(*mine, bot->PlayerId(), 1'000'000);
    });
    stage.Await("the bot to notice it", [&] { return ai.IsIn(ai.TakingBonusState); });
    const Ref<BonusItem> bonus = ai.ClosestBonus;
    // Read now, because the bonus is gone once the wait below ends.
    const Vector3 place = bonus->Object().Position();
    ASSERT_TRUE(stage.RunUntil([&] { return !bonus; }, 25));
    // Shows that the bot was there when the bonus went, not that it merely vanished.
    EXPECT_LT(glm::distance(bot->Object().Position(), place), 5);
    EXPECT_FALSE(ai.IsIn(ai.TakingBonusState));
}

TEST_F(BotDuel, ABotThatRunsIntoSomethingThatTheWaysDoNotKnowGetsFree) {
    ai.SetBotBehaviour(ai.TargetBehaviour);
    stage.RunFor(2);
    const Vector3 trap = bot->Object().Position();
    master.In([&] {
        // A dead end around it, open at the back.
        for (const float yaw : {-90.0f, 0.0f, 90.0f}) {
            // The walls are bare colliders without a NavObstacle. Their centres lie 3.5 m out and
            // they are 1 m thick, which leaves 3 m to each side; 8 m of width closes the corners.
            SceneObject& wall = master.Game().Create("wall");
            wall.SetRotation(bot->Object().Rotation() * FromEuler(0, yaw, 0));
            wall.SetPosition(trap + wall.Forward() * 3.5f);
            wall.Add<BoxCollider>().SetSize({8, 12, 1});
        }
    });
    EXPECT_TRUE(stage.RunUntil([&] { return glm::distance(bot->Object().Position(), trap) > 10; }, 28));
}

TEST_F(BotDuel, ABurstGoesOnUntilTheGunIsWarmAndThenWaitsUntilItIsCold) {
    master.In([&] {
        Weapon& gun = *bot->GetWeapon(GunShellInfo::ShellType::Usual);
        gun.ReloadingProgress = 1;
        // The order matters, for the answer depends on earlier calls: at 0.15 the gun fires while
        // warming up, but not after 0.95, until it is back at 0.
        for (const auto& [heat, fires] :
             {std::pair(0.0f, true), {0.15f, true}, {0.95f, false}, {0.15f, false}, {0.0f, true}}) {
            gun.HeatingProgress = heat;
            EXPECT_EQ(ai.IsWeaponReloaded(), fires) << heat;
        }
    });
}

TEST_F(BotDuel, ARepairKitIsUsedByChanceWhenHurtAndActsAMomentLater) {
    master.In([&] { dynamic_cast<RobotBotController&>(*bot).InitBotConsumables({.Id = 1, .Cooldown = 30}); });
    BattleConsumable* kit = bot->GetConsumable(1);
    const int stock = kit->Amount();
    master.In([&] {
        // Wanted is the expected count in 1000 draws, so 500 is a chance of one half. The
        // tolerance of 50 is over three standard deviations, about 16 at most; at 80 percent not
        // one draw may succeed.
        for (const auto& [percent, wanted] : {std::pair(80, 0), {60, 500}, {40, 300}, {10, 150}}) {
            bot->SetArmor(bot->MaxArmor() * percent / 100);
            int count = 0;
            for (int i = 0; i < 1000; ++i) count += kit->CheckOtherConditions(*bot) ? 1 : 0;
            EXPECT_NEAR(count, wanted, wanted == 0 ? 0 : 50) << percent;
        }
        // Armour still stands at the last 10 percent here. The cap ends the loop even if no try is
        // refused.
        int tries = 0;
        while (tries < 1000 && kit->Use()) ++tries; // refused once one is under way
    });
    stage.RunFor(0.9);
    EXPECT_LT(bot->Armor(), bot->MaxArmor());
    stage.RunFor(1.5);
    EXPECT_EQ(bot->Armor(), bot->MaxArmor());
    EXPECT_EQ(kit->Amount(), stock - 1);
    // At most 2.4 of the 30 seconds of cooldown have passed, 0.08 of it.
    EXPECT_LT(master.In([&] { return kit->ReloadProgress(); }), 0.1f);
}

TEST_F(BotDuel, AShieldGoesUpAgainstASecondAttackerButNotInTheFirstMinute) {
    master.In([&] { dynamic_cast<RobotBotController&>(*bot).InitBotConsumables({.Id = 6, .Cooldown = 30}); });
    const auto isShieldedAfterHitsBy = [&](int first, int second) {
        master.In([&] {
            bot->SetArmor(bot->MaxArmor() * 45 / 100);
            // With 60 hits a shield that may go up practically does, as 0.7 to the 60th is below
            // one in a billion. Zero damage keeps the armour at 45 percent.
            for (int i = 0; i < 60; ++i) Hit(*bot, i % 2 == 0 ? first : second, 0); // each is a chance of 30 %
        });
        return stage.RunUntil([&] { return master.Game().FindOne<ShieldZGM>() != nullptr; }, 2.3);
    };
    const int nobody = 0;
    // The cases without a shield come first, since FindOne would also find one left over from an
    // earlier case.
    EXPECT_FALSE(isShieldedAfterHitsBy(mine->PlayerId(), nobody));
    master.In([] { BattleController::ProlongGameForFree(-60); }); // a minute later
    EXPECT_FALSE(isShieldedAfterHitsBy(mine->PlayerId(), mine->PlayerId()));
    EXPECT_TRUE(isShieldedAfterHitsBy(mine->PlayerId(), nobody));
}

} // namespace
