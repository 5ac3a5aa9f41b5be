/*
 * Plays a simulated player through the hangar's notification window, deep links, push reminders
 * and analytics event chains. Messages come from the profile, from the server's options, or from a
 * list that is swapped in the running game and announced with an event. The tests then tap buttons
 * and read back the window's title, the open page, the requests recorded by the scripted web and
 * the calls recorded at the ports. Code that touches the game's static state runs through
 * player.In, and the stage's time has to advance before the outcome of delayed work can be read.
 */
#include "engine/device/Device.h"
#include "engine/http/Web.h"
#include "engine/ports/FacebookSdk.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/Deployment.h"
#include "game/services/analytics/GAEvent.h"
#include "game/services/analytics/GoogleAnalyticsDispatcher.h"
#include "game/services/notifications/NotificationsManager.h"
#include "server/GameServer.h"
#include "support/LayoutFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The bodies keep the order of the requests, so ElementsAre can check number and sequence at once.
// Nothing is cleared here: a second call returns the earlier bodies again.
std::vector<std::string> BodiesPostedTo(playtest::Player& player, const std::string& path) {
    std::vector<std::string> bodies;
    for (const WebRequest& request : player.In([] { return Web::Script().requests; })) {
        if (request.Path() == path) bodies.push_back(request.body);
    }
    return bodies;
}

std::vector<std::string> CallsAt(playtest::Player& player, const char* port, const std::string& word) {
    std::vector<std::string> lines;
    for (const Ports::Call& call : player.In([&] { return Ports::Calls(port); })) {
        // Operation and arguments are joined, so the word may stand in either: "Schedule" finds
        // calls by their operation, a reminder's text finds them by what they carry.
        const std::string line = call.operation + WriteJson(call.arguments);
        if (line.find(word) != line.npos) lines.push_back(line);
    }
    return lines;
}

class NotificationsTest : public LayoutFixture {
protected:
    // The list is in the profile before the hangar starts. The second of stage time lets the
    // window open before a test reads its title.
    Player& AddWithMessages(const char* json) {
        Player& player = AddInHangar({.profile = {{"Notifications", ReadJson(json).value}}});
        stage.RunFor(1);
        return player;
    }
    // Gives an empty text while there is no window, so a test can expect that no message shows
    // without touching a missing instance.
    static std::string Title(Player& player) {
        return player.In(
            [] { return NotificationWindow::HasInstance() ? NotificationWindow::Instance()->lblHeader->text : ""; });
    }
};

// Five entries make four messages: the second repeats the id 1 and is passed over, so "One" is
// followed by "Two". A button without a name becomes the OK button.
TEST_F(NotificationsTest, MessagesShowInTurnAndEachPressIsReportedOnce) {
    Player& player = AddWithMessages(R"([
        {"id": 1, "header": "One", "buttons": [{"button": "close"}, {"button": "Close"}]},
        {"id": 1, "header": "One again", "buttons": [{}]},
        {"id": 2, "header": "Two", "buttons": [{"button": "Close"}]},
        {"id": 3, "header": "Three", "buttons": [{"button": "Action", "action": {"type": "Page", "tab": "Decal", "value": "x"}}]},
        {"id": 4, "header": "Four", "buttons": [{}]}])");
    for (const char* title : {"One", "Two"}) {
        EXPECT_EQ(Title(player), title);
        player.Tap("btnNoticeClose");
    }
    player.Tap("btnNoticeAction");
    EXPECT_EQ(player.Page(), "DecalShop");
    // The action has led away to the decals. The fourth message is looked for after the return to
    // the menu, and half a second later.
    player.In(GUIPager::ToMainMenu);
    stage.RunFor(0.5);
    EXPECT_EQ(Title(player), "Four");
    player.Tap("btnNoticeOk");
    stage.RunFor(0.5);
    EXPECT_EQ(player.Page(), "MainMenu");
    // ElementsAre fixes the number too: a press reported twice, or a report for the repeated id 1,
    // would make a fifth body and fail.
    EXPECT_THAT(BodiesPostedTo(player, "/player/notification/callback"),
                ElementsAre(HasSubstr("Close"), HasSubstr("Close"), HasSubstr("Action"), HasSubstr("OK")));
    // The answered messages have left the server's profile as well, the repeated entry included,
    // so none can return with the next start.
    EXPECT_THAT(player.StoredProfile()["Notifications"].AsList(), IsEmpty());
}

