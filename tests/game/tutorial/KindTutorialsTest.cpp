/*
 * Plays the training battle with several kinds of vehicles, at a desk and by touch, and checks
 * what the game reports on the way. The fixture puts a Notes component into the running game,
 * which collects the numbers of passed lessons and requested voices from the Dispatcher, while the
 * recruit carries out the lessons one by one. The parameterised suite compares these notes with a
 * table of courses. The smaller suites after it stop at a certain lesson and look at a detail of
 * one kind.
 */
#include "app/playtest/Recruit.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/tutorial/kinds/BattleTutorialAircrafts.h"
#include "game/vehicles/flight/FlightController.h"
#include "support/WholeGameFixture.h"

namespace {

using namespace engine;
using namespace game;

/// A new player of a sibling product, and what the guide tells him.
class RecruitFixture : public WholeGameFixture {
protected:
    using enum BattleLessons;

    RecruitFixture(std::string kind, bool isAtDesk)
        : WholeGameFixture("{}", 1, std::move(kind)), player(stage.Add({.isVeteran = false, .isAtDesk = isAtDesk})) {
        // The component is made inside the player's game, so that its subscriptions belong to that
        // game, and before the first lesson, so that no event is missed.
        player.In([&] { notes = &player.Game().Create("Notes").Add<Notes>(); });
    }

    // Both lists keep the order of arrival and repeats, so a lesson that is reported twice or too
    // early shows in an exact comparison.
    struct Notes : Component {
        void OnCreated() override {
            Dispatcher::Subscribe(EventId::BattleLessonAccomplished, On<&Notes::OnPassed>(this));
            Dispatcher::Subscribe(EventId::VoiceRequired, On<&Notes::OnVoice>(this));
        }
        void OnPassed(EventId, const EventInfo* info) { passed.push_back(As<EventInfo_I>(info).int1); }
        void OnVoice(EventId, const EventInfo* info) { voices.push_back(As<EventInfo_I>(info).int1); }
        std::vector<int> passed, voices;
    };

    /// Returns as its message appears.
    void GoOnToLesson(BattleLessons goal) {
        // Passes whatever comes before the goal. If the lessons run out first, the empty result
        // differs from the goal too, and value() throws, so the loop can't go on forever.
        for (auto lesson = recruit.AwaitLesson(); lesson != goal; lesson = recruit.AwaitLesson())
            recruit.Pass(lesson.value());
    }
    // A cast to a reference throws when the vehicle does not fly, so the tests never work with a
    // null pointer.
    FlightController& Flier() { return dynamic_cast<FlightController&>(*player.In(BattleController::MyVehicle)); }

    Player& player;
    playtest::Recruit recruit{stage, player};
    Ref<Notes> notes;
};

struct Course {
    std::string kind;
    bool isAtDesk = false;
    // The numbers in the order in which the lessons must be passed. The rows differ in the third
    // one, 2, 3 or 4, and only the helicopter has a 7.
    std::vector<int> lessons;
    std::vector<int> voices; ///< those that differ by kind and device

