/*
 * Tests the page that follows a battle, first with results put straight into a player's game, then
 * with battles whose results the server holds back. It checks the texts on the page, the folding
 * of the battle into the lifetime figures, the ways out, and the offer beside the income. The late
 * results must be shown and paid once, whatever the player did while he waited.
 */
#include "ScoresFixture.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/battle/stats/AfterBattleStatistic.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/options/GameFacts.h"
#include "game/net/server/BattleServer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
using namespace game;
using testing::ElementsAre;

class AfterBattlePageTest : public ScoresFixture {
protected:
    /// As if the server had answered the end of a battle with `result`.
    void Show(GameMode mode = GameMode::Deathmatch) {
        // Runs inside the player's game, whose own singletons it fills. Mode and result have to be
        // set before Show, which builds the page from them; a test therefore changes result first
        // and calls this last.
        player.In([&] {
            GameFacts::SetMode(mode);
            BattleServer::Instance().result = result;
            AfterBattleStatistic::Instance()->Show();
        });
        stage.RunFor(0.1);
    }

    Player& player = AddInHangar();
    Http::BattleResult result;
};

// Figures left at 0, such as deaths and hits, must not appear at all. The distance is cut, not
// rounded: 350.7 is shown as 350.
TEST_F(AfterBattlePageTest, FiguresOfZeroTakeNoPlace) {
    result.silverBase = 200;
    result.silverVIP = 300;
    result.experienceBase = 50;
    result.experienceVIP = 75;
    result.shoots = 12;
    result.frags = 2;
    result.mileage = 350.7f;
    Show();
    EXPECT_THAT(Read(player, "Figures"), ElementsAre("Your battle", "Kills", "2", "Distance, m", "350", "Shots", "12"));
    EXPECT_THAT(Read(player, "Income"), ElementsAre("Earned", "50", "200"));
    EXPECT_THAT(Read(player, "VipIncome"), ElementsAre("With VIP", "75", "300"));
    const AfterBattleStatistic& page = *player.In(AfterBattleStatistic::Instance);
    // Without VIP the plain income is the one he gets, so the VIP column is the dimmed one.
    EXPECT_FALSE(page.commonIncomeFrame->dimmerBackground->IsActive());
    EXPECT_TRUE(page.vipIncomeFrame->dimmerBackground->IsActive());
    EXPECT_FALSE(page.noFiguresNote->IsActive() || page.noIncomeNote->IsActive());
}

TEST_F(AfterBattlePageTest, NotesTakeThePlaceOfEmptyColumns) {
    Show();
    for (const char* column : {"Figures", "Income", "VipIncome"}) {
        EXPECT_THAT(player.Game().Find(column)->GetAllBelow<Renderer>(), testing::IsEmpty()) << column;
    }
    EXPECT_THAT(Read(player, "NoFigures"), ElementsAre("You neither moved nor fired."));
    EXPECT_THAT(Read(player, "NoIncome"), ElementsAre("Nothing earned this time", testing::StartsWith("Hit enemies")));
}

// The result names no winner, and the page has no word for a draw, so it must say Defeat. All
// figures are still 0, hence the empty column.
TEST_F(AfterBattlePageTest, ADrawOfTeamsIsADefeat) {
    result.isProperBattleEnd = result.isEnoughPlayers = true;
    Show(GameMode::Team);
    EXPECT_THAT(Read(player, "Banner"), ElementsAre("Battle results", "Defeat"));
    EXPECT_THAT(Read(player, "Figures"), testing::IsEmpty());
}

// The second Show finds the battle already folded and must add nothing, so the count rises by 1
// and not by 2. isEnoughPlayers stays false here, which gives the outcome its text.
TEST_F(AfterBattlePageTest, ABattleIsFoldedOnceHoweverOftenThePageIsShown) {
    const int battles = player.In(BattleStatisticsManager::BattlesCount);
    player.In([] { BattleStatisticsManager::BattleStats["ProperEndBattle"] = 1; });
    result.isProperBattleEnd = true;
    Show();
    Show();
    EXPECT_THAT(Read(player, "Outcome"), ElementsAre("Too few players for an award"));
    EXPECT_EQ(player.In(BattleStatisticsManager::BattlesCount), battles + 1);
}

