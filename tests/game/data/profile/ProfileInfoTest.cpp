/*
 * Checks the rules ProfileInfo applies when a player's values are set, and the events that follow.
 * A test names the events to record with Listen, calls the setters and reads Heard, which hands
 * over what was recorded and starts afresh. Each step builds on the values left by the one before,
 * so the order of calls decides the expected events.
 */
#include "game/data/profile/ProfileInfo.h"

#include "engine/storage/Prefs.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/community/Clan.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

class ProfileInfoTest : public GameFixture {
protected:
    // With the battle tutorial counted as running, ReplenishBalance refuses money, so it is marked
    // as done before each test.
    ProfileInfoTest() { (*ProfileInfo::accomplishedTutorials)[Tutorials::battleTutorial] = true; }
};

TEST_F(ProfileInfoTest, TheLevelFollowsTheExperience) {
    // The bounds fit 1000 * 2^(n/2) - 500, cut to a whole number. For n = 1 that is 914.2, so 914
    // is still level 2 and 915 is level 3, while the exact 1500 already opens level 4. The last
    // upper bound is INT_MAX - 500, so there the experience lies above it.
    const std::tuple<int, int, int, int> cases[] = {
        // experience, level, its bound, the next one's
        {0, 1, 0, 500},      {499, 1, 0, 500},      {500, 2, 500, 914},    {914, 2, 500, 914},
        {915, 3, 914, 1500}, {1500, 4, 1500, 2328}, {2329, 5, 2328, 3500}, {INT_MAX, 44, 2097151500, 2147483147}};
    Listen({EventId::PlayerLevelChanged});
    for (const auto& [experience, level, previous, next] : cases) {
        // Read before SetExperience, as the event is due only when the level moves: 0 to 499 sends
        // nothing, 499 to 500 sends one.
        const bool changes = ProfileInfo::Level() != level;
        ProfileInfo::SetExperience(experience);
        EXPECT_EQ(ProfileInfo::Level(), level) << experience;
        EXPECT_EQ(ProfileInfo::PrevExperience(), previous) << experience;
        EXPECT_EQ(ProfileInfo::NextExperience(), next) << experience;
        EXPECT_EQ(Heard().size(), changes ? 1u : 0u) << experience;
    }
}

TEST_F(ProfileInfoTest, MoneyIsSpentOnlyWhenItIsThere) {
    Listen({EventId::ProfileMoneyChange});
    EXPECT_TRUE(ProfileInfo::ReplenishBalance(Price::Gold(7)));
    EXPECT_TRUE(ProfileInfo::ReplenishBalance(Price::Silver(100)));
    EXPECT_FALSE(ProfileInfo::WriteoffBalance(Price::Silver(101)));
    EXPECT_TRUE(ProfileInfo::WriteoffBalance(Price::Gold(7)));
    // An unknown currency can't be paid with, even when the amount is 0.
    EXPECT_FALSE(ProfileInfo::CanBuy({0, static_cast<PriceCurrency>(5)}));
    EXPECT_THAT(Heard(), ElementsAre("ProfileMoneyChange 7 0", "ProfileMoneyChange 7 100", "ProfileMoneyChange 0 100"));

    ClipMakerData::TempData->ActiveClipMode = true; // counts as the battle tutorial
    EXPECT_FALSE(ProfileInfo::ReplenishBalance(Price::Gold(7)));
    EXPECT_EQ(ProfileInfo::Gold(), 0);
}

TEST_F(ProfileInfoTest, FuelStaysWithinTheTank) {
    Listen({EventId::FuelUpdated, EventId::MaxFuelUpdated});
    // The tank is held between 1 and 20: 25 becomes 20 here, and the 0 at the end becomes 1.
    ProfileInfo::SetMaxFuel(25);
    ProfileInfo::SetFuel(15);
    // Shrinking the tank lowers the fuel from 15 to 10, but only MaxFuelUpdated tells of it.
    ProfileInfo::SetMaxFuel(10);
    EXPECT_EQ(ProfileInfo::Fuel(), 10);
    // The event carries whole units, 2, while the stored fuel keeps its fraction. The NaN after it
    // is ignored without an event.
    ProfileInfo::SetFuel(2.7);
    ProfileInfo::SetFuel(std::nan(""));
    EXPECT_FLOAT_EQ(static_cast<float>(ProfileInfo::Fuel()), 2.7f);
    ProfileInfo::SetMaxFuel(0);
    EXPECT_THAT(Heard(), ElementsAre("MaxFuelUpdated 20", "FuelUpdated 15", "MaxFuelUpdated 10", "FuelUpdated 2",
                                     "MaxFuelUpdated 1"));
}

