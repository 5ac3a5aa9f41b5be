/*
 * Walks through the pages about the account as a player would: the agreement, the first name and
 * the letter to the support. Two helpers start a player whose stored profile still lacks one of
 * these steps, so the matching page is what he meets in the hangar. The tests then tap and type,
 * and judge by the open page, the message, the stored profile or the last address that the device
 * was told to open.
 */
#include "engine/device/Device.h"
#include "game/hangar/pages/GUIPager.h"
#include "server/GameServer.h"
#include "support/LayoutFixture.h"

using namespace engine;
using namespace game;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

class AccountPagesTest : public LayoutFixture {
protected:
    Player& AddBeforeAgreement() {
        Player& player = stage.Add({.profile = {{"EULA", false}}});
        stage.Await("the agreement", [&] { return player.IsInHangar(); });
        return player;
    }
    // The other tutorials count as done, so that the name is what is left to ask for. At a desk
    // there are keys, which the tests use to confirm.
    Player& AddBeforeName() {
        const Value::Table done{{"battleTutorial", true}, {"reward", true}, {"enterName", false}};
        return AddInHangar({.profile = {{"CompletedTutorials", done}, {"NickEntered", false}}, .isAtDesk = true});
    }
    // The tap gives the field the focus; the short run lets the text arrive before the next step.
    void Type(Player& player, const std::string& field, const std::string& text) {
        player.Tap(field);
        player.Play(Script().Type(text));
        stage.RunFor(0.1);
    }
    // With nothing opened yet the text is empty, so a check fails in the usual way instead of
    // reading the end of an empty list.
    static std::string LastUrl(Player& player) {
        const auto& urls = player.Game().Use<Device>().openedUrls;
        return urls.empty() ? "" : urls.back();
    }
};

TEST_F(AccountPagesTest, TheAgreementStaysUntilItsBoxIsTickedAndItIsAccepted) {
    Player& player = AddBeforeAgreement();
    player.Tap("lnkPrivacy");
    EXPECT_THAT(LastUrl(player), EndsWith("/en/privacy"));
    // The place is noted first, so that the tap below can be aimed at it whatever state the button
    // is in.
    const Vector2 accept = player.Find("btnAccept").value();
    // Ticked and unticked again: neither the tap on the button nor Escape may get past the page
    // now.
    player.TapEach({"IAgree", "IAgree"});
    player.TapAt(accept);
    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "EULAInfoPage");
    player.TapEach({"IAgree", "btnAccept"});
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_TRUE(player.StoredProfile()["EULA"].AsBool());
}

TEST_F(AccountPagesTest, DecliningTheAgreementEndsTheGame) {
    Player& player = AddBeforeAgreement();
    player.Tap("btnDecline");
    EXPECT_TRUE(player.Game().HasQuit());
}

TEST_F(AccountPagesTest, TheFirstNameIsCutAndFreeAlsoWhenItIsSentTwice) {
    Player& player = AddBeforeName();
    // Fifteen characters with the space; fourteen are kept, so the last "s" is missing from the
    // stored name.
    Type(player, "inputName", "Fifteen letters");
    // The answer comes half a second late, so the second tap, the deletion and the Return key all
    // fall into the time of waiting. The run of 0.6 below outlasts it.
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/player/changeNickName", 0, 0.5});
    player.TapEach({"btnSubmit", "btnSubmit"});
    Type(player, "inputName", "\b");
    player.Press(Key::Return);
    stage.RunFor(0.6);
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "Fifteen letter");
    EXPECT_EQ(player.StoredProfile()["Gold"].AsInt(), 5000);
}

TEST_F(AccountPagesTest, ARefusedNameKeepsTheWindowAndASkippedOneIsNotAskedForAgain) {
    Player& player = AddBeforeName();
    player.Tap("btnSubmit");
    EXPECT_EQ(player.Message(), "This name can't be used.");
    player.TapEach({"btnOk", "btnLater"});
    // A new start shows that the skipping was stored and not just remembered by the running game.
    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(AccountPagesTest, AtADeskTheNameNeedsNoClick) {
    Player& player = AddBeforeName();
    // Never taps the field: the window must have given it the focus. The pauses keep the text and
    // the Return key in separate frames.
    const auto enter = [&](const char* typed) {
        player.Play(Script().Type(typed));
        stage.RunFor(0.1);
        player.Press(Key::Return);
        stage.RunFor(0.1);
    };
    enter(" ");
    EXPECT_EQ(player.Message(), "This name can't be used.");
    // Typed while the message is open, so the letters don't reach the field and Return just closes
    // the message. The field still holds the single space, which is why the next Return is refused
    // again.
    enter("lost");
    EXPECT_EQ(player.Message(), "") << "the message took the key";
    player.Press(Key::Return);
    stage.RunFor(0.1);
    EXPECT_EQ(player.Message(), "This name can't be used.") << "the key asks once more";
    player.Press(Key::Return);
    // Removes that space, or it would stand before "Ann".
    player.Play(Script().Type("\b"));
    enter("Ann");
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "Ann");
}

TEST_F(AccountPagesTest, ALetterNeedsAMessageAndAnAddress) {
    Player& player = AddInHangar({.isAtDesk = true});
    player.TapEach({"btnSettings", "btnFeedback", "btnSend"});
    EXPECT_EQ(player.Message(), "Write a message first.");
    player.Tap("btnOk");
    // One character more than is sent: the page below must show exactly 300 between ">" and "<".
    Type(player, "inputMessage", std::string(301, 'x'));
    player.Tap("btnSend");
    EXPECT_EQ(player.Message(), "Enter a valid e-mail address.");
    player.Tap("btnOk");
    // Typed without a tap on a field, so the refusal must have moved the focus to the address.
    player.Play(Script().Type("pilot@example.com"));
    stage.RunFor(0.1);
    player.TapEach({"btnSend", "btnSupport"});

    const std::string url = LastUrl(player);
    ASSERT_THAT(url, HasSubstr("/public/profile/feedback?"));
    // The server is asked directly for the page that the device would open, with all that follows
    // the question mark as its query.
    const server::HttpQuery visit{false, "/public/profile/feedback", "", "", url.substr(url.find('?') + 1)};
    EXPECT_THAT(stage.Server().Answer(visit).body,
                testing::AllOf(HasSubstr("from pilot@example.com<"), HasSubstr(">" + std::string(300, 'x') + "<")));
}

TEST_F(AccountPagesTest, ThePagesFit) {
    Player& player = AddInHangar();
    for (const char* page : {"EULAInfoPage", "EnterName", "FeedbackForm"}) {
        player.In([&] { GUIPager::SetActivePage(page); });
        CheckEverywhere(player, page);
    }
}

} // namespace
