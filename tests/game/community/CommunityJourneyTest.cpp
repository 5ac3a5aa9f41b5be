#include "ChatFixture.h"
#include "game/data/profile/ProfileInfo.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

/// Three players, one of them a moderator, live through the community's features; each step builds on those before.
class CommunityJourneyTest : public ChatFixture {
protected:
    void TheyChat() {
        ann.Say("Hello");
        bob.Say("Hello, Ann");
        stage.RunFor(POLL);
        for (Player* each : {&ann, &bob, &cid}) EXPECT_THAT(Lines(*each), ElementsAre("Bob: Hello, Ann", "Ann: Hello"));
    }

    void AnnFoundsAClanAndTakesBobIn() {
        FoundClan(ann, "Iron Wolves");
        ASSERT_TRUE(ann.In(ProfileInfo::Clan));
        ApplyToFirstClan(bob);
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
        EXPECT_THAT(Lines(bob), ElementsAre("Ann: Welcome"));
        EXPECT_EQ(Lines(cid).size(), 2U);
        for (Player* each : {&ann, &bob}) each->Tap("Row/Country");
        stage.RunFor(0.2);
    }

    void AnnStopsHearingCid() {
        cid.Say("Rule one");
        stage.RunFor(POLL);
        TapSender(ann, "Cid");
        ann.Tap("Blacklist/Button");
        Answer(ann, "btnYes");
        EXPECT_EQ(Answer(ann, "btnOk"), "Cid is on your blacklist.");
        cid.Say("Rule two");
        stage.RunFor(POLL);
        EXPECT_EQ(Lines(ann).front(), "Cid: Rule one");
        EXPECT_EQ(Lines(bob).front(), "Cid: Rule two");
        TapSender(ann, "Cid");
        EXPECT_TRUE(ann.Find("Info/Button") && !ann.Find("Blacklist/Button"));
    }

    void CidBansBob() {
        TapSender(cid, "Bob");
        cid.Tap("ChatBan/Button");
        Answer(cid, "btnYes");
        EXPECT_THAT(Answer(cid, "btnOk"), HasSubstr("Bob is banned"));
        bob.Say("Why?");
        EXPECT_THAT(Answer(bob, "btnOk"), HasSubstr("You are banned"));
        stage.RunFor(POLL);
        EXPECT_EQ(Lines(cid).front(), "Cid: Rule two");
        EXPECT_EQ(bob.Message(), "");
    }

    Player& ann = AddInChat("Ann");
    Player& bob = AddInChat("Bob");
    Player& cid = AddInChat("Cid", {{"PlayerPrivilege", 1}});
};

TEST_F(CommunityJourneyTest, ThreePlayersBecomeACommunity) {
    TheyChat();
    ASSERT_NO_FATAL_FAILURE(AnnFoundsAClanAndTakesBobIn());
    AnnStopsHearingCid();
    CidBansBob();
}

} // namespace
