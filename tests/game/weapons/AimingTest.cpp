/*
 * Checks which enemy a player's aiming picks, and when it lets him go, in battles staged with
 * several joined players. The tests place players by coordinates, let frames or seconds pass, and
 * compare TargetOf(player) with Seen(player, other), the other one as this player's side holds
 * him. Settings and state that belong to one player are reached through In, so that they apply to
 * him and not to the others.
 */
#include "Duel.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/BattleDataRoot.h"
#include "game/weapons/aiming/AimingKeepTargetData.h"
#include "game/weapons/aiming/IAimingController.h"

using namespace engine;
using namespace game;

namespace {

using Aiming = Duel;

TEST_F(Aiming, TheInnerFrameComesBeforeANearerEnemyAndAloneCountsWithoutAutoAiming) {
    Player& player = Join({0, 0, -20});
    Player& aside = Join({11, 0, 15});
    EXPECT_FALSE(TargetOf(player)) << "a player with a mouse has no auto-aiming";

    player.In([] { *ProfileInfo::autoAimingType = AutoAimingType::DefaultAutoAiming; });
    // The target is worked out as frames run, so the new setting needs one before it shows.
    stage.Frame();
    EXPECT_EQ(TargetOf(player), &Seen(player, aside));

    // He stands 80 units off while the first enemy is only about 37 away (11 aside, 35 ahead), so
    // a choice by distance alone would fail here.
    Player& ahead = Join({0, 0, 60});
    EXPECT_EQ(TargetOf(player), &Seen(player, ahead));
}

TEST_F(Aiming, ShotsHitWhoStandsUnderTheSightOverTheShoulderHoweverNear) {
    looksOverShoulder = true;
    for (const int robot : {1, 8, 22}) { // with the longest guns, with the highest ones, and the tallest
        Player& player = Join({0, 0, -5}, {.robot = robot});
        // The camera's sideways shift gives the x of the sight line, and the enemy is placed
        // relative to that and not to the vehicle.
        const float aside = player.In([] { return BattleCamera::Instance()->Object().Position().x; });
        ASSERT_GT(aside, 3);
        Player& enemy = Join({aside, 0, 60}, {.robot = 10});
        // The first place is far out on the sight line, the other two are 4 units in front of the
        // player and 1.5 to either side of it.
        for (const Vector2& place : {Vector2(0, 60), Vector2(1.5f, -1), Vector2(-1.5f, -1)}) {
            Put(enemy, {aside + place.x, 0, place.y});
            EXPECT_EQ(TargetOf(player), &Seen(player, enemy)) << robot << " at " << place.x << ", " << place.y;
        }
        Fire(player); // at one who touches the gun
        EXPECT_TRUE(stage.RunUntil([&] { return !WoundsOf(enemy).empty(); }, 2)) << robot;
        // Both must go before the next robot joins, or the old enemy could be taken as the target.
        for (Player* each : {&player, &enemy}) Leave(*each);
    }
}

TEST_F(Aiming, ATargetNeedsAHandThatSeesIt) {
    Player& player = Join({0, 0, -20});
    Player& enemy = Join({0, 0, 20});
    const IAimingController& aim = *Own(player).AimingController();
    // Centred at -2.5 and 3 wide, the wall covers x from -4 to -1 and leaves the middle and the
    // right open.
    AddWall({-2.5f, 3, -14}, {3, 6, 0.5f});
    stage.Frame();
    EXPECT_EQ(aim.Target(), &Seen(player, enemy));
    EXPECT_FALSE(aim.IsLeftHendSeeTarget());
    EXPECT_TRUE(aim.IsRightHandSeeTarget());
    // Three wounds for three shots show that no shot was lost to the covered hand.
    for (int shot = 0; shot < 3; ++shot) {
        Fire(player);
        stage.RunFor(0.7);
    }
    EXPECT_EQ(WoundsOf(enemy).size(), 3u) << "the free hand takes all shots";

    AddWall({2.5f, 3, -14}, {3, 6, 0.5f}); // the head still looks through the gap
    stage.Frame();
    EXPECT_FALSE(aim.Target());
}

TEST_F(Aiming, AKeptTargetStaysUntilItHasLeftTheScreenForAWhile) {
    Player& player = Join({0, 0, -20});
    AimingKeepTargetData& keep = player.In(BattleDataRoot::AimingKeepTarget);
    player.In([&] { keep.ChangeState(); });
    EXPECT_FALSE(keep.IsActive()) << "there is nobody to keep";

    Player& kept = Join({11, 0, 15});
    player.In([&] { keep.ChangeState(); });
    // He is nearer and straight ahead, so he would win the normal choice; only keeping explains
    // that the target stays.
    Player& ahead = Join({0, 0, 10});
    EXPECT_EQ(TargetOf(player), &Seen(player, kept));

    // This puts him level with the player and 80 units to the side, out of the picture.
    kept.In([&] { Own(kept).MakeRespawn(FLOOR + Vector3(80, 0, -20), NO_ROTATION, false); });
    ASSERT_TRUE(stage.RunUntil([&] { return !TargetOf(player); }, 1));
    stage.RunFor(0.28);
    EXPECT_TRUE(keep.IsActive());
    // Together with the 0.28 before it this makes 0.42 seconds, so keeping has to end between
    // those two moments after the target is lost.
    stage.RunFor(0.14);
    EXPECT_FALSE(keep.IsActive());
    EXPECT_EQ(TargetOf(player), &Seen(player, ahead));
}

TEST_F(Aiming, WhoIsAimedAtIsOutlinedAlsoAfterAnOwnDeathAndWhenHeComesBack) {
    Player& player = Join({0, 0, -20});
    Player& enemy = Join({0, 0, 20});
    // Seen is asked anew on each call, so the check also holds for the vehicle the enemy gets
    // after his return.
    const auto isOutlined = [&] {
        return TargetOf(player) == &Seen(player, enemy) && player.In([&] { return Seen(player, enemy).IsMarked(); });
    };
    EXPECT_TRUE(stage.RunUntil(isOutlined, 2));

    Kill(player);
    player.In([&] { Own(player).MakeRespawn(FLOOR + Vector3(0, 0, -20), NO_ROTATION, true); });
    EXPECT_TRUE(stage.RunUntil(isOutlined, 2)) << "after the own death";

    enemy.CutLine();
    // The old battle must be gone first, or waiting for the battle could be satisfied by the one
    // just cut off.
    stage.Await("the loss", [&] { return !enemy.In(BattleController::MyVehicle); });
    enemy.AwaitBattle();
    Put(enemy, {0, 0, 20});
    EXPECT_EQ(TargetOf(player), &Seen(player, enemy));
    EXPECT_TRUE(stage.RunUntil(isOutlined, 4)) << "after his return";
}

} // namespace
