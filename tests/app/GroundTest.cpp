/*
 * Runs the ground scene without a window, feeds it scripted keys and touches, and reads the
 * outcome off its objects. The fixture opens the scene and runs one frame before a test body
 * starts. A script is handed to the devices first and plays while the app runs on, so a key that
 * is still down at the end of one step stays down in the next.
 */
#include "app/ground/Ground.h"

#include <gtest/gtest.h>

#include "app/ground/Panel.h"
#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// The whole scene, without a window.
class GroundTest : public testing::Test {
protected:
    GroundTest() {
        ground::Open();
        app.Frame();
        player = app.Find("Player");
    }
    void PutPlayer(const Vector3& place) {
        player->SetPosition(place);
        app.Frame();
    }
    void Play(const Script& script, double seconds) {
        devices.Play(script);
        app.RunFor(seconds);
    }

    // The order of these members counts: the scope and the devices need the app, and all are in
    // place before the constructor's body opens the scene.
    App app{AppOptions{.dataFolder = {}, .contentFolder = ProjectFolder() + "/content"}};
    App::Scope scope{app};
    Devices& devices = app.Use<Devices>();
    SceneObject* player = nullptr;
};

TEST_F(GroundTest, LoadsWithoutAFault) {
    EXPECT_EQ(app.Use<Content>().Errors(), std::vector<std::string>{});
    ASSERT_TRUE(player);
}

TEST_F(GroundTest, TheFigureWalksPushesClimbsAndStops) {
    const SceneObject& crate = *app.Find("Crates")->Child("1");
    const Vector3 before = crate.Position();
    // W stays down until the KeyUp below, so the figure walks on by itself after it is put before
    // the slope and the wall.
    Play(Script().KeyDown(Key::W), 2);
    EXPECT_GT(player->Position().z, 3);
    EXPECT_GT(glm::distance(crate.Position(), before), 0.5f);

    PutPlayer({-5.5f, 0, 2}); // before the slope
    EXPECT_TRUE(app.RunUntil([&] { return player->Position().y > 2.4f; }, 8));

    PutPlayer({4, 0, 4.4f}); // before the wall
    app.RunFor(3);
    EXPECT_NEAR(player->Position().z, 5.5f, 0.1f);
    EXPECT_LT(player->Position().y, 0.1f);

    PutPlayer({-2, 0, 0});
    // The finger moves 70 to the left of where it went down, which has to carry the figure from x
    // = -2 past -3.
    Play(Script().KeyUp(Key::W).Wait(20).TouchDown({130, 130}).Wait().TouchMove({60, 130}).Wait(50).TouchUp({60, 130}),
         1);
    EXPECT_LT(player->Position().x, -3);
    app.RunFor(1);
    const Vector3 stands = player->Position();
    app.RunFor(1);
    EXPECT_LT(glm::distance(player->Position(), stands), 0.01f);
}

TEST_F(GroundTest, TheFriendFindsItsWayRoundTheDriver) {
    const auto* seeker = app.Find("Friend")->Get<ground::Seeker>();
    EXPECT_TRUE(app.RunUntil([&] { return seeker->GoalsReached() >= 6; }, 40));
}

TEST_F(GroundTest, ThePanelScrollsTogglesAndTakesText) {
    auto& panel = *app.FindOne<ground::Panel>();
    // Looks the place up anew at each call, because scrolling moves the rows.
    const auto centerOf = [&](const char* name) { return Vector2(panel.Object().FindBelow(name)->Position()); };
    const auto click = [&](const Vector2& place) { Play(Script().TouchDown(place).Wait(2).TouchUp(place), 0.1); };
    click(centerOf("Hurry"));
    EXPECT_GT(player->Get<ground::Walker>()->haste, 1);

    const float before = centerOf("Gray").y;
    const Vector2 row = centerOf("Violet");
    Play(Script().TouchDown(row).Wait().TouchMove(row + Vector2(0, 90)).Wait(2).TouchUp(row + Vector2(0, 90)), 0.1);
    EXPECT_NEAR(centerOf("Gray").y, before + 90, 1);
    click(centerOf("Orange"));
    EXPECT_EQ(panel.playerPaint->MainColor(), ParseColor("#F0A45D"));

    click(centerOf("NameField"));
    Play(Script().Type("py").KeyDown(Key::W), 0.5);
    // The typed letters are added to the name already there: "Pip" and "py".
    EXPECT_EQ(panel.nameTag->text, "Pippy");
    EXPECT_LT(player->Position().z, 0.1f); // it types, it does not walk
}

} // namespace
