/*
 * Plays chats between players whose games run on one stage with a server, and checks lines, menus,
 * player cards and layout. Most tests tap and type as a player would and let the stage run for
 * POLL, so that the other games hear of it. Where exact ids or odd texts matter, Receive hands a
 * made-up reply straight to the chat instead. Values such as the profile belong to one player's
 * game, so they are read inside that player's In.
 */
#include "CommunityFixture.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "game/community/ContextMenu.h"
#include "game/community/PlayerInfo.h"
#include "game/community/Statistics.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "server/Clans.h"

namespace {

using namespace engine;
using namespace game;
using testing::ElementsAre;

class ChatTest : public CommunityFixture {
protected:
    /// A reply of the country's room with these ids, all from one sender.
    void Receive(Player& player, const std::vector<int>& ids, const std::string& sender = "Zed",
                 const std::string& text = "") {
        Value::List messages;
        for (const int id : ids) {
            // Without a text the id serves as one, so a line reads "Zed: 5" and shows which
            // message it is.
            messages.emplace_back(Value::Table{{"id", 99},
                                               {"nickName", sender},
                                               {"messageId", id},
                                               {"createTime", stage.UnixTime() - 7200},
                                               {"message", text.empty() ? std::to_string(id) : text}});
        }
        // The city has a name but no messages, which must not give it a page.
        const Value::Table rooms{{"country", Value::Table{{"messages", messages}}},
                                 {"city", Value::Table{{"name", "UNKNOWN"}}}};
        player.In([&] { ChatOf(player).ChatDataReceived({{"messages", rooms}}, ChatRoom::Unspecified); });
        stage.Frame();
    }
    static std::vector<int> Ids(int from, int to) {
        std::vector<int> ids;
        for (int id = from; id <= to; ++id) ids.push_back(id);
        return ids;
    }
    static ContextMenu& MenuOf(Player& player) { return *ChatOf(player).Object().GetBelow<ContextMenu>(); }
    static std::vector<std::string> Entries(Player& player) {
        std::vector<std::string> names;
        // The menu keeps its hidden entries in the list, so only the active ones count as offered.
        for (const auto& item : MenuOf(player).menuItems) {
            if (item->Object().IsActive()) names.push_back(item->Object().name);
        }
        return names;
    }
};

TEST_F(ChatTest, AClosedChatAsksOnceAndAnOpenOneGoesOn) {
    Player& ann = AddInChat("Ann");
    ann.Say("Before");
    Player& bob = AddInHangar();
    ann.Say("After");
    // Bob's closed chat has fetched once, before Ann's second line, and must not ask again even
    // after a whole interval. Opening it brings the line almost at once.
    stage.RunFor(POLL);
    EXPECT_THAT(Lines(bob), ElementsAre("Ann: Before"));
    bob.Tap("btnChat");
    stage.RunFor(0.1);
    EXPECT_THAT(Lines(bob), ElementsAre("Ann: After", "Ann: Before"));
}

TEST_F(ChatTest, RepliesAreMergedByIdAndAFullPageLosesItsOldest) {
    Player& ann = AddInChat("Ann");
    Receive(ann, {5, 7, 6});
    Receive(ann, {6, 8});
    EXPECT_THAT(Lines(ann), ElementsAre("Zed: 8", "Zed: 7", "Zed: 5"));
    EXPECT_FALSE(ChatOf(ann).PageOf(ChatRoom::City));
    // These are 98 messages. Together with 8 and 7 they fill the page's 100 places, so anything
    // older drops out.
    Receive(ann, Ids(9, 106));
    EXPECT_EQ(Lines(ann).size(), 100U);
    EXPECT_EQ(Lines(ann).back(), "Zed: 7");
}

TEST_F(ChatTest, AReaderFurtherDownKeepsHisPlace) {
    Player& ann = AddInChat("Ann");
    Receive(ann, Ids(1, 40));
    ann.Swipe({700, 100}, {700, 400});
    // The row itself is held, not its index: newer lines stand first, so message 41 shifts every
    // index by one. The row must stay in place on the screen all the same.
    const SceneObject& read = MessagesOf(ann)[6]->Object();
    const float before = read.Position().y;
    Receive(ann, {41});
    EXPECT_NEAR(read.Position().y, before, 10);
}

TEST_F(ChatTest, ABeginnerReadsButNeitherWritesNorSeesClans) {
    Player& ann = AddInChat("Ann", {{"Experience", 600}});
    EXPECT_FALSE(ann.Find("Row/Clan"));
    EXPECT_EQ(ChatOf(ann).messageInput->hint->text, "You can write here from level 3");
    ann.Say("Hello");
    EXPECT_EQ(Answer(ann, "btnOk"), "From level 3");
    // The refused text is also taken out of the input.
    EXPECT_EQ(ChatOf(ann).messageInput->text, "");
    ann.TapEach({"Window/btnBack", "btnStatistics"});
    EXPECT_TRUE(ann.Page() == "Statistics" && !ann.Find("btnClans"));
}

TEST_F(ChatTest, TypingEndsAtTheEdgeAndANameAloneIsNotSent) {
    // At a desk there is a keyboard, so the Return key is tried as well as the button.
    Player& ann = AddInHangar({.profile = {{"NickName", "Ann"}}, .isAtDesk = true});
    ann.Tap("btnChat");
    ann.Say("Hello");
    TapSender(ann, "Ann");
    // Address puts "Ann, " into the input. Neither the button nor the key may send that on its
    // own.
    ann.TapEach({"Address/Button", "btnSend"});
    ann.Press(Key::Return);
    const Ui2dTextInput& input = *ChatOf(ann).messageInput;
    EXPECT_EQ(input.text, "Ann, ");

    ann.Tap("inputMessage");
    Script typing;
    for (int i = 0; i < 60; ++i) typing.Type("W").Wait();
    ann.Play(typing);
    stage.RunFor(1.5);
    // "Ann, " has 5 characters and 60 were typed, so 65 would mean that everything went in. Fewer
    // show that typing stopped at the edge of the box.
    EXPECT_LT(Length(input.text), 65U);
    ann.Play(Script().Type("\b\b"));
    stage.RunFor(0.1);
    // Once two letters are deleted there is room again, and the usual limit is back.
    EXPECT_EQ(input.maxLength, 150);
    const auto* send = ChatOf(ann).btnSend->Object().Get<ActivatedUpDownButton>();
    ann.Tap("Row/Clan");
    EXPECT_FALSE(send->isActivated) << "she has no clan that could read it";
    ann.Tap("Row/Country");
    EXPECT_TRUE(send->isActivated);
    ann.Tap("btnSend");
    // The greeting and the long line; the bare name never became one.
    EXPECT_EQ(Lines(ann).size(), 2U);
}

TEST_F(ChatTest, TheMenuOffersWhatThePlayerMayDoAndClosesUp) {
    Player& ann = AddInChat("Ann");
    Player& mod = AddInChat("Mod", {{"PlayerPrivilege", 1}});
    ann.Say("One");
    mod.Say("Two");
    stage.RunFor(POLL);
    const struct {
        Player& player;
        const char* target;
        std::vector<std::string> entries;
    } cases[] = {
        {ann, "Ann", {"Address", "Info"}},
        {ann, "Mod", {"Address", "Info", "AddRemoveFriends", "Blacklist", "ChatComplaint"}},
        {mod, "Mod", {"Address", "Info"}},
        {mod, "Ann", {"Address", "Info", "AddRemoveFriends", "Blacklist", "ChatComplaint", "ChatBan"}},
    };
    for (const auto& [player, target, entries] : cases) {
        TapSender(player, target);
        EXPECT_EQ(Entries(player), entries);
        // Each entry is 50 high, so the background measures 100 for two entries and 300 for six.
        EXPECT_EQ(MenuOf(player).sprBg->dimensions.y, 50.0f * static_cast<float>(entries.size()));
        player.TapAt({60, 300});
        EXPECT_THAT(Entries(player), testing::IsEmpty());
    }
}

TEST_F(ChatTest, AnAppendedEntryStandsBelowTheVisibleOnes) {
    Player& ann = AddInChat("Ann");
    ContextMenu& menu = MenuOf(ann);
    ann.In([&] {
        menu.HideMenuItem("ChatBan");
        menu.AddMenuItem("lblBack", "lblLast");
    });
    EXPECT_EQ(menu.menuItems.back()->textMesh->text, "Back");
    // Five entries stay visible once the ban is hidden, so the new one stands at 5 * 50 = 250
    // below the top, and the background covers six. A hidden entry must leave no gap.
    EXPECT_EQ(menu.menuItems.back()->Object().LocalPosition().y, -250);
    EXPECT_EQ(menu.sprBg->dimensions.y, 300);
}

TEST_F(ChatTest, AThumbThatRestsOnTheGlassStopsOtherFingersOnlyWhileAMenuIsOpen) {
    Player& ann = AddInChat("Ann");
    Receive(ann, {1}, "Zed");
    TapSender(ann, "Zed");
    EXPECT_FALSE(ann.In(Ui2dTouches::IsMultiTouch));
    ann.In([] { GUIPager::ToMainMenu(); }); // the menu goes with its page
    EXPECT_TRUE(ann.In(Ui2dTouches::IsMultiTouch));

    const Vector2 button = ann.Find("btnArmory").value();
    // Finger 1 rests on the glass while another one taps the button. The tap only arrives if
    // several touches are allowed again after the menu's page has gone.
    ann.Play(Script().TouchDown({640, 300}, 1).Wait(2).TouchDown(button).Wait(2).TouchUp(button));
    stage.RunFor(0.5);
    EXPECT_EQ(ann.Page(), "Armory");
}

TEST_F(ChatTest, TheMenuOfALowLineOpensUpwards) {
    Player& ann = AddInChat("Ann");
    Receive(ann, {1}, "Low");
    // Five newer lines push the first one to the bottom, where a menu that opens downwards would
    // have little room.
    Receive(ann, Ids(2, 6));
    TapSender(ann, "Low");
    const Bounds menu = MenuOf(ann).sprBg->WorldBounds();
    EXPECT_NEAR(menu.Min().y, MessagesOf(ann).back()->Object().Position().y - 66, 0.1);
    EXPECT_NEAR(menu.Max().y, MenuOf(ann).menuItems.front()->Object().Position().y, 0.1);
}

TEST_F(ChatTest, OtherPlayersTextsStayTextInTheirPlaces) {
    Player& ann = AddInChat("Ann");
    Receive(ann, {1}, std::string(10'000, 'W'), std::string(10'000, 'W'));
    // Bytes that are not valid UTF-8, placeholders and colour codes must all come through as plain
    // text. The line also contains "Ann", which gives it another colour than the next one.
    Receive(ann, {2}, "\xFF{0}%s", "\xC3 Ann {1} ^CFF0000FF ^CFF");
    const std::string name = "^CFF0000FF%%1";
    Receive(ann, {3}, name);
    // The camera and the layout check work on the current game, so Ann's is made current for the
    // rest of the test.
    const App::Scope scope(ann.Game());
    layout_check::CheckLayer("2D", *CurSceneGuiCamera(), "chat", ann.Game().Find("Window"));
    EXPECT_NE(MessagesOf(ann)[1]->messageLabel->color, MessagesOf(ann)[0]->messageLabel->color) << "it names her";

    TapSender(ann, name);
    ann.Tap("ChatComplaint/Button");
    std::string shown;
    // The letters are laid out with styling switched on. A colour code that took effect would
    // vanish from the text and tint what follows; here every character has to appear, and in
    // white.
    for (const auto& letter : Ui2dLetters(ann.Message(), *Ui2dFont::Default(), {.inlineStyling = true}).letters) {
        shown += static_cast<char>(letter.character);
        EXPECT_EQ(letter.color, Colors::WHITE);
    }
    EXPECT_EQ(shown, "Report " + name + "?");
}

TEST_F(ChatTest, LeavingTheClanBringsTheInvitationBack) {
    Player& ann = AddInChat("Ann");
    FoundClan(ann, "Wolves");
    ann.Say("Ours");
    EXPECT_THAT(Lines(ann), ElementsAre("Ann: Ours"));
    ann.TapEach({"Window/btnBack", "btnStatistics", "btnClans"});
    PostInBrowser(ann, {{"leave", "1"}});
    EXPECT_FALSE(ann.In(ProfileInfo::Clan));
    // The invitation takes the place of the clan's lines, so the old line must be gone as well.
    ann.Tap("btnChat");
    EXPECT_TRUE(Lines(ann).empty() && ann.Find("btnClans"));
}

TEST_F(ChatTest, TheNewsOfAClanMayComeOnTheWayIntoBattle) {
    Player& ann = AddInHangar();
    // The clan is founded on the server behind the running game's back, so Ann can only learn of
    // it from a reply on the way into battle.
    stage.Server().ActFor(ann.In([] { return *ProfileInfo::profileId; }),
                          [](server::Call& call) { server::Clans(call).Found("Wolves", "", "star"); });
    ann.ChooseBattle("scnb_zgm_factory");
    ann.AwaitBattle();
    ASSERT_TRUE(ann.In(ProfileInfo::Clan));
    EXPECT_EQ(ann.In(ProfileInfo::Clan)->Name, "Wolves");
}

TEST_F(ChatTest, TheCardIsOfThePlayerWhoseReplyCameAndMakesFriends) {
    Player& ann = AddInChat("Ann");
    Player& bob = AddInChat("Bob", {{"OverallBattleStatisticsJson", R"({"TotalFrags": 12})"}});
    bob.Say("Hello");
    stage.RunFor(POLL);
    TapSender(ann, "Bob");
    ann.Tap("Info/Button");
    PlayerInfo& card = *ann.In(PlayerInfo::Instance);
    EXPECT_EQ(ann.Page(), "PlayerInfo");
    EXPECT_EQ(card.fragsValueLabel->text, "12");
    EXPECT_EQ(card.statusValueLabel->text, "Online");

    // No card comes for this id, so the one on show stays Bob's, and the friend button tapped next
    // still means him.
    ann.In([&] { card.Show(404, "Nobody"); });
    EXPECT_EQ(Answer(ann, "btnOk"), "The player's card could not be loaded.");
    EXPECT_EQ(card.nicknameValueLabel->text, "Bob");
    ann.TapEach({"btnFriend", "btnClose"});
    TapSender(ann, "Bob");
    ann.Tap("Info/Button");
    EXPECT_TRUE(card.btnUnfriend->Activated() && !card.btnFriend->Activated());
    ann.Tap("btnClose");
    TapSender(ann, "Bob");
    ann.Tap("AddRemoveFriends/Button"); // removes him now
    TapSender(ann, "Bob");
    ann.Tap("Info/Button");
    EXPECT_TRUE(card.btnFriend->Activated());
}

TEST_F(ChatTest, ItsPagesFitInEveryLanguage) {
    Player& ann = AddInChat("WWWWWWWWWWWWWW");
    Player& bob = AddInChat("Bob");
    ann.Tap("Row/Clan");
    CheckEverywhere(ann, "invitation");
    FoundClan(ann, "WWWWWWWWWWWWWWWW");
    // As many letters as the input allows, so the widest possible line is laid out.
    ann.Say(std::string(150, 'W'));
    ApplyToFirstClan(bob);
    // His request is kept by the server, so Ann is still asked to approve it after his game has
    // ended.
    bob.Kill();
    stage.RunFor(POLL);
    ASSERT_TRUE(ann.Find("btnApprove"));
    CheckEverywhere(ann, "chat");
    CheckEverywhere(ann, "card", [&] {
        PlayerInfo::Instance()->Show(*ProfileInfo::profileId, ProfileInfo::PlayerName());
        stage.RunFor(0.1);
    });
    CheckEverywhere(ann, "statistics", [] { Statistics::Instance()->ShowStatistics(); });
}

} // namespace
