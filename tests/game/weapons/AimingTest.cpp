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
    stage.Frame();
    EXPECT_EQ(TargetOf(player), &Seen(player, aside));

    Player& ahead = Join({0, 0, 60});
    EXPECT_EQ(TargetOf(player), &Seen(player, ahead));
}

TEST_F(Aiming, ShotsHitWhoIsInTheSightOfTheCameraOverTheShoulder) {
    looksOverShoulder = true;
    Player& player = Join({0, 0, -5});
    const float aside = player.In([] { return BattleCamera::Instance()->Object().Position().x; });
    ASSERT_GT(aside, 3);
    Player& enemy = Join({aside, 0, 5});
    for (const float z : {5.0f, 60.0f}) {
        Put(enemy, {aside, 0, z});
        EXPECT_EQ(TargetOf(player), &Seen(player, enemy)) << z;
        const std::size_t before = WoundsOf(enemy).size();
        Fire(player);
        EXPECT_TRUE(stage.RunUntil([&] { return WoundsOf(enemy).size() > before; }, 2)) << z;
    }
}

TEST_F(Aiming, ATargetNeedsAHandThatSeesIt) {
    Player& player = Join({0, 0, -20});
    Player& enemy = Join({0, 0, 20});
    const IAimingController& aim = *Own(player).AimingController();
    AddWall({-2.5f, 3, -14}, {3, 6, 0.5f});
    stage.Frame();
    EXPECT_EQ(aim.Target(), &Seen(player, enemy));
    EXPECT_FALSE(aim.IsLeftHendSeeTarget());
    EXPECT_TRUE(aim.IsRightHandSeeTarget());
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
    Player& ahead = Join({0, 0, 10});
    EXPECT_EQ(TargetOf(player), &Seen(player, kept));

    kept.In([&] { Own(kept).MakeRespawn(FLOOR + Vector3(80, 0, -20), NO_ROTATION, false); });
    ASSERT_TRUE(stage.RunUntil([&] { return !TargetOf(player); }, 1));
    stage.RunFor(0.28);
    EXPECT_TRUE(keep.IsActive());
    stage.RunFor(0.14);
    EXPECT_FALSE(keep.IsActive());
    EXPECT_EQ(TargetOf(player), &Seen(player, ahead));
}

} // namespace