TEST_F(AfterBattlePageTest, EveryWayOutAfterTheThirdBattleLeadsOnceToTheOfferToLinkAnAccount) {
    const std::pair<const char*, std::function<void(Player&)>> waysOut[] = {
        {"OK", [](Player& one) { one.Tap("Window/btnOk"); }},
        {"Back", [](Player& one) { one.Press(Key::Escape); }},
        {"the top bar",
         [](Player& one) {
             one.Tap("btnBank");
             one.Press(Key::Escape);
         }},
    };
    for (const auto& [name, leave] : waysOut) {
        Player& one = AddInHangar();
        // Two battles are on record, and showing the page folds in the one that ended properly,
        // which makes three. Each way out gets a new player, because the offer comes only once.
        one.In([] {
            BattleStatisticsManager::OverallBattleStats["BattlesCount"] = 2;
            BattleStatisticsManager::BattleStats["ProperEndBattle"] = 1;
            AfterBattleStatistic::Instance()->Show();
        });
        stage.RunFor(0.1);
        leave(one);
        EXPECT_EQ(one.Page(), "LinkAccountPage") << name;
        // Closing the offer must lead on to the main menu, not back to the offer or the results.
        one.Press(Key::Escape);
        stage.RunFor(0.1);
        EXPECT_EQ(one.Page(), "MainMenu") << name;
    }
}

TEST_F(AfterBattlePageTest, TheVipOfferShowsItsDaysAndTimeAndCanBeBought) {
    struct VipOffer : ISpecialMarketOfferData {
        std::string Name() const override { return "Offer"; }
        std::string KeyName() const override { return "VipOffer"; }
        double ActualPrice() const override { return 1; }
        double OldPrice() const override { return 2; }
        double Benefit() const override { return 200; }
        std::string Currency() const override { return "USD"; }
        // In seconds: 3725 is 1 hour, 2 minutes and 5 seconds, shown as 01:02:05.
        int Duration() const override { return 3725; }
        std::string ProductID() const override { return "brimvale.vip_30"; }
        const std::vector<SpecialMarketOfferItemData>& ItemsData() const override { return items; }
        // Of the two items only the 7 days of VIP are named in the texts expected below.
        std::vector<SpecialMarketOfferItemData> items{{SpecialMarketOfferItemType::Gold, 50},
                                                      {SpecialMarketOfferItemType::Vip, 7}};
    };
    std::string bought;
    player.In([&] {
        *ProfileInfo::SpecialMarketOfferData = std::make_shared<VipOffer>();
        AfterBattleIncomeFrame& frame = *AfterBattleStatistic::Instance()->vipIncomeFrame;
        frame.FillData(*ProfileInfo::SpecialMarketOfferData,
                       With(&frame, [&](IPurchasableItem& item) { bought = item.BrimvaleProductID(); }));
        // Fills in the remaining time at once, without waiting for the frame's next tick.
        frame.UpdateTimer();
    });
    Show();
    EXPECT_THAT(Read(player, "Offer"),
                ElementsAre("7 days of VIP", "Value:", "200%", "01:02:05", testing::_, testing::_)); // and both prices
    player.Tap("Offer/btnBuy");
    EXPECT_EQ(bought, "brimvale.vip_30");
}

class LateResultTest : public ScoresFixture {
protected:
    LateResultTest() : ScoresFixture(20) {}
};

