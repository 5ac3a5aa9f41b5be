/*
 * Checks that the reminder about empty slots returns after a day, both for a player who restarts
 * and for one whose game stays open. IsReminded makes one attempt at a battle and leaves the
 * reminder open if it came, so the tests tap btnBattle to count the attempt.
 */
#include "server/GameServer.h"
#include "server/ServerClock.h"
#include "support/WholeGameFixture.h"

using namespace engine;

namespace {

/// A player without any consumable in his slots, and without fuel: each attempt counts, and he stays in the hangar.
class RemindersConsumablesTest : public WholeGameFixture {
protected:
    Value::Table EmptyTank() const { return {{"Fuel", 0}, {"LastVisit", ToClock(stage.UnixTime())}}; }
    bool IsReminded() {
        while (player.Page() != "MainMenu") player.Press(Key::Escape);
        player.ChooseMap("scnb_zgm_factory");
        player.Tap("btnToBattle");
        return player.Find("btnBattle").has_value();
    }

    Player& player = [this]() -> Player& {
        Value::Table profile = EmptyTank();
        profile["ConsumableInventoryPanelItems"] = Value::List{};
        return AddInHangar({.profile = profile});
    }();
};

TEST_F(RemindersConsumablesTest, TheReminderComesOnceADayAlsoToWhoPlaysOnceADayOrPastMidnight) {
    ASSERT_TRUE(IsReminded());
    player.Tap("btnBattle");
    EXPECT_FALSE(IsReminded());

    player.Kill();
    stage.Skip(server::DAY);
    // A day would have filled the tank. It is emptied again in the account, with LastVisit at the
    // new time, before the game starts and reads it.
    stage.Server().ActFor(1, [this](server::Call& call) {
        for (const auto& [key, value] : EmptyTank()) call.Change(key, value);
    });
    player.Restart();
    player.AwaitHangar();
    ASSERT_TRUE(IsReminded());
    player.Tap("btnBattle");
    EXPECT_FALSE(IsReminded());

    stage.Skip(server::DAY);
    // The game sleeps through the same day that the stage skipped and is not restarted, so it must
    // notice the new day by itself.
    player.In([&] { player.Game().Pause(server::DAY); });
    EXPECT_TRUE(IsReminded());
}

} // namespace
