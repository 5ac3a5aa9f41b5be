/*
 * Leads a new player through the tutorials by reading from the game which step is shown and doing
 * what that step wants. Step works this out afresh at each call, from the lesson, the scene, the
 * page and the arrow, and keeps no memory. GoOnTo builds on it: AwaitStep finds the next step, Do
 * acts until Step gives something else, and the order of FirstSteps tells whether the goal was
 * missed. In the lessons Do ends in Make, which plays keys or touches; in the hangar it mostly
 * taps where the arrow points.
 */
#include "app/playtest/Newcomer.h"

#include "app/playtest/Stage.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/tutorial/hangar/Tutorial.h"
#include "game/ui/InterfaceCamera.h"
#include "game/vehicles/VehicleController.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr double LONGEST_STEP = 90; // seconds

/// From the tutorial index on which the first real battle is fought.
constexpr FirstSteps BATTLES[] = {FirstSteps::firstBattle, FirstSteps::secondBattle, FirstSteps::thirdBattle,
                                  FirstSteps::fourthBattle};

/// The steps with an arrow, each by the object of the tutorial step that shows it.
struct ArrowStep {
    const char* shownBy;
    // Part of the key, as "GoBackTutorial" stands in three rows and means another step on each
    // page.
    const char* page;
    FirstSteps step;
};

// clang-format off
constexpr ArrowStep ARROW_STEPS[] = {
    {"GoToBattleTutorial",                   "MainMenu",          FirstSteps::goToBattle},
    {"GoToModuleShopTutorial",               "MainMenu",          FirstSteps::toArmory},
    {"BuyModuleUpgradeTutorial",             "Armory",            FirstSteps::buyModule},
    {"GoBackTutorial",                       "Armory",            FirstSteps::leaveArmory},
    {"GoToBattleAfterModuleUpgradeTutorial", "MainMenu",          FirstSteps::toSecondBattle},
    {"GoToPatternShopTutorial",              "MainMenu",          FirstSteps::toCamouflages},
    {"BuyPatternTutorial",                   "PatternShop",       FirstSteps::buyCamouflage},
    {"GoBackTutorial",                       "PatternShop",       FirstSteps::leaveCamouflages},
    {"GoToBattleAfterBuyingCamoTutorial",    "MainMenu",          FirstSteps::toThirdBattle},
    {"GoToVehicleShopTutorial",              "MainMenu",          FirstSteps::toRobots},
    {"SelectVehicleTutorial",                "VehicleShopWindow", FirstSteps::selectRobot},
    {"BuyVehicleTutorial",                   "VehicleShopWindow", FirstSteps::buyRobot},
    {"GoBackTutorial",                       "VehicleShopWindow", FirstSteps::leaveRobots},
    {"GoToBattleAfterBuyingVehicleTutorial", "MainMenu",          FirstSteps::toFourthBattle},
};
// clang-format on

std::optional<FirstSteps> StepOfLesson(const BattleTutorial& tutorial) {
    // Asked before the message, because the final table is a step even when no message is visible.
    if (StatTable::State() == StatTable::TableState::BattleEnd) return FirstSteps::result;
    if (!tutorial.TutorMessageVisible) return std::nullopt;
    // The lesson is matched by name, so its name in BattleTutorial and in FirstSteps must stay the
    // same; the numbers may differ.
    return ParseEnum<FirstSteps>(NameOf(BattleTutorial::CurrentBattleLesson()));
}

} // namespace

Vector3 Newcomer::WayToNearestBonus() {
    // Works on the current game, so callers go through Player::In, and his vehicle must exist.
    const Vector3 here = BattleController::MyVehicle()->Object().Position();
    std::optional<Vector3> nearest;
    for (const BonusItem* bonus : App::Current().FindAll<BonusItem>()) {
        const Vector3 way = bonus->Object().Position() - here;
        if (!nearest || glm::length(way) < glm::length(*nearest)) nearest = way;
    }
    return nearest.value_or(Vector3());
}