TEST_F(ProfileInfoTest, AVipHasALargerTankWhileHisTimeRuns) {
    Listen({EventId::VipStatusUpdated, EventId::MaxFuelUpdated});
    ProfileInfo::SetVIPExpirationDate(INT_MAX);
    EXPECT_FALSE(ProfileInfo::IsPlayerVIP()) << "before the server's time is known nobody is";
    app.RunFor(2);
    ProfileInfo::SetVIPExpirationDate(INT_MAX);
    // He is a VIP already, so this adds no second event. The date 1 is long past and ends the
    // status, taking the tank from 12 back to 10.
    ProfileInfo::SetIsPlayerVIP(true);
    ProfileInfo::SetVIPExpirationDate(1);
    EXPECT_THAT(Heard(), ElementsAre("VipStatusUpdated true", "MaxFuelUpdated 12", "VipStatusUpdated false",
                                     "MaxFuelUpdated 10"));
}

TEST_F(ProfileInfoTest, TheFirstKnownCountryStays) {
    EXPECT_EQ(ProfileInfo::FlagSprite(), "xx");
    ProfileInfo::SetCountryCode("");
    ProfileInfo::SetCountryCode("BR");
    // "BR" was stored in lower case, and a later country no longer replaces it.
    ProfileInfo::SetCountryCode("cn");
    EXPECT_EQ(ProfileInfo::FlagSprite(), "br");
}

TEST_F(ProfileInfoTest, OnlyAnotherClanIsAChange) {
    Listen({EventId::ClanChanged});
    const auto clan = [](int id) {
        auto made = std::make_shared<Models::Clan>();
        made->Id = id;
        return made;
    };
    ProfileInfo::SetClan(nullptr);
    ProfileInfo::SetClan(clan(1));
    // Another object with the same Id is the same clan. Only joining from none and leaving to none
    // are heard.
    ProfileInfo::SetClan(clan(1));
    ProfileInfo::SetClan(nullptr);
    EXPECT_EQ(Heard().size(), 2u);
}

TEST_F(ProfileInfoTest, TheDeviceIdIsKeptByRegion) {
    ProfileInfo::SetAppGuid("device");
    EXPECT_EQ(Prefs::Text("GUID_Europe"), "device");
}

TEST_F(ProfileInfoTest, OnlyLeadingTutorialsCount) {
    (*ProfileInfo::accomplishedTutorials)[Tutorials::reward] = true;
    (*ProfileInfo::accomplishedTutorials)[Tutorials::goToBattle] = true;
    // Three steps are done, counting the fixture's, but one of them lies behind a gap and isn't
    // counted.
    EXPECT_EQ(ProfileInfo::TutorialIndex(), 2);
}

TEST_F(ProfileInfoTest, BattlesEndTheNewbiesTime) {
    ProfileInfo::SetInstalledVehicle(1);
    EXPECT_TRUE(NewbieProtection::IsNewbie());
    BattleStatisticsManager::SetOverallBattleStatsDictionary(R"({"BattlesCount": 5, "New": 1})");
    EXPECT_FALSE(NewbieProtection::IsNewbie());
    // A count that isn't a number is refused as a whole, and the earlier 5 stays.
    EXPECT_FALSE(BattleStatisticsManager::SetOverallBattleStatsDictionary(R"({"BattlesCount": "many"})"));
    EXPECT_EQ(BattleStatisticsManager::BattlesCount(), 5);

    EXPECT_TRUE(ProfileInfo::WasInBattle());
    EXPECT_EQ(Prefs::Int("WasInBattle"), 1);
    ProfileInfo::SetWasInBattle(false);
    EXPECT_FALSE(ProfileInfo::WasInBattle());
}