// Opening the bank is no answer, so the message is back after Escape. The second half puts a
// battle between the arrival of a message and its showing.
TEST_F(NotificationsTest, AMessageThatWasLeftUnansweredComesBackWithTheMenuAlsoAfterABattle) {
    Player& player = AddWithMessages(R"([{"id": 1, "header": "One", "buttons": [{}]}])");
    player.Tap("btnBank");
    player.Press(Key::Escape);
    stage.RunFor(0.5);
    EXPECT_EQ(Title(player), "One");
    player.Tap("btnNoticeOk");

    player.ChooseMap("scnb_zgm_factory");
    // Its picture is still on its way as the hangar ends.
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/public/pictures/news.png", 0, 3});
    // Swapping the list alone tells nobody. The event is what makes the game look at it, as after
    // a profile from the server.
    player.In([] {
        *ProfileInfo::notificationsList = ReadJson(R"([{"id": 2, "header": "Two", "buttons": [{}],
            "imageUri": "http://here/public/pictures/news.png"}])")
                                              .value.AsList();
        Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    });
    player.Tap("btnToBattle");
    player.AwaitBattle();
    // Gives the delayed picture time to arrive while the battle runs and the hangar that asked for
    // it is gone.
    stage.RunFor(2);
    player.TapEach({"btnScoreboard", "btnExit"});
    player.AwaitHangar();
    player.Press(Key::Escape);
    stage.RunFor(0.5);
    EXPECT_EQ(Title(player), "Two");
}

/// Their pages come right after the start, and the battle after them.
TEST_F(NotificationsTest, AMessageWaitsForTheEndOfTheFirstLessons) {
    Player& player = AddInHangar(
        {.profile = {
             {"CompletedTutorials", Value::Table{{"battleTutorial", true}, {"reward", true}, {"enterName", true}}},
             {"Experience", 0},
             {"LastLevelUpAward", 1},
             {"Notifications", ReadJson(R"([{"id": 1, "header": "One", "buttons": [{}]}])").value}}});
    // Two seconds are twice what AddWithMessages needs to get its window, so an empty title means
    // that the message is held back, not that it is late.
    stage.RunFor(2);
    EXPECT_EQ(Title(player), "");
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    // The battle need not be played to its end: having entered it is enough for the message to
    // show after the restart.
    player.Restart();
    player.AwaitHangar();
    stage.RunFor(2);
    EXPECT_EQ(Title(player), "One");
}

// A page action without a location but with the value 4 opens the vehicle shop. An unknown offer
// still opens the bank, and a bare web address is handed to the device while the menu stays.
TEST_F(NotificationsTest, AnActionLeadsWhereItSaysAndBackLeadsToTheMenu) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"type": "Page", "value": "4"})", "VehicleShopWindow"},
        {R"({"type": "Page", "location": "Bank", "tab": "silver", "value": "no such offer"})", "Bank"},
        {R"({"type": "Page", "location": "Bank", "tab": "vip"})", "Bank"},
        {R"({"type": "Page", "location": "Sale"})", "SpecialOffersPage"},
        {R"({"type": "Page", "location": "Map"})", "MainMenu"},
        {R"({"value": "https://news.invalid/a"})", "MainMenu"}};
    Player& player = AddInHangar();
    for (const auto& [action, page] : cases) {
        // Doubled braces come out of fmt::format as single ones, so the lone pair is the place
        // where the action goes in.
        player.In([json = fmt::format(R"([{{"buttons": [{{"button": "Action", "action": {}}}]}}])", action)] {
            *ProfileInfo::notificationsList = ReadJson(json).value.AsList();
            Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
        });
        stage.RunFor(0.2);
        player.Tap("btnNoticeAction");
        EXPECT_EQ(player.Page(), page) << action;
        // In the main menu Escape would ask whether to quit, so it is pressed on other pages only.
        if (player.Page() != "MainMenu") player.Press(Key::Escape);
        // Stops the test here, because the next case needs the menu to start from.
        ASSERT_EQ(player.Page(), "MainMenu") << action;
    }
    EXPECT_THAT(player.Game().Use<Device>().openedUrls, ElementsAre("https://news.invalid/a"));
}