std::optional<FirstSteps> Newcomer::Step() {
    // While a battle tutorial exists its answer is final, even when it is none; the checks below
    // are for the real battles and the hangar.
    if (const BattleTutorial* tutorial = player.In(BattleTutorial::Instance)) {
        return player.In([&] { return StepOfLesson(*tutorial); });
    }
    if (player.IsInBattle() || player.Find("btnEnd")) {
        // An index at or below vehicleUpgrade gives the first battle, one above it the second, and
        // three above it the fourth, which is the last entry.
        const int battle = player.In(ProfileInfo::TutorialIndex) - static_cast<int>(Tutorials::vehicleUpgrade);
        return BATTLES[std::max(battle, 0)];
    }
    if (!player.IsInHangar()) return std::nullopt;
    const std::string page = player.Page();
    if (page == "EULAInfoPage") return FirstSteps::agreement;
    // An arrow goes before the Reward and EnterName pages, which count only while the object
    // "Character" is there.
    if (PointedAt()) return StepOfArrow();
    if (!player.Game().Find("Character")) return std::nullopt;
    if (page == "Reward") return FirstSteps::reward;
    if (page == "EnterName") return FirstSteps::enterName;
    return std::nullopt;
}

std::optional<FirstSteps> Newcomer::StepOfArrow() {
    // This step has no row in the table, so the button itself stands for it.
    if (player.Find("btnDeliver")) return FirstSteps::deliverModule;
    for (const Tutorial* shown : player.Game().FindAll<Tutorial>()) {
        if (!player.In([&] { return shown->IsActive(); })) continue;
        for (const ArrowStep& row : ARROW_STEPS) {
            if (shown->Object().name == row.shownBy && player.Page() == row.page) return row.step;
        }
    }
    return std::nullopt;
}

FirstSteps Newcomer::AwaitStep() {
    const auto hasCome = [&] { return Step().has_value(); };
    const auto showsIncome = [&] { return player.IsInHangar() && player.Page() == "AfterBattleScreen"; };
    stage.Await(
        "a step of the tutorials", [&] { return hasCome() || showsIncome(); }, 30);
    // The income screen is no step, so Step gives none there and he would wait in vain. It is
    // closed here, along with the pages that may follow it.
    if (showsIncome()) {
        stage.RunFor(1);
        player.Tap("btnOk");
        if (player.Page() == "LinkAccountPage") player.Tap("btnBack"); // offered after the third battle
        stage.RunFor(0.1);
        while (player.IsInHangar() && player.Page() == "LevelUpAward") player.Tap("btnTakeAward");
        stage.Await("a step after the battle", hasCome);
    }
    // No frame has run since the condition held, so Step still has a value.
    return *Step();
}

void Newcomer::GoOnTo(FirstSteps goal) {
    for (FirstSteps step = AwaitStep(); step != goal; step = AwaitStep()) {
        // Steps compare by their place in the enum: if he is to go on to fire and killEnemies
        // shows up, fire was missed.
        if (step > goal) throw std::runtime_error(fmt::format("{} came before {}", NameOf(step), NameOf(goal)));
        // Do is the loop's increment and is repeated while the step stays. The limit is looked at
        // only between two calls, so one call may run past it.
        for (const double limit = stage.Seconds() + LONGEST_STEP; Step() == step; Do(step)) {
            if (stage.Seconds() < limit) continue;
            throw std::runtime_error(fmt::format("Stuck at {}: {}", NameOf(step), player.Whereabouts()));
        }
    }
}

std::optional<Vector2> Newcomer::PointedAt() {
    // The hangar's arrows by their names, and how far from each its button is meant to be.
    constexpr std::pair<const char*, float> REACHES[] = {
        {"ArrowPointerWrapper", 175}, {"ArrowPointer", 350}, {"backArrow", 205}};
    std::optional<Vector2> pixel;
    // The arrows are found through what moves them: the animator sits on a child, and the parent
    // has the name and the place.
    for (const Animator* bobbing : player.Game().FindAll<Animator>()) {
        const SceneObject* arrow = bobbing->Object().Parent();
        for (const auto& [name, reach] : REACHES) {
            if (!arrow || arrow->name != name) continue;
            if (pixel) throw std::runtime_error("Two arrows at once: " + player.Whereabouts());
            // The button lies against the arrow's up direction: an upright "ArrowPointer" at
            // height 500 points at height 150.
            const Vector3 target = arrow->Position() - arrow->Up() * reach;
            pixel = player.In([&] { return Vector2(CurSceneGuiCamera()->WorldToScreen(target)); });
        }
    }
    return pixel;
}