TEST_F(LateResultTest, IsShownAsItComesAndBringsTheAwardForTheNewLevelAtOnce) {
    // One point short of the level, so whatever the battle earns carries both players over it.
    const int almostNext = ProfileInfo::ExperienceForLevel(21) - 1;
    Player& reader = Join({.profile = {{"Experience", almostNext}}});
    Player& leaver = Join({.profile = {{"Experience", almostNext}}});
    // Each kills the other once, which gives the reader one death, one kill and one hit below. The
    // respawn comes between, since a dead player cannot strike back.
    Hit(reader, leaver, DEADLY);
    AwaitRespawn(leaver);
    Hit(leaver, reader, DEADLY);
    // From here on the battle's events cannot reach the server, so the result is not ready when
    // the players come to the hangar and the page can only say Loading.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::BadGateway, .path = "/battle/events"});
    for (Player* player : {&reader, &leaver}) {
        AwaitTable(*player, StatTable::TableState::BattleEnd, 30);
    }
    stage.RunFor(8);
    for (Player* player : {&reader, &leaver}) {
        player->Tap("btnOk"); // that the connection was lost
        player->Tap("btnEnd");
        player->AwaitHangar();
        EXPECT_THAT(Read(*player, "Window"), ElementsAre("Battle results", "Loading", "OK"));
    }
    ExcuseErrors("Battle result load failed!");
    leaver.Press(Key::Escape);
    EXPECT_EQ(leaver.Page(), "MainMenu");

    // The reader is still on the page and the leaver has gone to the main menu. Once the server
    // answers again, the result has to reach both without a further tap.
    stage.Server().Misbehave({});
    stage.RunFor(3);
    EXPECT_THAT(Read(reader, "Outcome"), ElementsAre("Defeat"));
    EXPECT_THAT(Read(reader, "Figures"),
                ElementsAre("Your battle", "Deaths", "1", "Kills", "1", "Hits", "1", "Damage dealt", "1,000,000"));
    EXPECT_EQ(reader.In(BattleStatisticsManager::BattlesCount), 51);
    EXPECT_EQ(leaver.In(AfterBattleStatistic::Instance)->lblBattleResult->text, "Loading")
        << "or the guide speaks of it on another page";
    // The reader sees the award only after closing the results, while the leaver, who has no page
    // to close, is already on it.
    reader.Tap("Window/btnOk");
    for (Player* player : {&reader, &leaver}) EXPECT_EQ(player->Page(), "LevelUpAward");
}

/// The game server is away from the battle's last seconds on.
TEST_F(LateResultTest, IsPaidInFullAndOnceWhateverThePlayerDoesMeanwhile) {
    stage.serverOptions.EditTable()["DailyTasks"] =
        ReadJson(R"({"groups": [[{"action": "Play", "amount": 9}]]})").value;
    stage.RestartServer();
    const auto goToBattle = [](Player& player) {
        player.GoToMainMenu();
        player.ChooseBattle("scnb_zgm_factory");
    };
    // The first way has no fault and sets the pay that the others must equal, so it has to stay
    // first. Its empty functions are also the test for whether a fault is staged at all.
    const struct {
        const char* name;
        std::function<void(Player&)> meanwhile, afterwards;
    } ways[] = {
        {"the server is there", {}, {}},
        {"he presses \"To battle!\", and again",
         [&](Player& player) {
             // Twice, because a second try could drop or repeat the result that still waits to be
             // sent.
             for (int time = 0; time < 2; ++time) {
                 goToBattle(player);
                 stage.Await("the way back", [&] { return !player.Message().empty(); });
                 player.Tap("btnOk");
                 player.AwaitHangar();
             }
         },
         [&](Player& player) {
             goToBattle(player);
             player.AwaitBattle();
         }},
        {"he closes the game", [](Player& player) { player.Kill(); },
         [](Player& player) {
             player.Restart();
             player.AwaitHangar();
         }},
    };
    std::vector<Value> paid;
    for (const auto& [name, meanwhile, afterwards] : ways) {
        SCOPED_TRACE(name);
        Player& player = Join({}, false);
        Player& enemy = Join({}, false);
        Hit(player, enemy, DEADLY);
        if (meanwhile) stage.Server().Misbehave({.kind = server::StagedFault::Kind::BadGateway});
        AwaitTable(player, StatTable::TableState::BattleEnd);
        if (meanwhile) {
            stage.Await("the word of it", [&] { return !player.Message().empty(); });
            player.Tap("btnOk");
        }
        player.Tap("btnEnd");
        player.AwaitHangar();
        // The enemy goes at once, so that he takes no part in what follows.
        enemy.Kill();
        if (meanwhile) {
            meanwhile(player);
            ExcuseErrors("");
            stage.Server().Misbehave({});
            afterwards(player);
        }
        const Value profile = player.StoredProfile();
        // Fuel is not compared, because one way starts another battle. That battle has only begun,
        // so the task must still count one.
        paid.emplace_back(Value::List{profile["Silver"], profile["Gold"], profile["Experience"],
                                      profile["DailyTasks"]["tasks"][0]["progress"]});
        EXPECT_EQ(WriteJson(paid.back()), WriteJson(paid.front()));
        EXPECT_EQ(player.DifferenceToAccount(), "");
        // The next way joins two new players, so nothing earned here is carried into its figures.
        player.Kill();
    }
    // Equal pay alone would also hold if no battle had counted; this shows that the first one did.
    EXPECT_EQ(paid.front()[3].AsInt(), 1);
}

} // namespace
