/*
 * Takes three players on one server through chat, clans, blacklist, ban, friendship, registration,
 * a battle, the boards, the weekly prizes and a change of device. The test at the end calls the
 * steps in a fixed order, because each relies on what is left from before: lines in the chat, the
 * clan, the ranking after the battle, a registered account. Within a step one player acts by taps,
 * stage time passes, and then the screens of the others are compared with what they should have
 * heard.
 */
#include "CommunityFixture.h"
#include "app/playtest/Pilot.h"
#include "app/playtest/Rivals.h"
#include "engine/storage/Folder.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/data/profile/ProfileInfo.h"

namespace {

using namespace game;
using namespace playtest;
using testing::ElementsAre;
using testing::HasSubstr;

/// Three players, one of them a moderator, live through the community's features; each step builds on those before.
class CommunityJourneyTest : public CommunityFixture {
protected:
    // The battleDuration set here lets the final scoreboard come within the 120 seconds for which
    // AnnAndBobFight waits.
    CommunityJourneyTest()
        : CommunityFixture(R"({"GameData": {"battleDuration": 70}, "SpecialMarketOffers": {"offers": []}})") {}

    void TheyChat() {
        ann.Say("Hello");
        bob.Say("Hello, Ann");
        stage.RunFor(POLL);
        for (Player* each : {&ann, &bob, &cid}) EXPECT_THAT(Lines(*each), ElementsAre("Bob: Hello, Ann", "Ann: Hello"));
    }

    void AnnFoundsAClanAndTakesBobIn() {
        FoundClan(ann, "Iron Wolves");
        // Fatal, because the later steps read the clan through this value.
        ASSERT_TRUE(ann.In(ProfileInfo::Clan));
        ApplyToFirstClan(bob);
        // Ann's open chat has to ask for news once before the request, and with it btnApprove, is
        // on her page.
        stage.RunFor(POLL);
        ann.TapEach({"Row/Clan", "btnApprove"});
        EXPECT_EQ(Answer(ann, "btnOk"), "Bob is in the clan now.");
        EXPECT_FALSE(ann.Find("btnApprove"));
        ann.Say("Welcome");

        // His game hears of it with its next save: here, when he is back from a look at the page.
        bob.Tap("btnClans");
        for (const bool hasFocus : {false, true}) bob.In([&] { bob.Game().SetFocus(hasFocus); });
        stage.RunFor(0.5);
        ASSERT_TRUE(bob.In(ProfileInfo::Clan));
        EXPECT_EQ(bob.In(ProfileInfo::Clan)->Name, "Iron Wolves");
        // Bob now reads the clan's page, where Ann's line is the only one. Cid, who is outside,
        // still has just the two greetings.
        EXPECT_THAT(Lines(bob), ElementsAre("Ann: Welcome"));
        EXPECT_EQ(Lines(cid).size(), 2U);
        // Back to the page that all three share; the next steps need Cid's lines to reach Ann and
        // Bob.
        for (Player* each : {&ann, &bob}) each->Tap("Row/Country");
        stage.RunFor(0.2);
    }

    void AnnStopsHearingCid() {
        cid.Say("Rule one");
        stage.RunFor(POLL);
        TapSender(ann, "Cid");
        ann.Tap("Blacklist/Button");
        // Two windows follow each other: this answers the question, the next call closes the
        // confirmation.
        Answer(ann, "btnYes");
        EXPECT_EQ(Answer(ann, "btnOk"), "Cid is on your blacklist.");
        cid.Say("Rule two");
        stage.RunFor(POLL);
        // The blacklist holds back only what comes after it: "Rule one" stays on Ann's page, while
        // "Rule two" reaches Bob alone of the two.
        EXPECT_EQ(Lines(ann).front(), "Cid: Rule one");
        EXPECT_EQ(Lines(bob).front(), "Cid: Rule two");
        TapSender(ann, "Cid");
        EXPECT_TRUE(ann.Find("Info/Button") && !ann.Find("Blacklist/Button"));
    }

