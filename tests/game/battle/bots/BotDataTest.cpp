/*
 * Checks the plain data behind bots without a battle: random delays, names from the server,
 * weighted draws and cool-downs by kind. Random results are tested by drawing often enough that a
 * wrong outcome is very unlikely to pass or a right one to fail.
 */
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/BotNames.h"
#include "game/battle/bots/BotRobotAndEquipment.h"
#include "game/battle/bots/BotSettings.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

namespace {

using BotData = GameFixture;

TEST_F(BotData, ARangeDrawsTenthsBetweenTheWholePartsOfItsEnds) {
    std::set<int> tenths;
    for (int i = 0; i < 1000; ++i)
        tenths.insert(static_cast<int>(std::lround(DelayRange{2.7f, 5.2f}.RandWithinRange() * 10)));
    // The ends 2.7 and 5.2 count as 2 and 5, and the upper one is not reached: 2.0 to 4.9 makes 30
    // tenths. A thousand draws practically surely meet each of them.
    EXPECT_EQ(tenths.size(), 30u);
    EXPECT_EQ(*tenths.begin(), 20);
    EXPECT_EQ(*tenths.rbegin(), 49);
    EXPECT_FLOAT_EQ((DelayRange{3, 3}.RandWithinRange()), 3);
}

TEST_F(BotData, TheServersNamesAreKeptAsFarAsTheyCanBeRead) {
    struct Case {
        const char* reply;
        const char* error;
        std::set<std::string> names;
    };
    for (const Case& each : std::initializer_list<Case>{
             {R"({"bots": {"names": [{"name": "A", "countryCode": "RU"}, {"name": "B", "countryCode": "de"}]}})",
              nullptr,
              {"A ru", "B de"}},
             {R"({"bots": {"names": [{"name": "A", "countryCode": "RU"}, {"name": "B"}]}})",
              "Error while parsing separate bot name",
              {"A ru"}},
             {R"({"bots": {"names": 3}})", "Invalid bot names format!", {}},
             {R"({"bots": {}})", "There is no 'names' section in parsed data", {}},
             {"{}", "There is no 'bots' section in parsed data", {}}}) {
        BotNames names(View(each.reply));
        std::set<std::string> given;
        // Four draws for at most two names, so both must turn up early; a draw without a name is
        // skipped. The country comes back in small letters.
        for (int i = 0; i < 4; ++i) {
            if (const auto name = names.GetName(true)) given.insert(name->Name + ' ' + name->Country);
        }
        EXPECT_EQ(given, each.names) << each.reply;
        EXPECT_TRUE(!each.error || app.log.Has(each.error)) << each.reply;
    }
}

TEST_F(BotData, DrawsGoByTheirWeights) {
    // Without priorities the draw falls back to this kind.
    EXPECT_EQ(BotDispatcher::SelectRandomBotType(), BotBehaviours::Target);
    *BotDispatcher::botTypePriorities = {
        {BotBehaviours::Target, 0}, {BotBehaviours::Fighter, 3}, {BotBehaviours::Agressor, 1}};
    std::map<BotBehaviours, int> drawn;
    for (int i = 0; i < 1000; ++i) ++drawn[BotDispatcher::SelectRandomBotType()];
    EXPECT_EQ(drawn[BotBehaviours::Target], 0);
    // Weights 3 and 1 give the fighter three quarters, 750 of 1000. The tolerance of 50 is more
    // than three standard deviations.
    EXPECT_NEAR(drawn[BotBehaviours::Fighter], 750, 50);

    // An empty list gives 0. If no entry has any weight, the last one is taken, here 6.
    EXPECT_EQ(BotEquipment::GetBodyKitId({}), 0);
    EXPECT_EQ(BotEquipment::GetBodyKitId({{4, 0}, {5, 1}, {6, 0}}), 5);
    EXPECT_EQ(BotEquipment::GetBodyKitId({{4, 0}, {6, 0}}), 6);
}

TEST_F(BotData, EachKindButTheTutorialsHasItsCoolDowns) {
    auto& settings = app.Create("BotSettings").Add<BotSettings>();
    settings.fighterBotSetting = {{2, 60}, {6, 120}};
    EXPECT_EQ(settings.GetBotSettings(BotBehaviours::Fighter), (std::map<int, int>{{2, 60}, {6, 120}}));
    // A kind without settings gives an empty result and an error in the log, not an empty map.
    EXPECT_FALSE(settings.GetBotSettings(BotBehaviours::Tutorial));
    EXPECT_TRUE(app.log.Has("BotSettings.GetBotSettings  wrong type of bot"));
}

} // namespace