void Newcomer::Do(FirstSteps step) {
    switch (step) {
        // The lesson steps return without the wait at the end, since Make runs frames of its own
        // and aiming needs a quick correction.
        case FirstSteps::move: return Make({.walks = true});
        case FirstSteps::turret: return Make({.turn = 10});
        case FirstSteps::pickUpBonus: return FollowArrow(false);
        case FirstSteps::fire: return Make({.fires = true});
        case FirstSteps::killEnemies: return FollowArrow(true);
        case FirstSteps::agreement:
            player.Tap("IAgree");
            player.Tap("btnAccept");
            break;
        case FirstSteps::result: player.Tap("btnEnd"); break;
        case FirstSteps::reward: player.Tap("Window/btnOk"); break;
        case FirstSteps::enterName:
            player.Tap("inputName");
            player.Play(Script().Type(NAME));
            stage.RunFor(0.1);
            player.Tap("btnSubmit");
            break;
        case FirstSteps::firstBattle:
        case FirstSteps::secondBattle:
        case FirstSteps::thirdBattle:
        case FirstSteps::fourthBattle:
            // Until the scoreboard offers its button he just lets half a second pass; GoOnTo calls
            // again.
            if (!player.Find("btnEnd")) return stage.RunFor(0.5);
            player.Tap("btnEnd");
            break;
        case FirstSteps::greetings: break;
        // The steps left over are those with an arrow. If it has vanished since Step saw it,
        // value() throws.
        default: player.TapAt(PointedAt().value()); GoThroughBattlePages();
    }
    // Gives the screen up to five seconds to react, so that the same button is not tapped twice;
    // after that GoOnTo has the step done again.
    stage.RunUntil([&] { return Step() != step; }, 5);
}

// From level 2 on the battle button asks for a map and for consumables, where no arrow helps.
void Newcomer::GoThroughBattlePages() {
    if (!player.IsInHangar() || player.Page() != "MapSelection") return;
    // Leaves the map page first, because ChooseBattle goes its own way to the battle.
    player.Press(Key::Escape);
    player.ChooseBattle("scnb_zgm_factory");
}

void Newcomer::FollowArrow(bool fights) {
    const SceneObject& arrow = *player.In(BattleTutorial::Instance)->arrow;
    if (!arrow.IsActive()) return Make({});
    // Height is dropped, so that a slope or a tilted camera does not count as a turn.
    const auto level = [](const Vector3& way) { return Vector3(way.x, 0, way.z); };
    const Vector3 way = fights ? arrow.Forward() : player.In(WayToNearestBonus);
    const float turn = SignedAngle(level(player.In(Camera::Main)->Object().Forward()), level(way), UP);
    const bool isOnTarget = fights && player.Game().Find("OnTarget");
    // Only half the angle is asked for, so that he does not swing past: at 20 degrees he turns by
    // 10 and walks, at 40 he turns by 20 on the spot. Walking and firing exclude each other, which
    // Make relies on for touches.
    Make({.turn = turn / 2, .walks = std::abs(turn) < 30 && !isOnTarget, .fires = isOnTarget});
}

void Newcomer::Make(const Moves& moves) {
    constexpr int FRAMES = 12;
    // Full speed is reached at 40 degrees; the 10 of the turret lesson give 0.25.
    const float turn = std::clamp(moves.turn / 40, -1.0f, 1.0f);
    Script script;
    if (player.options.isAtDesk) {
        if (moves.walks) script.KeyDown(Key::W);
        if (moves.fires) script.MouseDown();
        // At 0.25 the mouse moves 4 pixels a frame, 48 in all.
        for (int frame = 0; frame < FRAMES; ++frame) script.MouseShift({turn * 16, 0}).Wait();
        script.KeyUp(Key::W).MouseUp();
    } else {
        // One finger on the stick or the fire button, the other one on the free screen.
        const auto control = moves.walks   ? player.Find("sprStick")
                             : moves.fires ? player.Find("btnFire")
                                           : std::nullopt;
        Vector2 finger = Vector2(player.options.screenWidth, player.options.screenHeight) / 2.0f;
        // Pointer 1 holds the control while the other finger steers. The stick is touched 60
        // pixels off its middle, as a touch in the middle would not push it; the fire button is
        // simply held.
        if (control) script.TouchDown(*control + Vector2(0, moves.walks ? 60 : 0), 1);
        script.TouchDown(finger).Wait();
        // The root undoes that square: 0.25 becomes 0.5 and the finger moves 150 of the 300
        // pixels.
        finger.x += SignOrZero(turn) * std::sqrt(std::abs(turn)) * 300; // the speed grows with the square of the way
        script.TouchMove(finger).Wait(FRAMES - 1).TouchUp(finger);
        if (control) script.TouchUp(*control, 1);
    }
    player.Play(std::move(script));
    // One frame more than the script waits, so that the release at its end is played before the
    // next move.
    for (int frame = 0; frame <= FRAMES; ++frame) stage.Frame();
}

} // namespace playtest
