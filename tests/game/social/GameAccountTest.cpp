/*
 * Plays the game's own accounts with several devices on one server: registering an address,
 * logging in elsewhere and being shut out. Before each test Ann registers, and the password is
 * read from the letter the server wrote for her. The number of the account, asked of the running
 * game, tells whose account a device is using. A login replaces the device's account and starts
 * its game anew, so the tests wait until the old hangar has gone before they wait for the new one.
 */
#include "engine/input/Script.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Folder.h"
#include "game/community/Clan.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "server/GameServer.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

constexpr int ANNS_ROBOT = 3;

/// Ann has registered her address; Bob plays on another device, without one.
class GameAccountTest : public WholeGameFixture {
protected:
    // Doubled braces are literal in the format, so 8 gives {"GameData": {"battleDuration": 8}}.
    // Ann and Bob, being members, are already in the hangar when the body runs.
    explicit GameAccountTest(int battleDuration = 8)
        : WholeGameFixture(fmt::format(R"({{"GameData": {{"battleDuration": {}}}}})", battleDuration)) {
        OpenPage(ann);
        Register(ann);
        ann.Tap("btnOk");
        const std::string letter =
            Folder(stage.folder + "/server").Read(fmt::format("letters/{}.txt", AccountOf(ann))).value();
        // The password is the ten characters after the last space of the letter; a line end behind
        // them is left off.
        password = letter.substr(letter.rfind(' ') + 1, 10);
    }

    static int AccountOf(Player& player) {
        return player.In([] { return *ProfileInfo::profileId; });
    }
    static std::string Text(Player& player, const char* key) {
        return player.In([&] { return Localizer::GetText(key); });
    }
    void Type(Player& player, const std::string& field, const std::string& text) {
        player.Tap(field);
        // Forty backspaces first empty the field of whatever it held, which is enough for the
        // addresses and passwords used here.
        player.Play(Script().Type(std::string(40, '\b') + text));
        stage.RunFor(0.1);
    }
    /// With Ann's address typed in.
    void OpenPage(Player& player) {
        player.TapEach({"btnSettings", "btnOpenLinkAccountPage", "btnGameAccount"});
        Type(player, "inputEmail", "ann@example.com");
    }
    /// As Ann.
    void LogIn(Player& player) { LogIn(player, password); }
    void LogIn(Player& player, const std::string& typed) {
        OpenPage(player);
        Type(player, "inputPassword", typed);
        // Ends with the question whether to give up the present account; nothing is sent until the
        // caller taps btnYes.
        player.Tap("btnLogin");
    }

    /// Bob's device opens Ann's account, too. She is the one who plays.
    void ShareAccount() {
        LogIn(bob);
        bob.Tap("btnYes");
        // Waits for the account to change, because Bob's old hangar would satisfy AwaitHangar at
        // once.
        stage.Await("Ann's account", [&] { return AccountOf(bob) == AccountOf(ann); });
        bob.AwaitHangar();
        // Whoever started last is the one who plays, so Ann has to start after Bob's login.
        ann.Restart();
        ann.AwaitHangar();
    }
    void Register(Player& player) {
        player.Tap("btnRegister");
        // Any message ends the wait, a refusal as well as a success, so the caller has to check
        // the text.
        stage.Await("the answer", [&] { return !player.Message().empty(); });
    }

    // The vehicle tells Ann's account from others once it is opened on another device, as the 777
    // silver does for Bob's.
    Player& ann = AddInHangar({.vehicle = ANNS_ROBOT});
    Player& bob = AddInHangar({.profile = {{"Silver", 777}}});
    std::string password;
};

TEST_F(GameAccountTest, WhoWouldLoseHisAccountIsAskedAndNoSendsNothing) {
    const int account = AccountOf(bob);
    LogIn(bob);
    EXPECT_EQ(bob.Message(), Text(bob, "msgAccountWithoutEmail"));
    bob.Tap("btnNo");
    // Leaves time for a login sent by mistake to arrive; Ann would then be told that she is played
    // elsewhere.
    stage.RunFor(2);
    EXPECT_EQ(AccountOf(bob), account);
    EXPECT_EQ(ann.Message(), "");
    bob.Restart();
    bob.AwaitHangar();
    EXPECT_EQ(AccountOf(bob), account);
}