    void CidBansBob() {
        // Works because Bob's greeting is still on the shared page; a player who has written
        // nothing there cannot be picked.
        TapSender(cid, "Bob");
        cid.Tap("ChatBan/Button");
        Answer(cid, "btnYes");
        EXPECT_THAT(Answer(cid, "btnOk"), HasSubstr("Bob is banned"));
        bob.Say("Why?");
        EXPECT_THAT(Answer(bob, "btnOk"), HasSubstr("You are banned"));
        stage.RunFor(POLL);
        // Bob's "Why?" would be the newest line had the server let it through.
        EXPECT_EQ(Lines(cid).front(), "Cid: Rule two");
        EXPECT_EQ(bob.Message(), "");
    }

    void AnnAndBobBecomeFriends() {
        TapSender(ann, "Bob");
        ann.Tap("AddRemoveFriends/Button");
        for (Player* each : {&ann, &bob, &cid}) each->Tap("Window/btnBack");
        // Ann has chosen Bob from the chat; Bob now chooses her from a row of the board, so both
        // ways to the button are used.
        ShowBoard(bob, "world", "allTime");
        TapRow(bob, annId);
        bob.Tap("AddRemoveFriends/Button");
        stage.RunFor(0.3);
        for (Player* each : {&ann, &bob}) EXPECT_THAT(Board(*each, "friends"), ElementsAre(annId, bobId));
    }

    void CidRegistersAndGoes() {
        OpenGameAccount(cid);
        cid.Tap("btnRegister");
        EXPECT_THAT(Answer(cid, "btnOk"), HasSubstr("You are registered"));
        EXPECT_EQ(cid.Page(), "MainMenu");
        // His game ends here. The account lives on at the server, and the last step picks it up on
        // another device.
        cid.Kill();
    }

    /// Ann only stands there.
    void AnnAndBobFight() {
        // Only Bob is steered, so that he earns more than Ann; the boards checked later depend on
        // that order.
        bob.beforeFrame = Pilot();
        // Both enter before anyone waits for the end. A single loop would play Bob's battle to its
        // end before Ann had joined.
        for (Player* each : {&bob, &ann}) {
            each->ChooseBattle("scnb_zgm_factory");
            each->AwaitBattle();
        }
        for (Player* each : {&bob, &ann}) {
            stage.Await(
                "the final scoreboard", [&] { return each->Find("btnEnd").has_value(); }, 120);
            each->Tap("btnEnd");
            each->AwaitHangar();
            AwaitBoards(stage, *each);
        }
        bob.beforeFrame = {};
        ASSERT_GT(bob.StoredProfile()["Experience"].AsInt(), ann.StoredProfile()["Experience"].AsInt());
        for (Player* each : {&bob, &ann}) {
            AwaitPage(stage, *each, "AfterBattleScreen");
            each->Press(engine::Key::Escape);
        }
    }

    void BobSeesHisClimbAndAnnSeesHimAhead() {
        AwaitPage(stage, bob, "ScoresAnimation");
        AwaitEndOfReplay(bob);
        EXPECT_EQ(PageIn(Replay(bob).scrollableArea).HighlightedItem()->Place(), 1);
        bob.Tap("btnOk");
        EXPECT_EQ(ann.Page(), "MainMenu");
        // Cid did not fight: he is missing from the week's board and comes third on that of all
        // time.
        EXPECT_THAT(Board(ann, "world", "week"), ElementsAre(bobId, annId));
        EXPECT_THAT(Board(ann, "world", "allTime"), ElementsAre(bobId, annId, cidId));
        EXPECT_THAT(Board(ann, "clans", "week"), ElementsAre(ann.In(ProfileInfo::Clan)->Id));
        EXPECT_THAT(Board(ann, "friends"), ElementsAre(bobId, annId));
    }

    void BobIsPaidOnceAtTheWeeksEnd() {
        // Noted before the week ends, as the base for the sum below.
        const int gold = bob.StoredProfile()["Gold"].AsInt();
        ann.Kill();
        bob.Kill();
        stage.Skip(7 * server::DAY);
        bob.Restart();
        AwaitPage(stage, bob, "MainMenu");
        AwaitPage(stage, bob, "WeeklyAwards");
        stage.RunFor(1);
        bob.TapEach({"btnOk", "btnOk"}); // his own prize, and his clan's
        EXPECT_EQ(bob.Page(), "MainMenu");
        stage.RunFor(0.5);
        // The second start proves the "once": no awards page may come up again, and a player who
        // had 100 gold must have 175, not 250.
        bob.Restart();
        bob.AwaitHangar();
        stage.RunFor(1);
        EXPECT_EQ(bob.Page(), "MainMenu");
        EXPECT_EQ(bob.In(ProfileInfo::Gold), gold + 50 + 25);
        bob.Kill();
    }

