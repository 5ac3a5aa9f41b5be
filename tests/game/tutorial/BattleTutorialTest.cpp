/*
 * Takes a newcomer through the lessons of the training battle and checks what he can do in them
 * and what he is shown: keys, messages, marks, the arrow and the ways to skip or leave. GoOnTo
 * plays the guide up to the named step, and the stage then runs on for a while so that messages
 * and marks can appear. State inside the game is read through player.In, and the layout is checked
 * by comparing bounds and screen positions. The desk tests use keys, the touch tests tap buttons,
 * and the last suite leaves the battle from six different lessons.
 */
#include "game/tutorial/battle/BattleTutorial.h"

#include "FirstDayFixture.h"
#include "engine/input/Devices.h"
#include "engine/math/Rotations.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/ui/Notifier.h"
#include "game/input/KeyCaption.h"
#include "game/tutorial/battle/AimingFrameForTutorialAutoResize.h"
#include "game/tutorial/battle/AutoaimingTutorial.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/MessageBox.h"
#include "game/vehicles/VehicleController.h"

namespace {

using namespace engine;
using namespace game;

class LessonsAtDesk : public FirstDayFixture {
protected:
    LessonsAtDesk() : FirstDayFixture({.isAtDesk = true}) {}

    Vector3 Place() { return player.In(BattleController::MyVehicle)->Object().Position(); }
    int Shots() {
        return player.In([] { return BattleStatisticsManager::BattleStats["Shoots"]; });
    }
    // The second after the release lets a movement or a shot that the key has set off show itself
    // before the caller measures.
    void Hold(Key key) {
        player.Play(Script().KeyDown(key).Wait(40).KeyUp(key));
        stage.RunFor(1);
    }
};

TEST_F(LessonsAtDesk, AControlWorksOnlyFromItsLessonOn) {
    newcomer.GoOnTo(greetings);
    stage.RunFor(1);
    Vector3 before = Place();
    Hold(Key::W);
    EXPECT_LT(glm::distance(Place(), before), 0.2f);

    // The way here leads through the lesson on moving, where the robot has walked, so it gets time
    // to come to rest and its place is taken anew.
    newcomer.GoOnTo(turret);
    stage.RunFor(3);
    before = Place();
    Hold(Key::W);
    EXPECT_LT(glm::distance(Place(), before), 0.2f) << "the legs rest while the torso is taught";
    Hold(Key::Space);
    // Firing has its lesson after this one, so the key must not have produced a shot.
    EXPECT_EQ(Shots(), 0);
}

TEST_F(LessonsAtDesk, GoOnAfterTheMachineHasSlept) {
    newcomer.GoOnTo(turret);
    // An hour passes for the game in one piece. The battle must not count it as playing time, or
    // it would be over before the lesson on firing.
    player.Game().Pause(3600);
    newcomer.GoOnTo(fire);
    EXPECT_FALSE(player.In(BattleController::IsBattleFinished));
}

TEST_F(LessonsAtDesk, NameTheKeysAsTheyArePrinted) {
    // The labels are set before the lessons begin, so that messages and captions are made with
    // them. S, D and E have no entry and keep their own letters.
    player.Game().Use<Devices>().keyLabels = {{Key::W, "Z"}, {Key::A, "Q"}, {Key::Q, "A"}}; // French
    const auto shown = [&] {
        std::string text;
        for (const auto* label : player.Game().FindAll<Ui2dTextMesh>()) {
            // Only labels with a KeyCaption count, which keeps the message and other texts out of
            // the string. The letters follow the order in which FindAll gives the labels.
            if (label->Object().Get<KeyCaption>()) text += label->text;
        }
        return text;
    };
    newcomer.GoOnTo(move);
    stage.RunFor(3);
    EXPECT_THAT(player.In(BattleTutorial::Instance)->lblTutorMessage->text, testing::StartsWith("Hold Z "));
    // W, A, S, D with the labels above: W reads Z and A reads Q. In the lesson on the turret Q and
    // E become "AE" in the same way.
    EXPECT_EQ(shown(), "ZQSD");
    newcomer.GoOnTo(turret);
    stage.RunFor(5);
    EXPECT_EQ(shown(), "AE");
}

TEST_F(LessonsAtDesk, TheMessageMakesWayForTheScoreboardAndComesBack) {
    newcomer.GoOnTo(move);
    stage.RunFor(1);
    const SceneObject& message = player.In(BattleTutorial::Instance)->lblTutorMessage->Object();
    const Vector3 place = message.Position();
    player.Press(Key::Escape);
    // The message is moved far out of view rather than destroyed, so the same object can be
    // measured before, during and after.
    EXPECT_GT(message.Position().y, 5000);
    player.Tap("btnBackToGame");
    EXPECT_LT(glm::distance(message.Position(), place), 0.1f);
}

TEST_F(LessonsAtDesk, AMarkThatNoRobotCanHideStandsOnTheBonusUntilItIsTaken) {
    newcomer.GoOnTo(pickUpBonus);
    stage.RunFor(3.5);
    const SceneObject& mark = *player.In(BattleTutorial::Instance)->bonusMark;
    ASSERT_TRUE(mark.IsActive());
    const Bounds shaft = mark.GetBelow<Renderer>()->WorldBounds();
    // The way to the bonus is relative to the robot, so adding the robot's place gives the bonus
    // itself. The test point is raised by 2 to lie inside the shaft and not on its lower edge.
    EXPECT_TRUE(shaft.Contains(Place() + player.In(playtest::Newcomer::WayToNearestBonus) + UP * 2.0f));
    // The shaft rises more than 10 above the camera, so a robot in front of the bonus can cover
    // its foot but not its whole length.
    EXPECT_GT(shaft.Max().y, player.In(Camera::Main)->Object().Position().y + 10);
    newcomer.GoOnTo(fire);
    EXPECT_FALSE(mark.IsActive());
}

TEST_F(LessonsAtDesk, TheMessageLeavesRoomForTheNoticeOfABonus) {
    newcomer.GoOnTo(move); // the widest, with its keys
    stage.RunFor(3);
    player.In([] { Notifier::ShowBonus(BonusType::Health, 0); });
    // The first sliced sprite below a part is taken as its plate, whose bounds are those of the
    // visible box rather than of the text on it.
    const auto plateOf = [](const SceneObject& part) { return part.GetBelow<Ui2dSlicedSprite>()->WorldBounds(); };
    const Bounds message = plateOf(player.In(BattleTutorial::Instance)->lblTutorMessage->Object());
    EXPECT_GT(plateOf(*player.Game().Find("Notices")).Min().x, message.Max().x);
}

TEST_F(LessonsAtDesk, TheArrowPointsUpAndStandsFree) {
    newcomer.GoOnTo(move);
    const BattleTutorial& tutorial = *player.In(BattleTutorial::Instance);
    // The arrow appears some time after the lesson begins. The second that follows lets it take
    // its place before it is measured.
    stage.Await("the arrow", [&] { return tutorial.arrow->IsActive(); });
    stage.RunFor(1);
    Renderer& body = *tutorial.arrow->GetBelow<Renderer>();
    // The inverse of the camera's rotation turns the arrow's direction into the camera's own axes,
    // where y is up in the picture and x is sideways.
    const Vector3 way = Inverse(player.In(Camera::Main)->Object().Rotation()) * body.Object().Forward();
    EXPECT_TRUE(way.y > 0.8f && std::abs(way.x) < 0.1f) << "the circle is straight ahead";
    const Bounds arrow = body.WorldBounds();
    float arrowsLeft = INFINITY, arrowsRight = 0;
    for (int corner = 0; corner < 8; ++corner) {
        // The three bits of the number choose the lower or upper bound for x, y and z: corner 5 is
        // binary 101 and takes the upper x, the lower y and the upper z. All eight are projected
        // because perspective can make any of them the outermost on the screen.
        const glm::bvec3 isUpper(corner & 1, corner & 2, corner & 4);
        const Vector3 point = glm::mix(arrow.Min(), arrow.Max(), isUpper);
        const float x = player.In(Camera::Main)->WorldToScreen(point).x;
        arrowsLeft = std::min(arrowsLeft, x);
        arrowsRight = std::max(arrowsRight, x);
    }
    for (const char* plate : {"sprFrame", "Keys", "OtherKeys"}) {
        const SceneObject& part = *Ref(tutorial.Object().FindBelow(plate));
        EXPECT_TRUE(part.IsActive());
        const Vector3 end = part.GetBelow<Renderer>()->WorldBounds().Max();
        // The plates are drawn by the interface's camera and the arrow by the main one, so their
        // world positions can't be compared. Each goes through its own camera to the screen first.
        EXPECT_LT(player.In(CurSceneGuiCamera)->WorldToScreen(end).x, arrowsLeft) << plate;
    }
    player.In([] { Notifier::ShowBonus(BonusType::Health, 0); });
    const Vector3 notice = player.Game().Find("Notices")->GetBelow<Ui2dSlicedSprite>()->WorldBounds().Min();
    EXPECT_GT(player.In(CurSceneGuiCamera)->WorldToScreen(notice).x, arrowsRight);
}

TEST_F(LessonsAtDesk, AKeySkipsTheFightButNothingBeforeIt) {
    newcomer.GoOnTo(fire);
    // Pressed one lesson too early. The key must have no effect here, so that the fight is still
    // to come.
    player.Press(Key::Return);
    newcomer.GoOnTo(killEnemies);
    stage.RunFor(1);
    player.In([] { MessageBox::Show(MessageBox::Type::Info, "news"); });
    stage.RunFor(0.1);
    // The first press closes the message and must not reach the skip behind it. The second, with
    // no message open, ends the fight.
    player.Press(Key::Return);
    EXPECT_EQ(player.Message(), "");
    EXPECT_FALSE(player.In(BattleController::IsBattleFinished)) << "the message took the key";
    player.Press(Key::Return);
    stage.RunFor(1);
    EXPECT_EQ(newcomer.AwaitStep(), result);
}

TEST_F(LessonsAtDesk, TheSkipKeyDoesNothingBehindAScoreboard) {
    newcomer.GoOnTo(killEnemies);
    stage.RunFor(1);
    player.Press(Key::Escape);
    // With the scoreboard open the key must not end the fight, which is still going on a second
    // later.
    player.Press(Key::Return);
    stage.RunFor(1);
    ASSERT_FALSE(player.In(BattleController::IsBattleFinished));
    player.Tap("btnBackToGame");

    player.Press(Key::Escape);
    player.TapEach({"btnExit", "btnCancel"}); // an exit that is cancelled skips nothing
    newcomer.GoOnTo(result);
    player.Press(Key::Return);
    player.Tap("btnEnd");
    player.AwaitHangar();
    EXPECT_EQ(newcomer.AwaitStep(), reward);
}

TEST_F(LessonsAtDesk, TheAutoaimingLessonHoldsTheControlsWhileItShowsBothAreas) {
    newcomer.GoOnTo(move);
    // The lesson is started by hand from the lesson on moving, and its handle is kept to wait for
    // the end.
    const auto lesson = player.In([] {
        auto* tutorial = App::Current().FindOne<AutoaimingTutorial>();
        return tutorial->Start(tutorial->AutoaimingLesson());
    });
    const auto* frame = player.Game().FindOne<AimingFrameForTutorialAutoResize>();
    const VehicleController& robot = *player.In(BattleController::MyVehicle);
    // The two checks fall 1.6 s and 3.2 s after the start, one in each stage: first the small area
    // without a tick, then the large one with it. A change to the lesson's timing has to keep both
    // moments inside their stages.
    stage.RunFor(1.6);
    EXPECT_FALSE(robot.GlobalControlSystemIsOn);
    EXPECT_EQ(frame->frameSprite->dimensions, Vector2(60, 60));
    EXPECT_FALSE(player.Game().Find("Tick"));
    stage.RunFor(1.6);
    EXPECT_EQ(frame->frameSprite->dimensions, Vector2(320, 200));
    EXPECT_TRUE(player.Game().Find("Tick"));
    stage.Await("its end", [&] { return lesson.IsDone(); });
    // At the end the lesson has to undo what it did: the controls come back, the frame is
    // transparent and the dimming is gone.
    EXPECT_TRUE(robot.GlobalControlSystemIsOn);
    EXPECT_EQ(frame->frameSprite->color.a, 0);
    EXPECT_FALSE(player.Game().Find("Dimming"));
}

class LessonsByTouch : public FirstDayFixture {};

TEST_F(LessonsByTouch, TheSkipButtonLeadsPastTheRewardPageAndCostsNoMoney) {
    newcomer.GoOnTo(fire);
    const auto money = StoredMoney();
    // The button belongs to the fight alone; in the lesson on firing it must not be there yet.
    EXPECT_FALSE(player.Find("btnSkip"));
    newcomer.GoOnTo(killEnemies);
    stage.RunFor(1);
    player.Tap("btnSkip");
    stage.RunFor(1);
    ASSERT_EQ(newcomer.AwaitStep(), result);
    newcomer.GoOnTo(goToBattle);
    stage.RunFor(1);
    // The training, the reward and the name are stored as done, while the step to the battle is
    // still open.
    EXPECT_EQ(StoredTutorials(), "1110000");
    EXPECT_EQ(StoredMoney(), money);
}

TEST_F(LessonsByTouch, TheFireButtonLooksAsInBattle) {
    // Gathers the button's place on the screen with the name and colour of each sprite below it.
    // Both looks are compared exactly, so a sprite that is added, missing or tinted differently
    // fails the test.
    const auto look = [&] {
        std::vector<std::pair<std::string, Color>> colors;
        for (const auto* sprite : Ref(player.Game().Find("btnFire"))->GetAllBelow<Ui2dSprite>())
            colors.emplace_back(sprite->Object().name, sprite->color);
        return std::pair(player.Find("btnFire").value(), colors);
    };
    newcomer.GoOnTo(killEnemies);
    const auto inLesson = look();
    newcomer.GoOnTo(firstBattle);
    EXPECT_EQ(look(), inLesson);
}

class LeavingALesson : public FirstDayFixture, public testing::WithParamInterface<playtest::FirstSteps> {};

TEST_P(LeavingALesson, EndsTheTrainingAndLeadsToTheName) {
    newcomer.GoOnTo(GetParam());
    player.Press(Key::Escape);
    player.Tap("btnExit");
    player.AwaitHangar();
    // Leaving skips the reward and leads straight to the name. The restart shows that this has
    // been stored and does not merely live in the running game.
    EXPECT_EQ(newcomer.AwaitStep(), enterName);
    player.Restart();
    EXPECT_EQ(newcomer.AwaitStep(), enterName);
}

INSTANTIATE_TEST_SUITE_P(, LeavingALesson,
                         testing::Values(playtest::FirstSteps::greetings, playtest::FirstSteps::move,
                                         playtest::FirstSteps::turret, playtest::FirstSteps::pickUpBonus,
                                         playtest::FirstSteps::fire, playtest::FirstSteps::killEnemies),
                         [](const auto& test) { return std::string(NameOf(test.param)); });

} // namespace