TEST_F(GameAccountTest, ALoginBeginsTheGameAnewAndTheOtherDeviceComesBackOnlyWhenItsPlayerWants) {
    LogIn(bob);
    bob.Tap("btnYes");
    stage.Await("the new start", [&] { return !bob.IsInHangar(); });
    bob.AwaitHangar();
    EXPECT_EQ(AccountOf(bob), AccountOf(ann));
    EXPECT_EQ(bob.In(ProfileInfo::InstalledVehicle), ANNS_ROBOT);

    // Each was pushed out by the one before: Ann by Bob's login, Bob by Ann's return and Ann again
    // by Bob's.
    for (Player* each : {&ann, &bob, &ann}) {
        each->Tap("btnSettings");
        each->Tap("btnSubmit"); // saves
        stage.Await("the news", [&] { return !each->Message().empty(); });
        EXPECT_EQ(each->Message(), Text(*each, "msgPlayedElsewhere"));
        // The message has to stay until it is tapped. Devices that came back by themselves would
        // push each other out without end.
        stage.RunFor(20);
        EXPECT_EQ(each->Message(), Text(*each, "msgPlayedElsewhere"));
        each->Tap("btnOk");
        stage.Await("the new start", [&] { return !each->IsInHangar(); });
        each->AwaitHangar();
    }
    ExcuseErrors("PlayerUnknownToken");
}

class OtherDeviceInMidBattleTest : public GameAccountTest {
protected:
    // With the usual 8 the battle would be over before Bob has logged in, started anew and joined
    // it.
    OtherDeviceInMidBattleTest() : GameAccountTest(300) {}
};

TEST_F(OtherDeviceInMidBattleTest, ComesIntoTheSameRoomInPlaceOfTheFirstOne) {
    const auto roomOf = [](Player& player) { return player.In([] { return Rooms::Room().name; }); };
    // Carl stays in the battle throughout, so his room is the one to compare with after Ann has
    // lost her place.
    Player& carl = AddInBattle({.vehicle = ANNS_ROBOT});
    stage.RunFor(1.5); // the lobby's list is renewed once a second
    ann.GoToMainMenu();
    ann.ChooseBattle("scnb_zgm_factory");
    ann.AwaitBattle();
    LogIn(bob);
    bob.Tap("btnYes");
    stage.Await("the new start", [&] { return !bob.IsInHangar(); });
    bob.AwaitHangar();
    bob.GoToMainMenu();
    bob.ChooseBattle("scnb_zgm_factory");
    bob.AwaitBattle();
    EXPECT_EQ(roomOf(bob), roomOf(carl));
    stage.RunFor(10);
    EXPECT_EQ(ann.Message(), Text(ann, "msgPlayedElsewhere"));
    for (const char* refusal : {"PlayerUnknownToken", "4001", "Battle result"}) ExcuseErrors(refusal);
}

TEST_F(GameAccountTest, AtADeskAWrongPasswordIsCorrectedWithoutAClick) {
    Player& eve = AddInHangar({.isAtDesk = true});
    // Types without tapping a field, unlike Type, so the page itself has to put the cursor in the
    // right one.
    const auto type = [&](const std::string& text) {
        eve.Play(Script().Type(text));
        stage.RunFor(0.1);
    };
    eve.TapEach({"btnSettings", "btnOpenLinkAccountPage", "btnGameAccount"});
    type("ann@example.com");
    eve.Press(Key::Return); // points at the missing password
    // Five backspaces delete "wrong", its five letters, before the real password is typed in the
    // same field.
    for (const std::string& typed : {std::string("wrong"), std::string(5, '\b') + password}) {
        type(typed);
        eve.Press(Key::Return);
        // The first Return sends the form and brings up the question; the second one must leave
        // that question open.
        eve.Press(Key::Return);
        EXPECT_EQ(eve.Message(), Text(eve, "msgAccountWithoutEmail")) << "no key says yes to that";
        eve.Tap("btnYes");
        // A wrong password brings a message, the right one leaves the hangar, so either ends the
        // wait.
        stage.Await("the answer", [&] { return !eve.IsInHangar() || !eve.Message().empty(); });
        if (eve.IsInHangar()) eve.Press(Key::Return);
    }
    eve.AwaitHangar();
    EXPECT_EQ(AccountOf(eve), AccountOf(ann));
}