    // The test framework finds this by its name and uses it to print the parameter.
    friend void PrintTo(const Course& course, std::ostream* out) { *out << course.kind; }
};

struct KindTutorials : testing::WithParamInterface<Course>, RecruitFixture {
    KindTutorials() : RecruitFixture(GetParam().kind, GetParam().isAtDesk) {}
};

TEST_P(KindTutorials, ANewPlayerPassesEveryLesson) {
    GoOnToLesson(killEnemies);
    stage.RunFor(1);
    player.In([] {
        for (const auto& [id, vehicle] : *BattleController::allVehicles) {
            if (!vehicle->IsAvailable()) continue;
            // A vehicle on a layer that is missing from the camera's mask would fight unseen. The
            // layer is read from its first mesh, since the mesh is what gets drawn.
            const int layer = vehicle->Object().GetBelow<MeshRenderer>()->Object().Layer();
            EXPECT_TRUE(Camera::Main()->layerMask.Has(layer)) << "he can't see " << vehicle->Object().name;
        }
    });
    recruit.Pass(killEnemies);
    // Nothing may follow the fight: an empty result means that no further lesson was announced.
    EXPECT_FALSE(recruit.AwaitLesson());
    EXPECT_EQ(notes->passed, GetParam().lessons);
    // Voices common to the courses may be heard as well, so the listed ones only have to be among
    // them, in any order.
    EXPECT_THAT(notes->voices, testing::IsSupersetOf(GetParam().voices));
    // Gives the finished training time to reach the server before the stored profile is read.
    stage.RunFor(1);
    EXPECT_TRUE(player.StoredProfile()["CompletedTutorials"]["battleTutorial"].AsBool());
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(Shipped, KindTutorials, testing::Values(
    Course{"tank",       true,  {0, 1, 2, 5, 6, 8},    {55, 59, 22, 65}},
    Course{"tank-zl",    false, {0, 1, 2, 5, 6, 8},    {54, 58, 21, 65}},
    Course{"tank-zl",    true,  {0, 1, 2, 5, 6, 8},    {55, 59, 22, 65}},
    Course{"tank-zp",    false, {0, 1, 2, 5, 6, 8},    {54, 58, 21, 65}},
    Course{"tank-zr",    true,  {0, 1, 2, 5, 6, 8},    {55, 59, 22, 65}},
    Course{"car",        false, {0, 1, 2, 5, 6, 8},    {54, 58, 21, 65}},
    Course{"car",        true,  {0, 1, 2, 5, 6, 8},    {55, 59, 22, 65}},
    Course{"aeroplane",  false, {0, 1, 3, 5, 6, 8},    {56, 60, 62, 65}},
    Course{"aeroplane",  true,  {0, 1, 3, 5, 6, 8},    {57, 61, 63, 65}},
    Course{"spaceship",  false, {0, 1, 3, 5, 6, 8},    {56, 60, 21, 65}},
    Course{"spaceship",  true,  {0, 1, 3, 5, 6, 8},    {57, 61, 21, 65}},
    Course{"helicopter", false, {0, 1, 4, 5, 6, 7, 8}, {54, 18, 21, 23, 64}},
    Course{"helicopter", true,  {0, 1, 4, 5, 6, 7, 8}, {17, 19, 22, 24, 64}}),
    [](const auto& test) {
        std::string name = test.param.kind + (test.param.isAtDesk ? "_keys" : "_touch");
        // Test names may hold only letters, digits and underscores, so "tank-zl" at a desk becomes
        // "tank_zl_keys".
        std::ranges::replace(name, '-', '_');
        return name;
    });
// clang-format on

struct AeroplaneLessons : RecruitFixture {
    AeroplaneLessons() : RecruitFixture("aeroplane", true) {}
};

TEST_F(AeroplaneLessons, FlyingStraightOnWithTheThrottleClosedPassesNothing) {
    GoOnToLesson(move);
    // The key that closes the throttle is held during the lesson on moving, before the throttle
    // has had its own lesson.
    player.Play(Script().KeyDown(Key::LeftShift).Wait(100).KeyUp(Key::LeftShift));
    stage.RunFor(8);
    EXPECT_EQ(player.In([] { return *ThrottleLevel::Value; }), 0) << "it is not his yet";
    // Eight seconds of flying straight on must not pass the lesson: the list still ends with the
    // greeting, number 0.
    EXPECT_THAT(notes->passed, testing::ElementsAre(0));
    GoOnToLesson(throttle);
    // In the lesson on the throttle, too, merely waiting is not enough. Number 1 was added on the
    // way here, and nothing follows it.
    stage.RunFor(10);
    EXPECT_THAT(notes->passed, testing::ElementsAre(0, 1));
}

TEST_F(AeroplaneLessons, TheDrillPutsHimBehindABotThatOnlyAMissileHarms) {
    GoOnToLesson(fire);
    stage.RunFor(3);
    const auto& bot = dynamic_cast<FlightController&>(*player.In(BattleTutorialAircrafts::GetFirstBot));
    // The bot's place is turned into the player's own axes, where (0, 0, 200) means 200 straight
    // ahead, whatever his course is.
    const Vector3 toBot = Flier().Object().DirectionToLocal(bot.Object().Position() - Flier().Object().Position());
    EXPECT_LT(glm::distance(toBot, Vector3(0, 0, 200)), 15);
    // The bot's lowest speed is 7 percent above his: when his is 100, the bot flies at 107 and is
    // not overtaken by a player who flies as slowly as he can.
    EXPECT_FLOAT_EQ(bot.minSpeed, Flier().minSpeed * 1.07f);
    stage.RunFor(10);
    EXPECT_EQ(bot.Armor(), bot.MaxArmor());
    // A missile carries twice the bot's full armour, so a single hit is enough, while ten seconds
    // of the drill before it have cost the bot nothing.
    EXPECT_EQ(Flier().data->rocketAttack, 2 * bot.MaxArmor());
    recruit.Pass(fire);
    EXPECT_EQ(bot.Armor(), 0);
}

struct HelicopterLessons : RecruitFixture {
    HelicopterLessons() : RecruitFixture("helicopter", false) {}
};

TEST_F(HelicopterLessons, TheSliderStaysVisibleWhenItsSettingChangesWhileItBlinks) {
    GoOnToLesson(upDown);
    stage.RunFor(2.3);
    const auto slider = player.In(GUIControlSpriteGroups::ThrottleLevelSprites).front();
    // Waits for the moment in which the blinking slider is fully transparent. A blink that broke
    // off here without restoring the colour would leave it invisible.
    ASSERT_TRUE(stage.RunUntil([&] { return slider->color.a == 0; }, 1));
    player.In([] { *ProfileInfo::isSliderControl = false; });
    // Lifting the helicopter by 20 passes the lesson on climbing, number 4, so the blinking has to
    // end after the setting has changed.
    Flier().Object().Translate(UP * 20.0f, Transform::Axes::World);
    stage.RunFor(1);
    EXPECT_THAT(notes->passed, testing::Contains(4));
    EXPECT_EQ(slider->color.a, 1);
}

struct TankLessons : RecruitFixture {
    TankLessons() : RecruitFixture("tank-zl", true) {}
};

TEST_F(TankLessons, TheGuideSpeaksOfDrivingAndAKeySkipsTheFight) {
    GoOnToLesson(move);
    // The wording depends on the kind: a tank is driven, so the message on moving has to say so.
    EXPECT_THAT(player.In(BattleTutorial::Instance)->lblTutorMessage->text, testing::HasSubstr("drive"));
    GoOnToLesson(killEnemies);
    stage.RunFor(1);
    // The skip by key has to work in the battles of this kind as well, and ends the fight without
    // a kill.
    player.Press(Key::Return);
    stage.RunFor(1);
    EXPECT_TRUE(player.In(BattleController::IsBattleFinished));
}

struct CarLessons : RecruitFixture {
    CarLessons() : RecruitFixture("car", true) {}
};

TEST_F(CarLessons, TheKeyOfTheMissileIsShownLongEnoughToBeRead) {
    GoOnToLesson(fire);
    // The label must still be there 2.5 s after the message has appeared. The object is found by
    // its name, and its text is checked separately, since that is what the player reads.
    stage.RunFor(2.5);
    const SceneObject* key = player.Game().Find("Ctrl");
    ASSERT_TRUE(key);
    EXPECT_EQ(key->Get<Ui2dTextMesh>()->text, "Ctrl");
}

} // namespace
