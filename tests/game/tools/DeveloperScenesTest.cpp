/*
 * Opens the scenes made for developers and checks their tools as a developer would use them, by
 * pressing keys, running frames and reading the log, files, labels and objects. Each test opens
 * its scene first, since the tools are components found in it. The speed trial at the top stands
 * apart: it uses no fixture and judges a verdict on how fast a robot walks.
 */
#include "DeveloperSceneFixture.h"
#include "app/playtest/SpeedTrial.h"
#include "engine/animation/Animator.h"
#include "engine/markers/MarkerView.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/LightProbeGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShaderPasses.h"
#include "engine/storage/Files.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/tools/dev/QualityChanger.h"
#include "game/tools/dev/ScreenShoot.h"
#include "game/tools/editor/SceneMarkers.h"
#include "game/tools/trials/IsPlayingIOndicator.h"
#include "game/tools/trials/LodTest.h"
#include "game/tools/trials/ManualDrivers.h"
#include "game/tools/trials/TestEffectPerformance.h"

using namespace engine;
using namespace game;
using gathmor::OpenDeveloperScene;

namespace {

using DeveloperScenesTest = DeveloperSceneFixture;

TEST(SpeedCourseTest, ARobotWalksAsFastAsTheSpeedTableSays) {
    const playtest::SpeedVerdict verdict = playtest::MeasureSpeeds(ProjectFolder(), 7);
    EXPECT_THAT(verdict.complaints, testing::IsEmpty());
    // Two rows are expected; the first may hold anything, the second must begin with this robot.
    EXPECT_THAT(verdict.table, testing::ElementsAre(testing::_, testing::StartsWith("08_ZGM_battle")));
}

TEST_F(DeveloperScenesTest, AScreenshotTakesTheNextFreeNumberOrSaysThatItFailed) {
    OpenDeveloperScene("SpeedCourse");
    // Takes the first number, so the screenshot has to move on to 002 and leave the older file as
    // it is.
    Files::Data().Write("Screenshot_001.png", "older");
    Hold(FindKey("F12"));
    EXPECT_TRUE(app.log.Has("Screenshot_002.png taken!"));
    EXPECT_EQ(Files::Data().Read("Screenshot_001.png"), "older");

    // The name uses an existing file as a folder, so writing must fail, and the log has to say so
    // instead of reporting a picture.
    ScreenShoot::Instance()->name = "Screenshot_001.png/below";
    Hold(FindKey("F12"));
    EXPECT_TRUE(app.log.Has("below_003.png could not be written"));
}

TEST_F(DeveloperScenesTest, KeysSwitchSlowMotionAndTheSeriesOfScreenshots) {
    OpenDeveloperScene("SpeedCourse");
    Hold(Key::P);
    EXPECT_EQ(Time::Scale(), 0.25);
    Hold(Key::P);
    Hold(FindKey("F11"));
    // The series takes two pictures in 2.5 seconds. The second F11 ends it, and the 2 seconds
    // after that must add no file.
    app.RunFor(2.5);
    Hold(FindKey("F11"));
    app.RunFor(2);
    EXPECT_THAT(Files::Data().List(), testing::ElementsAre("Screenshot_001.png", "Screenshot_002.png"));
}

TEST_F(DeveloperScenesTest, KeysDriveARobot) {
    OpenDeveloperScene("DriveRobot");
    // The key is held for 100 frames, so the robot has time to get past x = 6.
    Hold(Key::D, 100);
    Hold(Key::Number1);
    EXPECT_GT(app.Find("01_ZGM_battle")->Position().x, 6);
    EXPECT_FALSE(app.log.Has("Exception"));
}

TEST_F(DeveloperScenesTest, KeysDriveABodyAndAnAnimator) {
    OpenDeveloperScene("DriveBodies");
    Hold(FindKey("Keypad +"));
    // Played without a release, so the key stays down for the whole 2 seconds; Hold would let it
    // go after a frame.
    app.Use<Devices>().Play(Script().KeyDown(Key::W));
    app.RunFor(2);
    EXPECT_GT(app.Find("Crate")->Position().z, 2);
    EXPECT_FLOAT_EQ(app.FindOne<MechController>()->animator->GetFloat("Walk"), 1.05f);
}

TEST_F(DeveloperScenesTest, CopiesOfAnEffectComeAndGoOverSeveralFrames) {
    OpenDeveloperScene("EffectLoad");
    // A reference into the component's own list, so the wanted number set below reaches the
    // running effect test.
    EffectAndTestSettings& group = app.FindOne<TestEffectPerformance>()->EffectsForTestSettingses[0];
    // Sets a new goal and notes the number of copies after each of four frames.
    const auto countsOnTheWayTo = [&](int wanted) {
        group.NeedQuantity = wanted;
        std::vector<int> counts;
        for (int frame = 0; frame < 4; ++frame) {
            app.Frame();
            counts.push_back(app.Find("Blast's")->ChildCount());
        }
        return counts;
    };
    // Copies are added in shrinking steps of 5, 4, 2 and 1, so the goal is met without being
    // passed.
    EXPECT_EQ(countsOnTheWayTo(12), (std::vector{5, 9, 11, 12}));
    // From 12 they go in steps of 5, 5 and 2. A goal below zero ends at zero.
    EXPECT_EQ(countsOnTheWayTo(-1), (std::vector{7, 2, 0, 0}));
}

TEST_F(DeveloperScenesTest, TheEffectSceneShowsFrameRateQualityDetailAndPlayback) {
    OpenDeveloperScene("EffectLoad");
    auto& panel = *app.FindOne<QualityChanger>();
    panel.maxQualityLevel = 2;
    panel.UpQualityValue();
    panel.UpQualityValue();
    panel.ChangeFogEnableState();
    EXPECT_EQ(panel.currentQualityLevelText->text, "highQuality");
    EXPECT_TRUE(Atmosphere::Current().isFoggy);

    auto& indicator = *app.FindOne<IsPlayingIOndicator>();
    indicator.Param = 3;
    Hold(Key::A);
    EXPECT_TRUE(indicator.IndicatorObj->IsActive());
    // The message must come at the end of the playback, not at its start.
    EXPECT_FALSE(app.log.Has("Done!"));
    app.RunFor(2);
    EXPECT_FALSE(indicator.IndicatorObj->IsActive());
    EXPECT_TRUE(app.log.Has("Done!"));
    EXPECT_THAT(app.Find("Now")->Get<Ui2dTextMesh>()->text, testing::StartsWith("FPS: "));

    const std::vector<LODInfo>& levels = app.FindOne<LodTest>()->Info;
    // One object is counted on the second level of detail and none on the first.
    EXPECT_EQ(std::pair(levels.at(0).enableObjs, levels.at(1).enableObjs), std::pair(0, 1));
}

TEST_F(DeveloperScenesTest, ProbesLieOverTheGroundAndNotInsideTheHut) {
    OpenDeveloperScene("Markers");
    app.RunFor(0.1);
    const std::vector<Vector3>& probes = app.FindOne<LightProbeGroup>()->probePositions;
    // Probes over the ground lie half a unit above it; the small tolerance allows for rounding.
    const auto isOnGround = [](const Vector3& probe) { return std::abs(probe.y - 0.5f) < 0.01f; };
    EXPECT_EQ(std::ranges::count_if(probes, isOnGround), 24); // of 5 x 5 rays one meets the hut
    const Bounds hut{{0, 2, 0}, {2.4f, 1.9f, 2.4f}};
    EXPECT_TRUE(std::ranges::none_of(probes, [&](const Vector3& probe) { return hut.Contains(probe); }));

    Hold(Key::G);
    // The key's effect is checked in the log and on the material itself, where the pass must be
    // off.
    EXPECT_TRUE(app.log.Has("material with name Hut =  False"));
    EXPECT_FALSE(ShaderPasses::IsEnabled(*app.Find("Hut")->Get<MeshRenderer>()->Material(), "Always"));
}

TEST_F(DeveloperScenesTest, ADebugLineIsShownForItsTime) {
    OpenDeveloperScene("Markers");
    app.RunFor(0.1);
    const MarkerView& view = *app.FindOne<MarkerView>();
    // Other markers of the scene draw strokes too, so they are counted before the line is added.
    const std::size_t others = view.Collect().strokes.size();
    DebugLineDrawer::DrawRandUp(Vector3(0), Colors::RED, 10, 1);
    app.RunFor(0.9);
    // The line ends near, not exactly at, 10 units up, since its direction is partly random. At
    // 0.9 of its 1 second it is still there; 0.2 seconds later it must be gone.
    EXPECT_LT(glm::distance(view.Collect().strokes.front().to, UP * 10.0f), 1.5f);
    app.RunFor(0.2);
    EXPECT_EQ(view.Collect().strokes.size(), others);
}

} // namespace
