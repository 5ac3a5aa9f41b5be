/*
 * Checks what the game reports to the analytics services by reading the calls recorded at the
 * ports. Sent turns them into JSON lines that can be compared as text. Some reports depend on
 * earlier ones, such as steps that are sent once and balances of which only the change is
 * reported, so the order of calls within a test matters.
 */
#include "engine/ports/CustomAnalytics.h"
#include "engine/ports/GameServices.h"
#include "game/services/analytics/ConnectionStatManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/analytics/GPGSWrapper.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;
using testing::Contains;
using testing::ElementsAre;

namespace {

class AnalyticsTest : public WholeGameFixture {
protected:
    static std::vector<std::string> Sent(Player& player, const char* port, const char* operation) {
        std::vector<std::string> lines;
        for (const Ports::Call& call : player.In([&] { return Ports::Calls(port); })) {
            if (call.operation == operation) lines.push_back(WriteJson(call.arguments));
        }
        return lines;
    }
};

TEST(CustomEventHitBuilderTest, SubjectsGoToTheSlotThatWasSelectedLast) {
    using namespace GAEvent;
    CustomEventHitBuilder builder;
    // SetParameter<Action>() selects the action's slot without filling it, so the two subjects on
    // the next line are joined there. The day set before any slot was chosen does not appear in
    // the result.
    builder.SetSubject(Subject::Day, 1).SetParameter(Category::VIPAccountBuying).SetParameter<Action>();
    builder.SetSubject(Subject::MapName, MapId::scnb_zgm_farm).SetSubject(Subject::From0To1);
    EXPECT_EQ(builder.ToString(),
              "CustomEventHitBuilder { GAEvent.Category: VIP Account Buying, GAEvent.Action: Map Name scnb_zgm_farm "
              "From 0 To 1, GAEvent.Label:  }");
    EXPECT_EQ(builder.SetParameter(Action::Bought).ToEventHitBuilder().action, "Bought");
}

TEST_F(AnalyticsTest, StartAndPagesAreReported) {
    Player& player = AddInHangar();
    player.Tap("btnToBattle");
    EXPECT_THAT(Sent(player, CustomAnalytics::PORT, "SetUserId"), ElementsAre(R"({"id":"Europe1"})"));
    EXPECT_THAT(Sent(player, CustomAnalytics::PORT, "CustomEvent"),
                ElementsAre(R"({"name":"PlayerEnterInGame","parameters":{"Region":"Europe","Platform":"Android"}})",
                            R"({"name":"UserOpenPage","parameters":{"PageName":"GoToBattle"}})"));
    // The same page goes by different names: GoToBattle in the custom event and MapSelection in
    // the web report.
    EXPECT_THAT(Sent(player, "WebAnalytics", "LogScreen"), Contains(testing::HasSubstr("MapSelection")));
}

TEST_F(AnalyticsTest, ANewPlayersStepIsSentOnceAcrossRestarts) {
    const std::string step = R"({"name":"BegginerStep","parameters":{"Step":"Move"}})";
    Player& player = AddInHangar();
    // The step is asked for twice in each session. The first sends it once; after the restart it
    // is not sent at all, so it was remembered beyond the session.
    for (const int times : {1, 0}) {
        for (int i = 0; i < 2; ++i) player.In([] { DTDShortSender::BegginerStep(BegginerStep::Move); });
        EXPECT_EQ(std::ranges::count(Sent(player, CustomAnalytics::PORT, "CustomEvent"), step), times);
        player.Restart();
        player.AwaitHangar();
    }
}

TEST_F(AnalyticsTest, ConnectionsAreCountedInSinglePrecision) {
    // Makes this player's game the current one for the rest of the test, so the static calls need
    // no player.In.
    const App::Scope scope(AddInHangar().Game());
    for (const double delay : {0.0, 0.05, 0.1, 0.11}) ConnectionStatManager::AddConnectionInStat(delay);
    EXPECT_EQ(ConnectionStatManager::GetGoodConnectionPercentX100(), 61);
    EXPECT_EQ(ConnectionStatManager::GetNormalConnectionPercentX100(), 20);
    EXPECT_EQ(ConnectionStatManager::GetAveragePing(), 0);
}

TEST_F(AnalyticsTest, BalanceChangesAreCountedFromTheSecondReportOn) {
    Player& player = AddInHangar({.prepare = [] { Ports::SetScript(GameServices::PORT, "SignIn", {.result = true}); }});
    player.In([] { GameServices::SignIn({}); });
    // The answer to the sign-in needs a frame to arrive before balances are reported.
    stage.Frame();
    // The pairs are totals of silver and gold. The first only sets the starting point. From 500 to
    // 300 means 200 silver spent, from 20 to 25 means 5 gold got, and 300 to 0 another 300 spent.
    // The final rise to 70 silver sends nothing here.
    for (const auto& totals : {std::pair(500, 20), {300, 25}, {0, 25}, {70, 25}})
        player.In([&] { GPGSWrapper::LogBalanceChange(totals.first, totals.second); });
    EXPECT_THAT(Sent(player, GameServices::PORT, "IncrementEvent"),
                ElementsAre(R"({"id":"silver_spent","steps":200})", R"({"id":"gold_got","steps":5})",
                            R"({"id":"silver_spent","steps":300})"));
}

} // namespace
