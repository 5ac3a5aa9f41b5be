/*
 * Leads a player through the game, from the hangar over the choice of a map into battle and back
 * to the main menu. It reads the scene, page and message inside the player's own game, taps what
 * should come next, and runs the stage until the change shows. Pages that do not come up for every
 * player are tested for and passed over.
 */
#include "app/playtest/Player.h"
#include "app/playtest/Stage.h"
#include "engine/content/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/ui/MessageBox.h"

namespace playtest {

using namespace engine;
using namespace game;

std::string Player::Scene() { return In(Scenes::ActiveName); }
std::string Player::Page() { return In(GUIPager::ActivePageName); }

// Empty when no box is shown, which GoToMainMenu takes as nothing left to answer.
std::string Player::Message() {
    return In([] { return MessageBox::IsShown() ? MessageBox::Instance()->textMesh->text : ""; });
}

bool Player::IsInHangar() {
    return In([] { return HangarController::IsReady() && !BrimvaleSplashScreen::IsShowed(); });
}

bool Player::IsInBattle() {
    return In([] { return BattleController::MyVehicle() && !BrimvaleSplashScreen::IsShowed(); });
}

std::string Player::Whereabouts() {
    // The queries below need a running game, so this comes first.
    if (!app) return "his game is ended";
    return fmt::format(R"(scene "{}", page "{}", message "{}")", Scene(), Page(), Message());
}

void Player::AwaitHangar() {
    stage.Await(
        "the hangar", [&] { return IsInHangar(); }, 30);
    stage.RunFor(0.1);
    if (Page() != "EULAInfoPage") return;
    TapEach({"IAgree", "btnAccept"});
    stage.Await("the accepted agreement", [&] { return Page() != "EULAInfoPage"; });
}

void Player::ChooseMap(const std::string& scene, bool isTeamMode) {
    Tap("btnToBattle");
    stage.RunFor(0.5);
    if (!IsInHangar()) return; // a player of level 1 is not asked
    Tap(isTeamMode ? "Modes/Team" : "Modes/Deathmatch");
    // Swipes left by 400 pixels until the map is on the screen. If five swipes do not bring it,
    // the tap below throws.
    for (int swipes = 0; swipes < 5 && !Find(scene); ++swipes) {
        const Vector2 middle = Vector2(options.screenWidth, options.screenHeight) / 2.0f;
        Swipe(middle + Vector2(200, 0), middle - Vector2(200, 0));
    }
    // The first tap brings a map to the middle, the next one goes there.
    Tap(scene);
    const auto hasLeft = [&] { return !IsInHangar() || Page() != "MapSelection"; };
    // Taps again only if the page is still there after 2.5 seconds; once it has gone, the item
    // could not be found and Tap would throw.
    if (!stage.RunUntil(hasLeft, 2.5)) Tap(scene);
}

void Player::ChooseBattle(const std::string& scene, bool isTeamMode) {
    ChooseMap(scene, isTeamMode);
    // The battle may begin without this page, and then there is nothing more to press.
    if (!IsInHangar() || Page() != "ConsumablesPage") return;
    Tap("btnToBattle");
    if (Find("btnBattle")) Tap("btnBattle"); // the reminder of empty slots
}

void Player::Say(const std::string& text) {
    Tap("inputMessage");
    // An open on-screen keyboard is filled in directly; without one the text is typed and sent
    // with Return.
    if (const auto keyboard = app->Use<Devices>().Keyboard()) {
        keyboard->text += text;
        keyboard->isDone = true;
    } else {
        Play(Script().Type(text).Wait(2).KeyDown(Key::Return).Wait().KeyUp(Key::Return));
    }
    stage.RunFor(0.3);
}

void Player::GoToMainMenu() {
    constexpr const char* WAYS_OUT[] = {"btnOk", "btnNo", "btnTake", "btnTakeBonus", "btnTakeAward", "btnClose"};
    for (int press = 0; press < 30; ++press) {
        stage.RunFor(1);
        if (app->HasQuit() || (IsInHangar() && Page() == "MainMenu" && Message().empty())) return;
        const auto* way = std::ranges::find_if(WAYS_OUT, [&](const char* name) { return Find(name).has_value(); });
        // Every third press is Escape even if a button is in sight, so a button that leads nowhere
        // cannot hold him up for good: presses 0 and 1 tap, 2 escapes. Of several buttons the
        // earliest in the list is taken.
        if (way != std::end(WAYS_OUT) && press % 3 != 2) {
            Tap(*way);
        } else {
            Press(Key::Escape);
        }
    }
    throw std::runtime_error("No way to the main menu: " + Whereabouts());
}

void Player::AwaitBattle() {
    stage.Await(
        "the own vehicle", [&] { return IsInBattle(); }, 30);
}

} // namespace playtest
