/*
 * Checks scenery that moves by itself or in answer to vehicles: gates, bollards, loose objects and
 * wanderers, and a template that replaces a marker child. Most tests place a template, send
 * vehicles at it or call it directly, and let time run before they read positions. The state of a
 * mover has to survive odd orders of events, such as a call during a movement or a vehicle that
 * vanishes.
 */
#include "engine/render/Flare.h"
#include "game/world/SceneryFixture.h"
#include "game/world/moving/GateControl.h"
#include "game/world/moving/MovingObject.h"

using namespace engine;
using namespace game;

namespace {

using MovingSceneryTest = SceneryFixture;

TEST_F(MovingSceneryTest, AGateOpensForAVehicleAndClosesBehindIt) {
    SceneObject& gate = Place("scenery/Gate");
    // At 6 per second the vehicle is near z = 4 after 3.2 seconds and well past the gate when the
    // second wait ends.
    AddVehicle({0, 0, -15}, {0, 0, 6});
    app.RunFor(3.2);
    EXPECT_TRUE(gate.Get<GateControl>()->IsOpen());
    EXPECT_NEAR(gate.Child("Left")->Position().x, -10.3f, 0.01f);
    EXPECT_NEAR(gate.Child("Right")->Position().x, 10.3f, 0.01f);
    app.RunFor(4.5);
    EXPECT_NEAR(gate.Child("Right")->Position().x, 3.5f, 0.01f);
}

TEST_F(MovingSceneryTest, AGateIsDeafOnlyWhileItMoves) {
    auto& gate = *Place("scenery/Gate").Get<GateControl>();
    gate.Open();
    // This call comes during the opening and is ignored, so the gate still ends up open.
    gate.Close();
    app.RunFor(3);
    EXPECT_TRUE(gate.IsOpen());
    gate.Close();
    // Switching the gate off breaks its movement off. It must listen again afterwards, or the next
    // Close would be lost.
    gate.Object().SetActive(false);
    gate.Object().SetActive(true);
    gate.Close();
    app.RunFor(3);
    EXPECT_FALSE(gate.IsOpen());
}

TEST_F(MovingSceneryTest, BollardsStayDownUntilTheLastVehicleHasLeftOrVanished) {
    const SceneObject& posts = *Place("scenery/Bollards").Child("Posts");
    SceneObject& first = AddVehicle({-3, 0, 0});
    SceneObject& second = AddVehicle({3, 0, 0});
    app.RunFor(1);
    first.SetPosition({50, 2, 0});
    app.RunFor(1);
    EXPECT_LT(posts.Position().y, -1.3f);
    // Two vehicles arrived, but the posts went down once, with one effect.
    EXPECT_EQ(Effects(), 1);
    // A destroyed vehicle does not drive out of the area, yet it must no longer hold the posts
    // down.
    Destroy(second);
    app.RunFor(1);
    EXPECT_EQ(posts.Position().y, 0);
}

TEST_F(MovingSceneryTest, OnlyAHardHitReleasesAFallingObject) {
    for (const float speed : {4.0f, 6.0f}) {
        SceneObject& drum = Place("scenery/LooseDrum");
        SceneObject& vehicle = AddVehicle({-3, 0, 0}, {speed, 0, 0});
        app.RunFor(1);
        EXPECT_EQ(drum.Get<RigidBody>()->isKinematic, speed < 5) << speed;
        Destroy(drum);
        Destroy(vehicle);
        // Lets both objects go before the next round puts a new drum in the same place.
        app.Frame();
    }
}

TEST_F(MovingSceneryTest, AWandererKeepsItsOwnLevel) {
    auto& wanderer = app.Create("Wanderer").Add<MovingObject>();
    wanderer.randomDirectionEnabled = true;
    wanderer.rotationSpeed = 0;
    app.RunFor(1);
    EXPECT_NEAR(glm::length(wanderer.Object().Position()), 5, 0.3f);
    EXPECT_NE(wanderer.direction, FORWARD);
    EXPECT_EQ(wanderer.Object().Position().y, 0);
}

TEST_F(MovingSceneryTest, ATemplateTakesThePlaceOfTheChildThatMarksIt) {
    const SceneObject& mast = Place("scenery/Mast");
    EXPECT_EQ(mast.Child("Tip"), nullptr);
    ASSERT_TRUE(mast.GetBelow<Flare>());
    EXPECT_EQ(mast.GetBelow<Flare>()->Object().Position().y, 34.5f);
}

} // namespace