// Three entries are dropped: the 7 is no table, id 1 has no buttons, and the button of id 2 is no
// table. The fourth loses its picture, which costs one error, but it is shown.
TEST_F(NotificationsTest, MalformedMessagesAreDroppedAndALostPictureIsLeftOut) {
    Player& player = AddWithMessages(R"([7, {"id": 1}, {"id": 2, "buttons": [3]},
        {"id": 3, "header": "Whole", "imageUri": "http://nowhere/lost.png", "buttons": [{}]}])");
    EXPECT_EQ(Title(player), "Whole");
    EXPECT_EQ(ExcuseErrors("A notification is dropped"), 3u);
    EXPECT_EQ(ExcuseErrors("Notification.DownloadFinished error"), 1u);
}

// The first message pushes the text down to -200. The second has no picture and must bring it back
// to -16, or the text would keep the place it had below the picture.
TEST_F(NotificationsTest, TheTextStandsBelowAPictureAndReturnsWithoutOne) {
    Player& player = AddWithMessages(R"([{"id": 1, "imageUri": "http://here/public/pictures/news.png", "buttons": [{}]},
                                         {"id": 2, "buttons": [{}]}])");
    const auto height = [] { return NotificationWindow::Instance()->lblText->Object().LocalPosition().y; };
    EXPECT_EQ(player.In(height), -200);
    player.Tap("btnNoticeOk");
    EXPECT_EQ(player.In(height), -16);
}

TEST_F(NotificationsTest, TheWindowFitsEveryScreen) {
    Player& player = AddWithMessages(R"([{"id": 1, "header": "News", "text": "All is well.",
        "buttons": [{"button": "Close"}, {"button": "OK"}, {"button": "Acquire"}, {"button": "Action"}]}])");
    // Without the window on screen, the check of the layout would measure some other page.
    ASSERT_EQ(player.Page(), "NotificationWindow");
    CheckEverywhere(player, "NotificationWindow");
}

TEST_F(NotificationsTest, EachDeepLinkOpensItsPage) {
    for (const auto& [link, page] : {std::pair("gathmor://bank/x?y", "Bank"),
                                     {"gathmor://garage", "VehicleShopWindow"},
                                     {"gathmor://patterns", "PatternShop"},
                                     {"gathmor://decals", "DecalShop"},
                                     {"gathmor://sales", "SpecialOffersPage"},
                                     {"bank", "MainMenu"}}) {
        // The link has to be scripted before the game starts, hence the prepare step and a new
        // player for each link. Path and query after "bank" do not matter, but a word without the
        // scheme opens nothing.
        Player& player = AddInHangar({.prepare = [address = link] {
            Ports::SetScript(FacebookSdk::PORT, "GetAppLink", {.result = Value(address)});
        }});
        EXPECT_EQ(player.Page(), page) << link;
        player.Kill();
    }
}

TEST_F(NotificationsTest, QuittingLeavesRemindersAndCallsNoOutsideAddress) {
    Player& player = AddInHangar();
    // An empty tank gives the reminder of the full tank something to wait for.
    player.In([] { ProfileInfo::SetFuel(0); });
    player.Press(Key::Escape);
    player.Tap("btnYes");
    EXPECT_THAT(CallsAt(player, "Push", "Schedule"), ElementsAre(HasSubstr("tank is full"), HasSubstr("daily bonus")));
    // No push server is named in this deployment, so no tags are sent.
    // ANamedPushServiceGetsThePlayersTags shows the opposite case.
    EXPECT_THAT(BodiesPostedTo(player, "/json/1.3/setTags"), IsEmpty());
}

