/*
 * Checks what a watched video pays: the base reward of the last battle once more, or the delivery
 * of a module that is nearly ready. A helper reports a video as finished and tells whether that
 * paid. The battle test plays wins through the server's own requests, while the delivery test
 * creates an account with a prepared vehicle and moves the clock.
 */
#include "server/ServerFixture.h"

using engine::Value;

namespace {

class WatchedVideoTest : public ServerFixture {
protected:
    // This makes player 1, whose profile Kept() reads from the store.
    WatchedVideoTest() { Begin(); }

    bool Finished(const char* screen) {
        const bool isPaid = Ask("/ads/watching/finished", With({{"screen", screen}}))["status"].AsInt() == 1;
        // Cancelling has to be accepted whether or not the video has paid.
        EXPECT_EQ(Ask("/ads/watching/canceled", With({{"screen", screen}}))["status"].AsInt(), 1);
        return isPaid;
    }
    /// The "stats" of a battle that the player has won.
    Value WinBattle() {
        const Value start = Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}}));
        // Five minutes pass on the server's clock before the end is reported, under the id that
        // the start returned.
        now += 300;
        const char* end =
            R"({"place": 1, "isProperBattleEnd": 1, "isEnoughPlayers": true, "path": "/battle/end", "eventId": 0})";
        const std::string id = std::to_string(start["battleId"].AsInt());
        return Ask("/battle/events", With({{"timestamp", "1"}, {"battleId", id}, {"events[]", end}}))["stats"];
    }
    Value Kept() { return server->StoredAccount(1)->profile; }
};

TEST_F(WatchedVideoTest, PaysEachBattleOnceMore) {
    EXPECT_FALSE(Finished("afterBattle")) << "before any battle";
    for (int battle = 0; battle < 2; ++battle) {
        const Value stats = WinBattle();
        const Value before = Kept();
        // With a base of 0 the sums below would hold even if nothing were paid.
        ASSERT_GT(stats["silverBase"].AsInt(), 0);
        EXPECT_TRUE(Finished("afterBattle"));
        // A restart between the two reports shows that the payment is remembered in the data and
        // not just in memory.
        Restart();
        EXPECT_FALSE(Finished("afterBattle"));
        EXPECT_EQ(Kept()["Silver"].AsInt(), before["Silver"].AsInt() + stats["silverBase"].AsInt());
        EXPECT_EQ(Kept()["Experience"].AsInt(), before["Experience"].AsInt() + stats["experienceBase"].AsInt());
    }
}

TEST_F(WatchedVideoTest, DeliversOnceAndOnlyAModuleThatIsNearlyThere) {
    Value::Table vehicles = Kept()["Tanks"].AsTable();
    const int longestWait = Kept()["Ads"]["deliveryScreen"]["timeToShow"].AsInt();
    vehicles["1"].EditTable()["awaitedModule"] = "Armor";
    vehicles["1"].EditTable()["moduleLevels"].EditTable()["Armor"] = 8; // the next one takes long
    // One second more than the longest wait that a video may skip: refused now, accepted after the
    // clock has moved by one.
    vehicles["1"].EditTable()["moduleReadyTime"] = ToClock(Now()) + longestWait + 1;
    const server::Account account = server->CreateAccount({{"Tanks", vehicles}});
    // Finished() acts on the current session, so the new account has to begin first.
    Begin(account.device);

    EXPECT_FALSE(Finished("delivery"));
    ++now;
    EXPECT_TRUE(Finished("delivery"));
    // The module has arrived, so there is nothing left to deliver; the level stays at 9.
    EXPECT_FALSE(Finished("delivery"));
    const Value profile = server->StoredAccount(account.id)->profile;
    EXPECT_EQ(profile["Tanks"]["1"]["moduleLevels"]["Armor"].AsInt(), 9);
}

} // namespace