    void CidFindsHisRobotOnASecondDevice() {
        const std::string letter =
            engine::Folder(stage.folder + "/server").Read(fmt::format("letters/{}.txt", cidId)).value();
        // The password is the ten characters after the last space; whatever follows them in the
        // letter is cut off.
        const std::string password = letter.substr(letter.rfind(' ') + 1, 10);
        Player& second = AddInHangar();
        // A new device must start with another robot, or finding Cid's later would prove nothing.
        ASSERT_NE(second.In(ProfileInfo::InstalledVehicle), CIDS_ROBOT);
        OpenGameAccount(second);
        // Nine of the ten characters, so that the first login is refused.
        Type(second, "inputPassword", password.substr(0, 9));
        second.TapEach({"btnLogin", "btnYes"});
        EXPECT_THAT(Answer(second, "btnOk"), HasSubstr("check what you entered"));
        // Types only the tenth character: the field must still hold the nine from before the
        // refusal.
        Type(second, "inputPassword", password.substr(9));
        second.TapEach({"btnLogin", "btnYes"});
        // Login starts the game anew. Without this wait AwaitHangar could be satisfied by the old
        // hangar that is still there.
        stage.Await("the new start", [&] { return !second.IsInHangar(); });
        second.AwaitHangar();
        EXPECT_EQ(second.In(ProfileInfo::InstalledVehicle), CIDS_ROBOT);
        EXPECT_EQ(AccountOf(second), cidId);
        // The password must not turn up in any line of the log, neither from the refused login nor
        // from the accepted one.
        for (const auto& line : second.Game().log.lines) EXPECT_EQ(line.text.find(password), std::string::npos);

        // Another start shows that the device keeps the new account and not just the running game.
        second.Restart();
        second.AwaitHangar();
        EXPECT_EQ(second.In(ProfileInfo::InstalledVehicle), CIDS_ROBOT);
    }

private:
    static constexpr int CIDS_ROBOT = 3;

    /// Switches to it; the ids of its rows from the first place on.
    std::vector<int> Board(Player& player, const char* area, const char* time = "") {
        ShowBoard(player, area, time);
        std::vector<int> ids;
        for (const auto& [id, row] : PageIn(Box(player).scrollableArea).PageItems()) ids.push_back(id);
        return ids;
    }
    // The tap gives the field the focus; the text is added to what the field already holds.
    void Type(Player& player, const std::string& field, const std::string& text) {
        player.Tap(field);
        player.Play(engine::Script().Type(text));
        stage.RunFor(0.1);
    }
    /// With Cid's address typed in.
    void OpenGameAccount(Player& player) {
        player.TapEach({"btnSettings", "btnOpenLinkAccountPage", "btnGameAccount"});
        Type(player, "inputEmail", "cid@example.com");
    }

    Player& ann = AddInChat("Ann");
    Player& bob = AddInChat("Bob");
    // This privilege makes Cid the moderator, whose menu has the ChatBan button.
    Player& cid = AddInChat("Cid", {{"PlayerPrivilege", 1}}, CIDS_ROBOT);
    // Members are initialised in the order of their declaration, so these must stay below the
    // three players.
    const int annId = AccountOf(ann), bobId = AccountOf(bob), cidId = AccountOf(cid);
};

TEST_F(CommunityJourneyTest, ThreePlayersBecomeACommunity) {
    TheyChat();
    // An ASSERT leaves only the function it stands in. The wrapper ends the whole journey, as the
    // steps after it could not work without the clan.
    ASSERT_NO_FATAL_FAILURE(AnnFoundsAClanAndTakesBobIn());
    AnnStopsHearingCid();
    CidBansBob();
    AnnAndBobBecomeFriends();
    CidRegistersAndGoes();
    ASSERT_NO_FATAL_FAILURE(AnnAndBobFight());
    BobSeesHisClimbAndAnnSeesHimAhead();
    BobIsPaidOnceAtTheWeeksEnd();
    CidFindsHisRobotOnASecondDevice();
}

} // namespace