TEST_F(NotificationsTest, EachPauseLeavesAReminderOfTheAwaitedModule) {
    Player& player = AddInHangar();
    player.TapEach({"btnArmory", "btnBuy"});
    // The recorded calls are never cleared, so after the second pause the text must be found
    // twice.
    for (const std::size_t pauses : {1, 2}) {
        stage.RunFor(0.5);
        player.In([&] { player.Game().Pause(1); });
        stage.RunFor(0.1);
        // The text is taken from the game's own localizer, so the test holds in whatever language
        // the player has.
        const std::string text = player.In([] { return Localizer::GetText("lblItemDelivered"); });
        EXPECT_EQ(CallsAt(player, "Push", text).size(), pauses);
    }
}

TEST_F(NotificationsTest, ANamedPushServiceGetsThePlayersTags) {
    // Added without waiting for the hangar, so that the push server and the scripted answer are in
    // place before it is reached.
    Player& player = stage.Add();
    player.In([] {
        Deployment::Current().services = Value::Table{{"pushServer", "https://push.invalid"}};
        Web::Script().Answer("/json/1.3/setTags", ScriptedAnswer{"{}"});
    });
    player.AwaitHangar();
    EXPECT_THAT(BodiesPostedTo(player, "/json/1.3/setTags"),
                ElementsAre(HasSubstr(R"("tags":{"playerId":"1","playerLevel":20,"region":"Europe"})")));
}

TEST_F(NotificationsTest, AVipPurchaseIsTracedToTheFirstWantedItemUnlessTheBankWasLeft) {
    Player& player = AddInHangar();
    player.In([] {
        const auto chain = GAEvent::Category::VIPAccountBoughtAfterVIPConsumableClicked;
        // The chain of item 4 is dropped when the bank is left. Of 5 and 6, started afterwards,
        // the first stays, so the purchase is traced to 5.
        GoogleAnalyticsDispatcher::StartEventChain(chain, {Value(4)});
        GUIPager::SetActivePage("Bank");
        GUIPager::ToMainMenu();
        for (const int id : {5, 6}) GoogleAnalyticsDispatcher::StartEventChain(chain, {Value(id)});
    });
    player.TapEach({"btnVipShop", "brimvale.vip_3", "btnYes"});
    stage.RunFor(0.5);
    // The second event counts as another purchase, hence two "Account Buying" calls, but the chain
    // was used up by the first and is not reported again.
    player.In([] { Dispatcher::Send(EventId::VipAccountPurchased); });
    EXPECT_EQ(CallsAt(player, "WebAnalytics", "Account Buying").size(), 2u);
    EXPECT_THAT(CallsAt(player, "WebAnalytics", "Bought After"), ElementsAre(HasSubstr("Consumable ID 5")));
}

// Here the messages stand in the server's options, not in the player's profile.
class NewsTest : public WholeGameFixture {
protected:
    NewsTest() : WholeGameFixture(R"({"Notifications": [{"id": 1, "buttons": [{}]}, {"id": 2, "buttons": [{}]}]})") {}
};

TEST_F(NewsTest, AMessageOfTheOptionsComesAtEachStartUntilItIsAnswered) {
    Player& player = AddInHangar();
    // The hangar before the loop leaves the message unanswered, so the first restart shows it
    // again. The second round checks that after the answer the menu stays free.
    for (const bool isAnswered : {false, true}) {
        player.Restart();
        player.AwaitHangar();
        stage.RunFor(1);
        EXPECT_EQ(player.Page(), isAnswered ? "MainMenu" : "NotificationWindow");
        if (isAnswered) break;
        player.Tap("btnNoticeOk");
        player.Press(Key::Escape);
        stage.RunFor(0.5);
        EXPECT_EQ(player.Page(), "MainMenu");
    }
}

} // namespace