TEST_F(GameAccountTest, ALoginThatIsAnsweredDuringABattleSpeaksAfterIt) {
    for (const bool isRight : {false, true}) {
        LogIn(bob, isRight ? password : "wrong");
        // The reply is held back for 6 against a battle of 8, so it comes while Bob is fighting.
        stage.Server().Misbehave({server::StagedFault::Kind::Late, "/player/login", 0, 6});
        bob.Tap("btnYes");
        // Withdrawn once the login is on its way, so that no later one is held back.
        stage.Server().Misbehave({});
        bob.GoToMainMenu();
        bob.ChooseBattle("scnb_zgm_factory");
        stage.Await("the end", [&] { return bob.Find("btnEnd").has_value(); });
        EXPECT_EQ(bob.Message(), "");
        bob.Tap("btnEnd");
        bob.AwaitHangar();
        // The right password brings no message but a new start, which is awaited after the loop.
        if (isRight) break;
        EXPECT_EQ(bob.Message(), Text(bob, "serverErrCode_1000"));
        bob.GoToMainMenu();
    }
    stage.Await("Ann's account", [&] { return AccountOf(bob) == AccountOf(ann); });
}

TEST_F(GameAccountTest, ALoginWhoseReplyIsLostChangesNothing) {
    const int account = AccountOf(bob);
    LogIn(bob);
    // The server does answer the login, but Bob's device never learns which account it was given.
    bob.losesReplies = true;
    bob.Tap("btnYes");
    stage.Await(
        "the end of the request", [&] { return !bob.Message().empty(); }, 70);
    bob.losesReplies = false;
    bob.GoToMainMenu();
    // Makes a change and saves it. It has to land in Bob's own account, which the unchanged number
    // and the 777 silver confirm, and Ann's must show no difference either.
    bob.TapEach({"btnSettings", "btnNextLanguage", "btnSubmit"});
    stage.RunFor(1);
    EXPECT_EQ(AccountOf(bob), account);
    EXPECT_EQ(bob.StoredProfile()["Silver"].AsInt(), 777);
    EXPECT_EQ(bob.DifferenceToAccount(), "");
    EXPECT_EQ(ann.DifferenceToAccount(), "");

    LogIn(bob);
    bob.Tap("btnYes");
    stage.Await("Ann's account", [&] { return AccountOf(bob) == AccountOf(ann); });
}

TEST_F(GameAccountTest, RegisteringOnesOwnAddressAgainChangesNothing) {
    ShareAccount();
    ann.TapEach({"btnSettings", "btnOpenLinkAccountPage", "btnGameAccount"});
    Register(ann);
    EXPECT_EQ(ann.Message(), Text(ann, "successfulRegistrationMessage"));
    // Bob's device can still open the account, so registering the same address again has not shut
    // it out.
    bob.Restart();
    bob.AwaitHangar();
    EXPECT_EQ(AccountOf(bob), AccountOf(ann));
}

TEST_F(GameAccountTest, WhomANewPasswordShutsOutIsToldOnce) {
    const int own = AccountOf(bob);
    ShareAccount();
    OpenPage(ann);
    // Another address for the same account brings a new password, and with it Bob's access ends.
    Type(ann, "inputEmail", "ann@example.org");
    Register(ann);
    bob.Restart();
    stage.Await("the news", [&] { return !bob.Message().empty(); });
    EXPECT_EQ(bob.Message(), Text(bob, "msgPasswordChanged"));
    stage.RunFor(20);
    EXPECT_FALSE(bob.IsInHangar());
    bob.Tap("btnOk");
    bob.AwaitHangar();
    // After the news he is back in the account he had before he shared Ann's.
    EXPECT_EQ(AccountOf(bob), own);
    // The second start reaches the hangar with no tap on a message, so the news came only once.
    bob.Restart();
    bob.AwaitHangar();
}

TEST_F(GameAccountTest, AnAddressThatAnotherPlayerHasIsRefusedWithTheReason) {
    OpenPage(bob);
    Register(bob);
    EXPECT_EQ(bob.Message(), "This address belongs to another account.");
}

} // namespace
